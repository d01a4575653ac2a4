namespace Lexaloo.Clubs;

/// <summary>Whether a club wins more trophies now.</summary>
public enum BoostState
{
    Inactive = 0,
    Active = 1,

    /// <summary>For less than half an hour.</summary>
    Expiring = 2,
}
