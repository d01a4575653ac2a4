namespace Lexaloo.Wire;

/// <summary>How a player can have a package without paying. Features give any of them besides.</summary>
public enum PackageGrant
{
    Never = 0,

    /// <summary>Everybody has it from the start.</summary>
    FromStart = 1,
    Once = 2,
    Daily = 3,

    /// <summary>When its feature agrees.</summary>
    WhenAgreed = 4,
}
