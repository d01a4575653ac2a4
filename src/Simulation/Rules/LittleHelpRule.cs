/*
 * Answers Points for the local player while the simulation's MoveCount is low enough, and 0 for
 * later moves or other movers.
 */
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Record.Rules;

namespace Lexaloo.Simulation.Rules;

/// <summary>Points for the local player's moves at the start of a game.</summary>
public sealed class LittleHelpRule(IAbilityRuleData data)
    : SimulationRule(GameRulesConstants.LittleHelpRule, SimulationRuleFeature.ModifyWordScorePostMove)
{
    /// <summary>
    /// The limit is inclusive: a MoveCount of 2 still earns the points, 3 does not.
    /// </summary>
    private const int LastMoveCount = 2;

    public IAbilityRuleData Data { get; } = data;

    public override int ModifyWordScore(GameSimulation simulation, HqxId mover, IReadOnlyList<string> wordsFormed) =>
        simulation.IsLocalPlayer(mover) && simulation.MoveCount <= LastMoveCount ? Data.Points : 0;
}
