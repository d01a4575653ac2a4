namespace Lexaloo.Clubs;

/// <summary>Why the player can't join a club for a while.</summary>
public enum JoinCooldownType
{
    /// <summary>The club has removed him.</summary>
    Ejected,

    /// <summary>He has joined too many today.</summary>
    JoinLimit,

    /// <summary>The club didn't want him.</summary>
    Rejected,

    /// <summary>He has asked too many today.</summary>
    RequestLimit,
}
