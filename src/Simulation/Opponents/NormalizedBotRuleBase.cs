using Lexaloo.Simulation.Search;

namespace Lexaloo.Simulation.Opponents;

/// <summary>
/// Rates every move and weighs it by its share of the highest rating. A negative weight favours low ratings; no move
/// gains more than the weight's size.
/// </summary>
public abstract class NormalizedBotRuleBase(float weight) : IBotRule
{
    public float Weight { get; } = weight;

    public virtual void Apply(GBBotMoveSelector moveSelector, GameSimulation simulation)
    {
        if (Weight == 0 || moveSelector.Moves.Count == 0)
            return;
        Preprocess(moveSelector);
        var maxRuleScore = GetMaxRuleScore(moveSelector);
        foreach (var move in moveSelector.Moves.Where(ShouldIncludeMove))
        {
            var share = GetRuleScore(move) / maxRuleScore;
            move.Weight += Weight > 0 ? share * Weight : (1 - share) * -Weight;
        }
    }

    protected virtual void Preprocess(GBBotMoveSelector moveSelector) { }

    protected virtual bool ShouldIncludeMove(PossibleMove move) => true;

    protected abstract float GetMaxRuleScore(GBBotMoveSelector moveSelector);

    protected abstract float GetRuleScore(PossibleMove move);
}
