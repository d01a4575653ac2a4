using Lexaloo.Simulation.Search;

namespace Lexaloo.Simulation.Opponents;

/// <summary>Rates moves by the tiles they place.</summary>
public sealed class WordLengthRule(float weight) : NormalizedBotRuleBase(weight)
{
    protected override float GetMaxRuleScore(GBBotMoveSelector moveSelector) => moveSelector.Moves.Max(GetRuleScore);

    protected override float GetRuleScore(PossibleMove move) => move.TileCount;
}
