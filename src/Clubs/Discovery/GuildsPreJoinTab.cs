namespace Lexaloo.Clubs;

/// <summary>What a player without a club does.</summary>
public enum GuildsPreJoinTab
{
    Discover = 0,
    Create = 1,
}
