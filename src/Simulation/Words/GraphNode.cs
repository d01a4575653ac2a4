namespace Lexaloo.Simulation.Words;

/// <summary>A node of a word graph in its 32 bits: first child (22), last sibling, end of word, letter (8).</summary>
internal readonly record struct GraphNode(uint Bits)
{
    public const int SizeInBytes = 4;
    public const int MaxCount = 1 << 22;

    private const uint EndOfList = 0x200;
    private const uint EndOfWord = 0x100;

    /// <summary>0 means no children.</summary>
    public int FirstChild
    {
        get => (int)(Bits >> 10);
        init => Bits = (Bits & 0x3FF) | ((uint)value << 10);
    }

    public bool IsEndOfList
    {
        get => (Bits & EndOfList) != 0;
        init => Bits = value ? Bits | EndOfList : Bits & ~EndOfList;
    }

    public bool IsEndOfWord
    {
        get => (Bits & EndOfWord) != 0;
        init => Bits = value ? Bits | EndOfWord : Bits & ~EndOfWord;
    }

    public byte Letter => (byte)Bits;
}
