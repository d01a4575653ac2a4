using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Record;

namespace Lexaloo.Simulation.Rules;

/// <summary>The board that the back end sent with the game.</summary>
public sealed class GameSpecRule()
    : SimulationRule(GameRulesConstants.GameSpecRule, SimulationRuleFeature.GameSpecSetUp)
{
    public override GameSpec? SetUpGameSpec(GameSimulation simulation) => simulation.Game.GetGameSpec(simulation);
}
