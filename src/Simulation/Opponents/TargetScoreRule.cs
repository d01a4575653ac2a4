using Lexaloo.Simulation.Search;

namespace Lexaloo.Simulation.Opponents;

/// <summary>Rates moves by how near their score comes to a target.</summary>
public class TargetScoreRule(float weight, int targetScore) : NormalizedBotRuleBase(weight)
{
    private int _maxDistance;

    public int TargetScore { get; protected set; } = targetScore;

    protected override float GetMaxRuleScore(GBBotMoveSelector moveSelector) =>
        _maxDistance = Math.Max(1, moveSelector.Moves.Max(DistanceTo));

    protected override float GetRuleScore(PossibleMove move) => _maxDistance - DistanceTo(move);

    private int DistanceTo(PossibleMove move) => Math.Abs(move.Score - TargetScore);
}
