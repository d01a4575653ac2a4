namespace Lexaloo.Clubs;

/// <summary>What a player can do about a club that isn't his.</summary>
public enum GuildsCtaButtonType
{
    /// <summary>He has to wait, and is told why.</summary>
    Rejected = 0,

    /// <summary>The club hasn't answered yet.</summary>
    Pending = 1,
    Request = 2,
    Join = 3,
    Full = 4,
}
