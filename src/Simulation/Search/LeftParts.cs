using System.Runtime.InteropServices;

namespace Lexaloo.Simulation.Search;

/// <summary>
/// Every beginning of a word that the rack allows, each followed by its longer ones: what can stand on the free
/// squares before an anchor. It is the same for all anchors, so a search works it out once.
/// </summary>
internal sealed class LeftParts
{
    private readonly SearchGraph _graph;
    private readonly SearchRack _rack;
    private readonly List<LeftPart> _parts = [];

    public LeftParts(SearchGraph graph, SearchRack rack)
    {
        (_graph, _rack) = (graph, rack);
        Add(new LeftPart { Node = graph.Root });
    }

    public ReadOnlySpan<LeftPart> All => CollectionsMarshal.AsSpan(_parts);

    // Gives the letters that can follow the part or a longer one.
    private ulong Add(LeftPart part)
    {
        var place = _parts.Count;
        _parts.Add(part);
        var lettersLeft = _rack.LettersLeft(part.UsedTiles);
        foreach (var letter in _graph.ChildrenOf(part.Node))
        {
            var bit = _graph.BitOf(letter) & lettersLeft;
            if (bit != 0)
            {
                var tile = _rack.TileFor(bit, part.UsedTiles);
                part.NextLetters |= bit;
                part.LaterLetters |= Add(
                    new LeftPart
                    {
                        Node = letter,
                        Length = part.Length + 1,
                        Tile = (byte)tile,
                        UsedTiles = part.UsedTiles | (1 << tile),
                    }
                );
            }
        }

        part.LaterLetters |= part.NextLetters;
        part.End = _parts.Count;
        if (part.LaterLetters == 0)
            _parts.RemoveAt(place);
        else
            _parts[place] = part;
        return part.LaterLetters;
    }
}
