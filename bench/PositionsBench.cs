using System.Diagnostics;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Search;
using Lexaloo.Tests.Simulation;

namespace Lexaloo.Bench;

/// <summary>Checks and times the move generator on a file of positions of the classic English board.</summary>
public static class PositionsBench
{
    private static readonly int Rounds = Measure.Times(25);

    public static void Run(string[] files)
    {
        var dictionary = GameContent.LoadDictionary(LocaleCode.EN);
        var finder = new WordFinder(dictionary, GameSpecUtils.GetDefaultGameSpec(GameType.Classic)!);
        foreach (var file in files)
            Run([.. KnownPosition.ReadAll(file, dictionary.GetLocLanguage())], finder);
    }

    private static void Run(List<KnownPosition> positions, WordFinder finder)
    {
        foreach (var position in positions)
            if (position.Disagreement(finder) is { } disagreement)
                Console.WriteLine(disagreement);

        // Every round goes through all positions, so that none is timed with its own data still at hand.
        var times = positions.ConvertAll(_ => new List<double>());
        for (var round = 0; round < Rounds; round++)
        for (var i = 0; i < positions.Count; i++)
        {
            var start = Stopwatch.GetTimestamp();
            positions[i].Position.Find(finder);
            times[i].Add(Stopwatch.GetElapsedTime(start).TotalMicroseconds);
        }
        foreach (var blanks in Enumerable.Range(0, positions.Count).GroupBy(Blanks).OrderBy(group => group.Key))
        {
            var medians = blanks.Select(i => Median(times[i])).ToList();
            Console.WriteLine($"blanks {blanks.Key}: {medians.Count} positions, median {Median(medians):0} us");
        }

        int Blanks(int i) => positions[i].Position.Rack.Tiles.Count(tile => tile.IsBlankTile);
    }

    private static double Median(List<double> values) => values.Order().ElementAt(values.Count / 2);
}
