namespace Lexaloo.Simulation.Rules;

/// <summary>Lets the picker of a blank's letter show which letters fit.</summary>
public sealed class BlankCheckRule()
    : SimulationRule(GameRulesConstants.BlankCheckRule, SimulationRuleFeature.NonSimulationModification);
