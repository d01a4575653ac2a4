using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation.Search;

/// <summary>A dictionary's word graph, with a bit for each of its letters to make sets of letters.</summary>
internal sealed class SearchGraph
{
    private readonly LocDictionary _dictionary;
    private readonly WordGraph _graph;
    private readonly ulong[] _bits = new ulong[256];

    public SearchGraph(LocDictionary dictionary)
    {
        _dictionary = dictionary;
        _graph = dictionary.WordGraph;
        for (var i = 1; i < Language.GetNumLetters(); i++)
            _bits[ToGraphLetter(Language.GetLetterByTileBagOrder(i).WordIndex)] = 1ul << i;
    }

    public LocLanguage Language => _dictionary.GetLocLanguage();
    public GraphNode Root => _graph.Nodes[0];

    public Siblings ChildrenOf(GraphNode node) => _graph.ChildrenOf(node);

    /// <summary>The bit at the letter's ordinal; none for a letter that is not played.</summary>
    public ulong BitOf(GraphNode letter) => _bits[letter.Letter];

    /// <summary>The child with the letter; without one, a node that begins nothing and ends no word.</summary>
    public GraphNode FindChild(GraphNode node, byte graphLetter)
    {
        foreach (var child in ChildrenOf(node))
            if (child.Letter == graphLetter)
                return child;
        return default;
    }

    public byte ToGraphLetter(byte letter) => _dictionary.ToGraphLetter(letter);

    public byte ToLetter(byte graphLetter) => _dictionary.ToLetter(graphLetter);
}
