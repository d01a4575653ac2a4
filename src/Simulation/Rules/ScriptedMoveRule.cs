/*
 * Limits one turn to a scripted move. IsRelevant adds a turn check to the usual feature check, so
 * on other turns the rule stays out of the way. On its own turn, IsPossibleMove compares place and
 * direction, then length, then the word itself.
 */
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record.Rules;
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation.Rules;

/// <summary>On one turn of a scripted game, the script's move is the only one that is offered.</summary>
public sealed class ScriptedMoveRule(IScriptedMoveRuleData data)
    : SimulationRule(
        GameRulesConstants.ScriptedMoveRule,
        SimulationRuleFeature.Metadata | SimulationRuleFeature.MoveFilter
    )
{
    public IScriptedMoveRuleData Data { get; } = data;

    public override bool IsRelevant(GameSimulation simulation, SimulationRuleFeature feature) =>
        base.IsRelevant(simulation, feature) && Data.MoveIndex == simulation.MoveCount;

    /// <summary>
    /// Adds nothing to the map; it only asserts that the caller asked IsRelevant first.
    /// </summary>
    public override void CollectSimulationMetadata(GameSimulation simulation, Dictionary<string, string> metadata) =>
        simulation.Assert(Data.MoveIndex == simulation.MoveCount, "wrong move index");

    public override PossibleMoveFilter.Result IsPossibleMove(
        GameSimulation simulation,
        PossibleMove move,
        LocLanguage locLanguage
    )
    {
        // The script counts columns and rows from 1, so the padded position is the one to compare.
        if (move.PaddedCol != Data.Col || move.PaddedRow != Data.Row || move.Down != Data.Down)
            return PossibleMoveFilter.Result.ErrorBadLocation;
        var word = Data.Word ?? "";
        // Length comes before spelling so that the result can tell the cases apart: for the word
        // CAT, CA is too short, CATS too long and COT a bad word.
        if (move.Word.Length < word.Length)
            return PossibleMoveFilter.Result.ErrorTooShort;
        if (move.Word.Length > word.Length)
            return PossibleMoveFilter.Result.ErrorTooLong;
        return string.Equals(MoveUtils.GetLocalizedWord(move, locLanguage), word, StringComparison.InvariantCulture)
            ? PossibleMoveFilter.Result.Valid
            : PossibleMoveFilter.Result.ErrorBadWord;
    }
}
