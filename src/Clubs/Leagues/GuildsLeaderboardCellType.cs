namespace Lexaloo.Clubs;

/// <summary>What stands in the list of a league.</summary>
public enum GuildsLeaderboardCellType
{
    None = 0,
    Header = 1,
    Club = 2,
    Zone = 3,
    TrophyBoost = 4,
}
