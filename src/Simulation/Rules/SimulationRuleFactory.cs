/*
 * Turns the data of one rule into a running SimulationRule. The switch tries the members from top
 * to bottom and stops at the first that is not null, so data with both RandomTileBagRule and
 * TargetScoreRule set gives a RandomTileBagRule. Nothing is registered here: the caller gets
 * InsertFirst beside the rule and has to place it in the list.
 */
using Lexaloo.Simulation.Record.Rules;

namespace Lexaloo.Simulation.Rules;

/// <summary>
/// MoveCountGameOverRule keeps the data object it is given, so later changes reach the running
/// rule, while FixedTileBagRule converts its letters on creation and needs the simulation's
/// TileBagLanguage by then. A kind without an arm in the switch gives a null rule and no error.
/// </summary>
public static class SimulationRuleFactory
{
    /// <summary>The rule of the first kind that the data holds, and whether it comes first; no rule for other data.</summary>
    public static (SimulationRule? Rule, bool InsertFirst) CreateAndInitialize(
        IGameRuleData data,
        GameSimulation simulation
    ) =>
        data switch
        {
            { RandomTileBagRule: { } rule } => (new RandomTileBagRule(), rule.InsertFirst),
            { EveryonePassesGameOverRule: { } rule } => (new EveryonePassesGameOverRule(), rule.InsertFirst),
            { EmptyTileBagGameOverRule: { } rule } => (new EmptyTileBagGameOverRule(), rule.InsertFirst),
            { MoveCountGameOverRule: { } rule } => (new MoveCountGameOverRule(rule), rule.InsertFirst),
            { FixedTileBagRule: { } rule } => (new FixedTileBagRule(rule, simulation), rule.InsertFirst),
            { ScriptedMoveRule: { } rule } => (new ScriptedMoveRule(rule), rule.InsertFirst),
            { WordWheelRule: { } rule } => (new WordWheelRule(rule), rule.InsertFirst),
            { CustomBoardBlockerRule: { } rule } => (new CustomBoardBlockerRule(), rule.InsertFirst),
            { TileFreezeRule: { } rule } => (new TileFreezeRule(rule, simulation), rule.InsertFirst),
            { MultiWordComboRule: { } rule } => (new MultiWordComboRule(rule), rule.InsertFirst),
            { UpgradeLetterRule: { } rule } => (new UpgradeLetterRule(rule), rule.InsertFirst),
            { WordLengthBonusRule: { } rule } => (new WordLengthBonusRule(rule), rule.InsertFirst),
            { BotAttackRule: { } rule } => (new BotAttackRule(rule), rule.InsertFirst),
            { LittleHelpRule: { } rule } => (new LittleHelpRule(rule), rule.InsertFirst),
            { BlankCheckRule: { } rule } => (new BlankCheckRule(), rule.InsertFirst),
            { SimmerRule: { } rule } => (new SimmerRule(rule), rule.InsertFirst),
            { RevealRule: { } rule } => (new RevealRule(), rule.InsertFirst),
            { TargetScoreRule: { } rule } => (new TargetScoreRule(rule), rule.InsertFirst),
            { OverrideTileBagRule: { } rule } => (new OverrideTileBagRule(rule), rule.InsertFirst),
            _ => (null, false),
        };
}
