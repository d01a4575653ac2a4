namespace Lexaloo.Events;

/// <summary>For the best of a team.</summary>
public enum PartyMedal
{
    HighestTotalScore = 0,
    MostWordsPlayed = 1,
    TopScoringWord = 2,
}
