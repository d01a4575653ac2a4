using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Record.Rules;

namespace Lexaloo.Simulation.Rules;

/// <summary>Points for the local player's move that forms a number of words.</summary>
public sealed class MultiWordComboRule(IMultiWordComboRuleData data)
    : SimulationRule(GameRulesConstants.MultiWordComboRule, SimulationRuleFeature.ModifyWordScorePostMove)
{
    public IMultiWordComboRuleData Data { get; } = data;

    public override int ModifyWordScore(GameSimulation simulation, HqxId mover, IReadOnlyList<string> wordsFormed) =>
        simulation.IsLocalPlayer(mover) && wordsFormed.Count == Data.NumberOfWords ? Data.Points : 0;
}
