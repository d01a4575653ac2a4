namespace Lexaloo.Simulation.Rules;

/// <summary>An ability of the ladder's screens.</summary>
public sealed class RevealRule()
    : SimulationRule(GameRulesConstants.RevealRule, SimulationRuleFeature.NonSimulationModification);
