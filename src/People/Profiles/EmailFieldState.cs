namespace Lexaloo.People;

/// <summary>What there is to say of the address that a player has, or types.</summary>
public enum EmailFieldState
{
    Normal,
    Unverified,
    AlreadyInUse,
    CantReach,
    Invalid,
}
