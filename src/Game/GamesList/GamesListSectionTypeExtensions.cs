namespace Lexaloo.Game;

public static class GamesListSectionTypeExtensions
{
    /// <summary>Such sections that follow each other look like one.</summary>
    public static bool IsShownAsYourTurnSection(this GamesListSectionType type) =>
        type
            is GamesListSectionType.YourTurn
                or GamesListSectionType.MatchOfTheDay
                or GamesListSectionType.PickMyMatch
                or GamesListSectionType.SoloChallengeCreateYourTurn
                or GamesListSectionType.FlashSoloChallengeCreateYourTurn
                or GamesListSectionType.LegendaryLadderCreateYourTurn;

    public static bool IsShownAsTheirTurnSection(this GamesListSectionType type) =>
        type == GamesListSectionType.TheirTurn;
}
