using Lexaloo.Simulation.Moves;

namespace Lexaloo.Simulation.Search;

/// <summary>A move that a rack allows.</summary>
public sealed class PossibleMove
{
    /// <summary>The letters of the main word in reading order, those already on the board included.</summary>
    public byte[] Word { get; init; } = [];

    public int Score { get; init; }

    /// <summary>The row of the main word's first letter, counted from 1.</summary>
    public int PaddedRow { get; init; }

    /// <summary>The column of the main word's first letter, counted from 1.</summary>
    public int PaddedCol { get; init; }

    public bool Down { get; init; }

    /// <summary>The main word and the cross words that score.</summary>
    public int NumWordsFormed { get; init; }

    public string LocalizedWord { get; init; } = "";

    /// <summary>What the rules of a computer opponent think of the move.</summary>
    public float Weight { get; set; }

    /// <summary>The tiles placed, as copies with their letters set, in reading order.</summary>
    public IReadOnlyList<TileMove> TileMoves { get; init; } = [];
}
