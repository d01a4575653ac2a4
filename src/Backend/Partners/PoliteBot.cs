using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Backend;

/// <summary>Knows words that it doesn't use.</summary>
/// <param name="preferred">Laid before what fits better, but not for far more points. Empty for who has none.</param>
internal sealed class PoliteBot(int wordList, IReadOnlySet<string> impoliteWords, IReadOnlySet<string> preferred)
    : Bot(wordList)
{
    // One word for many points can beat a beginner.
    private const int MostPointsMore = 10;

    protected override PossibleMove? SelectMove(GameSimulation simulation, List<PossibleMove> moves)
    {
        var polite = moves
            .Where(move => !impoliteWords.Contains(move.LocalizedWord))
            .OrderByDescending(static move => move.Weight)
            .ToList();
        var best = polite.FirstOrDefault();
        return polite.Find(move => move.Score <= best!.Score + MostPointsMore && preferred.Contains(move.LocalizedWord))
            ?? best;
    }
}
