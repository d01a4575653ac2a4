using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Backend;

/// <summary>Knows words that it doesn't use.</summary>
/// <param name="preferred">Anything else is laid only where none of these can be. Empty for who has no such words.</param>
internal sealed class PoliteBot(int wordList, IReadOnlySet<string> impoliteWords, IReadOnlySet<string> preferred)
    : Bot(wordList)
{
    protected override PossibleMove? SelectMove(GameSimulation simulation, List<PossibleMove> moves)
    {
        var polite = moves
            .OrderByDescending(static move => move.Weight)
            .Where(move => !impoliteWords.Contains(move.LocalizedWord));
        return polite.FirstOrDefault(move => preferred.Count == 0 || preferred.Contains(move.LocalizedWord))
            ?? polite.FirstOrDefault();
    }
}
