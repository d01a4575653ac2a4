using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Backend;

/// <summary>Knows words that it doesn't use.</summary>
internal sealed class PoliteBot(int wordList, IReadOnlySet<string> impoliteWords) : Bot(wordList)
{
    protected override PossibleMove? SelectMove(GameSimulation simulation, List<PossibleMove> moves)
    {
        while (base.SelectMove(simulation, moves) is { } best)
        {
            if (!impoliteWords.Contains(best.LocalizedWord))
                return best;
            moves.Remove(best);
        }
        return null;
    }
}
