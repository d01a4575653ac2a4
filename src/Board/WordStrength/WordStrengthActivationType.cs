namespace Lexaloo.Board;

/// <summary>How the player gets some time with the meter.</summary>
public enum WordStrengthActivationType
{
    None = 0,
    Coins = 1,

    /// <summary>He owns some time already.</summary>
    Free = 2,

    /// <summary>It is his first time.</summary>
    Trial = 3,

    /// <summary>He watches a scene.</summary>
    W2E = 4,
}
