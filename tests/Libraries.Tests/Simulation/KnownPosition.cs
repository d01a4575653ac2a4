using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Tests.Simulation;

/// <summary>A position with what an independent generator found: distinct placements and the best score.</summary>
internal sealed record KnownPosition(string Line, BoardAndRack Position, int Placements, int BestScore)
{
    public static IEnumerable<KnownPosition> ReadAll(string file, LocLanguage language) =>
        from line in File.ReadLines(file)
        where line.Length > 0 && line[0] != '#'
        let fields = line.Split(' ')
        select new KnownPosition(
            line,
            new BoardAndRack(fields[0], fields[1], language),
            int.Parse(fields[2]),
            int.Parse(fields[3])
        );

    /// <summary>Null when the finder agrees.</summary>
    public string? Disagreement(WordFinder finder)
    {
        var moves = Position.Find(finder);
        var placements = moves.Select(PlacementOf).Distinct().Count();
        var best = moves.Count == 0 ? 0 : moves[0].Score;
        return placements == Placements && best == BestScore
            ? null
            : $"{placements} placements, best {best}, instead of {Line}";
    }

    // One placement, whichever of its tiles is the blank and whether it was found across or down.
    private static string PlacementOf(PossibleMove move) =>
        string.Join(' ', move.TileMoves.Select(tile => $"{tile.Coord}{tile.Tile.LetterIndex}"));
}
