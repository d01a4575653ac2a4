/*
 * Answers minus Points when the mover is the game's opponent, and 0 for anyone else or when the
 * game has no opponent. Points is read at each call.
 */
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Record.Rules;

namespace Lexaloo.Simulation.Rules;

/// <summary>Takes points off the opponent's moves.</summary>
public sealed class BotAttackRule(IAbilityRuleData data)
    : SimulationRule(GameRulesConstants.BotAttackRule, SimulationRuleFeature.ModifyWordScorePostMove)
{
    public IAbilityRuleData Data { get; } = data;

    public override int ModifyWordScore(GameSimulation simulation, HqxId mover, IReadOnlyList<string> wordsFormed) =>
        simulation.Game.Opponent is { } opponent && opponent.HqxId == mover ? -Data.Points : 0;
}
