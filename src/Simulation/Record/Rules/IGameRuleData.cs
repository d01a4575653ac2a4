/*
 * Describes one rule by the member that is not null. SimulationRuleFactory tests the members in an
 * order of its own and takes the first match, so a second member set on the same object is
 * ignored. A new kind needs a member here and in GameRule, and an arm in the factory.
 */
namespace Lexaloo.Simulation.Record.Rules;

/// <summary>One rule of a game: the member that is present tells its kind.</summary>
public interface IGameRuleData
{
    IRuleData? RandomTileBagRule { get; }
    IRuleData? EveryonePassesGameOverRule { get; }
    IRuleData? EmptyTileBagGameOverRule { get; }
    IMoveCountGameOverRuleData? MoveCountGameOverRule { get; }
    IFixedTileBagRuleData? FixedTileBagRule { get; }
    IScriptedMoveRuleData? ScriptedMoveRule { get; }
    IWordWheelRuleData? WordWheelRule { get; }
    IRuleData? CustomBoardBlockerRule { get; }
    ITileFreezeRuleData? TileFreezeRule { get; }
    IMultiWordComboRuleData? MultiWordComboRule { get; }
    IUpgradeLetterRuleData? UpgradeLetterRule { get; }
    IWordLengthBonusRuleData? WordLengthBonusRule { get; }
    IAbilityRuleData? BotAttackRule { get; }
    IAbilityRuleData? LittleHelpRule { get; }
    IRuleData? BlankCheckRule { get; }
    IAbilityRuleData? SimmerRule { get; }
    IRuleData? RevealRule { get; }
    ITargetScoreRuleData? TargetScoreRule { get; }
    IOverrideTileBagRuleData? OverrideTileBagRule { get; }
}
