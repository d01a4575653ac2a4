using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Lexaloo.Simulation.Words;

/// <summary>Builds the graph of a word list in which equal lists of siblings are stored once.</summary>
public sealed class WordGraphBuilder
{
    // A list is stored after the lists of its children, so that equal ones have equal nodes.
    private readonly List<GraphNode> _nodes = [default];
    private readonly HashSet<(int Start, int Count)> _stored;

    // The siblings at each depth of the newest word that may still grow; the last one is the word's own letter.
    private readonly List<List<GraphNode>> _open =
    [
        [],
    ];

    private WordGraphBuilder() => _stored = new(new SameNodes(_nodes));

    /// <param name="words">Letter bytes, in any order; the array is sorted.</param>
    public static WordGraph Build(byte[][] words)
    {
        Array.Sort(words, static (left, right) => left.AsSpan().SequenceCompareTo(right));
        var builder = new WordGraphBuilder();
        ReadOnlySpan<byte> previous = [];
        foreach (var word in words)
        {
            builder.Add(word, previous.CommonPrefixLength(word));
            previous = word;
        }
        return builder.Finish();
    }

    private void Add(ReadOnlySpan<byte> word, int lettersKept)
    {
        if (lettersKept == word.Length)
            return;
        StoreBelow(lettersKept);
        for (var depth = lettersKept; depth < word.Length; depth++)
        {
            if (depth == _open.Count)
                _open.Add([]);
            _open[depth].Add(new GraphNode(word[depth]) { IsEndOfWord = depth == word.Length - 1 });
        }
    }

    private WordGraph Finish()
    {
        StoreBelow(0);
        _nodes[0] = new GraphNode { FirstChild = Store(_open[0]), IsEndOfList = true };
        if (_nodes.Count > GraphNode.MaxCount)
            throw new InvalidOperationException($"{_nodes.Count} nodes are more than a word graph can hold.");

        var bytes = new byte[_nodes.Count * GraphNode.SizeInBytes];
        for (var i = 0; i < _nodes.Count; i++)
            BinaryPrimitives.WriteUInt32BigEndian(bytes.AsSpan(i * GraphNode.SizeInBytes), _nodes[i].Bits);
        return new WordGraph(bytes);
    }

    private void StoreBelow(int depth)
    {
        for (var deepest = _open.Count - 1; deepest > depth; deepest--)
            if (_open[deepest].Count > 0)
                CollectionsMarshal.AsSpan(_open[deepest - 1])[^1] = _open[deepest - 1][^1] with
                {
                    FirstChild = Store(_open[deepest]),
                };
    }

    // Gives the place of the first node; the open list is empty afterwards.
    private int Store(List<GraphNode> siblings)
    {
        if (siblings.Count == 0)
            return 0;
        var list = (Start: _nodes.Count, siblings.Count);
        _nodes.AddRange(siblings);
        _nodes[^1] = _nodes[^1] with { IsEndOfList = true };
        siblings.Clear();
        if (_stored.TryGetValue(list, out var same))
            _nodes.RemoveRange(list.Start, list.Count);
        else
            _stored.Add(same = list);
        return same.Start;
    }

    private sealed class SameNodes(List<GraphNode> nodes) : IEqualityComparer<(int Start, int Count)>
    {
        public bool Equals((int Start, int Count) left, (int Start, int Count) right) =>
            NodesOf(left).SequenceEqual(NodesOf(right));

        public int GetHashCode((int Start, int Count) list)
        {
            var hash = new HashCode();
            hash.AddBytes(MemoryMarshal.AsBytes(NodesOf(list)));
            return hash.ToHashCode();
        }

        private ReadOnlySpan<GraphNode> NodesOf((int Start, int Count) list) =>
            CollectionsMarshal.AsSpan(nodes).Slice(list.Start, list.Count);
    }
}
