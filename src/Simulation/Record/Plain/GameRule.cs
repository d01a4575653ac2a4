/*
 * Holds one rule of a game as data, from which SimulationRuleFactory builds the running rule. The
 * factory looks for the first member that is not null, so setting a member chooses the kind and
 * the object in it gives the values. A RuleValues fits any of the members, since it implements all
 * their types.
 */
using Lexaloo.Simulation.Record.Rules;

namespace Lexaloo.Simulation.Record.Plain;

/// <summary>A rule of a <see cref="GameRecordData"/>: one member is set.</summary>
public sealed class GameRule : IGameRuleData
{
    /// <summary>
    /// A member typed as plain IRuleData carries nothing but InsertFirst; that it is not null is
    /// what switches the rule on.
    /// </summary>
    public IRuleData? RandomTileBagRule { get; init; }
    public IRuleData? EveryonePassesGameOverRule { get; init; }
    public IRuleData? EmptyTileBagGameOverRule { get; init; }
    public IMoveCountGameOverRuleData? MoveCountGameOverRule { get; init; }
    public IFixedTileBagRuleData? FixedTileBagRule { get; init; }
    public IScriptedMoveRuleData? ScriptedMoveRule { get; init; }
    public IWordWheelRuleData? WordWheelRule { get; init; }
    public IRuleData? CustomBoardBlockerRule { get; init; }
    public ITileFreezeRuleData? TileFreezeRule { get; init; }
    public IMultiWordComboRuleData? MultiWordComboRule { get; init; }
    public IUpgradeLetterRuleData? UpgradeLetterRule { get; init; }
    public IWordLengthBonusRuleData? WordLengthBonusRule { get; init; }
    /// <summary>
    /// Points is a positive number here too: BotAttackRule negates it itself, so 5 costs the
    /// opponent 5 points.
    /// </summary>
    public IAbilityRuleData? BotAttackRule { get; init; }
    public IAbilityRuleData? LittleHelpRule { get; init; }
    public IRuleData? BlankCheckRule { get; init; }
    public IAbilityRuleData? SimmerRule { get; init; }
    public IRuleData? RevealRule { get; init; }
    public ITargetScoreRuleData? TargetScoreRule { get; init; }
    public IOverrideTileBagRuleData? OverrideTileBagRule { get; init; }
}
