/*
 * Walks neighbouring nodes from the first child to the one marked as end of list. Index 0 means no
 * more, which works because the root is nobody's child.
 */
namespace Lexaloo.Simulation.Words;

/// <summary>The children of a node, in their order.</summary>
internal ref struct Siblings(ReadOnlySpan<GraphNode> nodes, int first)
{
    private readonly ReadOnlySpan<GraphNode> _nodes = nodes;
    private int _next = first;

    public GraphNode Current { get; private set; }

    public readonly Siblings GetEnumerator() => this;

    public bool MoveNext()
    {
        if (_next == 0)
            return false;
        Current = _nodes[_next];
        _next = Current.IsEndOfList ? 0 : _next + 1;
        return true;
    }
}
