using Lexaloo.Simulation.Search;

namespace Lexaloo.Simulation.Opponents;

/// <summary>Rates moves by the words they form; one word counts like two.</summary>
public sealed class WordCountRule(float weight) : NormalizedBotRuleBase(weight)
{
    private const int MinRuleScore = 2;

    protected override float GetMaxRuleScore(GBBotMoveSelector moveSelector) => moveSelector.Moves.Max(GetRuleScore);

    protected override float GetRuleScore(PossibleMove move) => Math.Max(MinRuleScore, move.NumWordsFormed);
}
