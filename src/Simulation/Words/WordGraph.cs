using System.Buffers.Binary;

namespace Lexaloo.Simulation.Words;

/// <summary>
/// All words of a language as a graph whose nodes are letters. Node 0 is the root; siblings follow one another.
/// The nodes stay as the file holds them, and every look-up reads them in place.
/// </summary>
public sealed class WordGraph
{
    private readonly byte[] _nodes;

    /// <param name="nodes">The node section of a word graph file.</param>
    /// <exception cref="InvalidDataException">A child list lies outside the nodes.</exception>
    public WordGraph(byte[] nodes)
    {
        _nodes = nodes;
        NodeCount = nodes.Length / GraphNode.SizeInBytes;
        CheckThatEveryListEnds();
    }

    public int NodeCount { get; }

    public int GetChildPointer(int node) => ReadNode(node).FirstChild;

    public bool IsEndOfWord(int node) => ReadNode(node).IsEndOfWord;

    /// <summary>Reads a child's letter; true when it is the last of its siblings.</summary>
    public bool GetNextChild(int child, out byte letter)
    {
        var node = ReadNode(child);
        letter = node.Letter;
        return node.IsEndOfList;
    }

    /// <summary>The child with the letter, or 0.</summary>
    public int FindChildPointer(int node, byte letter)
    {
        var child = GetChildPointer(node);
        if (child == 0)
            return 0;
        while (true)
        {
            var sibling = ReadNode(child);
            if (sibling.Letter == letter)
                return child;
            if (sibling.IsEndOfList)
                return 0;
            child++;
        }
    }

    /// <param name="letterOffset">Added to each letter to make it a letter byte of this graph.</param>
    public bool HasIndexedWord(ReadOnlySpan<byte> word, byte letterOffset = 0)
    {
        var node = 0;
        foreach (var letter in word)
        {
            node = FindChildPointer(node, (byte)(letter + letterOffset));
            if (node == 0)
                return false;
        }
        return node != 0 && IsEndOfWord(node);
    }

    internal GraphNode ReadNode(int node) =>
        new(BinaryPrimitives.ReadUInt32BigEndian(_nodes.AsSpan(node * GraphNode.SizeInBytes)));

    // Afterwards no walk can leave the nodes, whatever the file held.
    private void CheckThatEveryListEnds()
    {
        if (NodeCount == 0)
            throw new InvalidDataException("The word graph has no nodes.");
        for (var node = 0; node < NodeCount; node++)
            if (GetChildPointer(node) >= NodeCount)
                throw new InvalidDataException($"Node {node} of the word graph has children beyond the last node.");
        if (NodeCount > 1 && !ReadNode(NodeCount - 1).IsEndOfList)
            throw new InvalidDataException("The word graph ends in the middle of a list of siblings.");
    }
}
