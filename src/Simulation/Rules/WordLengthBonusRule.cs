/*
 * Scores a finished move by counting its words of the set length, and gives 0 for the opponent's
 * moves.
 */
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Record.Rules;

namespace Lexaloo.Simulation.Rules;

/// <summary>Points for each of the local player's words of one length.</summary>
public sealed class WordLengthBonusRule(IWordLengthBonusRuleData data)
    : SimulationRule(GameRulesConstants.WordLengthBonusRule, SimulationRuleFeature.ModifyWordScorePostMove)
{
    public IWordLengthBonusRuleData Data { get; } = data;

    /// <summary>
    /// With 5 points for length 4, the words TREE, AT and SEED give 10.
    /// </summary>
    public override int ModifyWordScore(GameSimulation simulation, HqxId mover, IReadOnlyList<string> wordsFormed) =>
        simulation.IsLocalPlayer(mover) ? Data.Points * wordsFormed.Count(word => word.Length == Data.WordLength) : 0;
}
