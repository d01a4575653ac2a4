using Lexaloo.Simulation.Record.Rules;

namespace Lexaloo.Simulation.Rules;

/// <summary>The local player wins with a number of points, whatever the opponent has.</summary>
public sealed class TargetScoreRule(ITargetScoreRuleData data)
    : SimulationRule(GameRulesConstants.TargetScoreRule, SimulationRuleFeature.WinningCriteria)
{
    public override bool IsLocalPlayerWinner(GameSimulation simulation) =>
        simulation.LocalPlayerScore >= data.TargetScore;
}
