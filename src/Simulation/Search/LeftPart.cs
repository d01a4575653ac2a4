using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation.Search;

/// <summary>A beginning of a word, laid with tiles of the rack.</summary>
internal struct LeftPart
{
    /// <summary>The node of its last letter, and the rack tile that stands for it.</summary>
    public GraphNode Node;
    public byte Tile;

    public int Length;
    public int UsedTiles;

    /// <summary>The letters that the rest of the rack can put right behind it.</summary>
    public ulong NextLetters;

    /// <summary>The same for it and all that begin with it; those end before <see cref="End"/>.</summary>
    public ulong LaterLetters;
    public int End;
}
