using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Lexaloo.Simulation.Words;

/// <summary>
/// All words of a language as a graph whose nodes are letters. Node 0 is the root; siblings follow one another.
/// </summary>
public sealed class WordGraph
{
    private readonly GraphNode[] _nodes;

    /// <param name="bytes">The nodes as a word graph file holds them.</param>
    /// <exception cref="InvalidDataException">A list of children is none that a walk could follow.</exception>
    public WordGraph(ReadOnlySpan<byte> bytes)
    {
        if (bytes.Length == 0 || bytes.Length % GraphNode.SizeInBytes != 0)
            throw new InvalidDataException("The word graph is cut off in its nodes.");
        _nodes = MemoryMarshal.Cast<byte, GraphNode>(bytes).ToArray();
        if (BitConverter.IsLittleEndian)
        {
            var words = MemoryMarshal.Cast<GraphNode, uint>(_nodes.AsSpan());
            BinaryPrimitives.ReverseEndianness(words, words);
        }
        CheckLists();
    }

    internal ReadOnlySpan<GraphNode> Nodes => _nodes;

    internal Siblings ChildrenOf(GraphNode node) => new(_nodes, node.FirstChild);

    public int GetChildPointer(int node) => _nodes[node].FirstChild;

    public bool IsEndOfWord(int node) => _nodes[node].IsEndOfWord;

    /// <summary>Reads a child's letter; true when it is the last of its siblings.</summary>
    public bool GetNextChild(int child, out byte letter)
    {
        letter = _nodes[child].Letter;
        return _nodes[child].IsEndOfList;
    }

    /// <summary>The child with the letter, or 0.</summary>
    public int FindChildPointer(int node, byte letter)
    {
        for (var child = _nodes[node].FirstChild; child != 0; child++)
        {
            var sibling = _nodes[child];
            if (sibling.Letter == letter)
                return child;
            if (sibling.IsEndOfList)
                break;
        }
        return 0;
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

    // Afterwards no walk can leave the nodes or take one letter again and again, whatever the file held.
    private void CheckLists()
    {
        if (_nodes[0].FirstChild >= _nodes.Length)
            throw new InvalidDataException("The word graph begins beyond its last node.");
        if (_nodes.Length > 1 && !_nodes[^1].IsEndOfList)
            throw new InvalidDataException("The word graph ends in the middle of a list of siblings.");

        Span<int> lastListWith = stackalloc int[byte.MaxValue + 1];
        lastListWith.Clear();
        var list = 1;
        foreach (var node in _nodes.AsSpan(1))
        {
            if (node.FirstChild >= _nodes.Length)
                throw new InvalidDataException("A letter of the word graph has children beyond the last node.");
            if (lastListWith[node.Letter] == list)
                throw new InvalidDataException("The word graph has a letter twice among siblings.");
            lastListWith[node.Letter] = list;
            if (node.IsEndOfList)
                list++;
        }
    }
}
