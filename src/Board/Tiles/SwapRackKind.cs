namespace Lexaloo.Board;

/// <summary>What becomes of the chosen tiles.</summary>
public enum SwapRackKind
{
    /// <summary>They are exchanged, and the opponent plays.</summary>
    Swap = 0,

    /// <summary>They are exchanged for a helper, and the player goes on.</summary>
    SwapPlus = 1,

    /// <summary>The same once more in that turn, for coins.</summary>
    SwapPlusSupercharge = 2,
}
