/*
 * Gives each rule class the name that it hands to the SimulationRule constructor and that
 * GetGameRuleTypeName returns. The values are what a lookup compares, so changing one also changes
 * what the app has to ask for.
 */
namespace Lexaloo.Simulation.Rules;

/// <summary>The names by which the app finds rules, and what rules tell it.</summary>
public static class GameRulesConstants
{
    public const string RandomTileBagRule = "RandomTileBagRule";
    public const string FixedTileBagRule = "FixedTileBagRule";
    public const string OverrideTileBagRule = "OverrideTileBagRule";
    public const string EmptyTileBagGameOverRule = "EmptyTileBagGameOverRule";
    public const string EveryonePassesGameOverRule = "EveryonePassesGameOverRule";
    public const string MoveCountGameOverRule = "MoveCountGameOverRule";
    /// <summary>
    /// The value is shorter than the constant's name, as with LittleHelp, BlankCheck and Reveal.
    /// Use the constants, since a lookup by class name would miss these four.
    /// </summary>
    public const string TargetScoreRule = "TargetScore";
    /// <summary>
    /// IGameRuleData has no member for this one, so SimulationRuleFactory does not create it.
    /// </summary>
    public const string GameSpecRule = "GameSpecRule";
    public const string CustomBoardBlockerRule = "CustomBoardBlockerRule";
    public const string TileFreezeRule = "TileFreezeRule";
    public const string ScriptedMoveRule = "ScriptedMoveRule";
    public const string MultiWordComboRule = "MultiWordComboRule";
    public const string WordLengthBonusRule = "WordLengthBonusRule";
    public const string BotAttackRule = "BotAttackRule";
    public const string LittleHelpRule = "LittleHelp";
    public const string UpgradeLetterRule = "UpgradeLetterRule";
    public const string SimmerRule = "SimmerRule";
    public const string BlankCheckRule = "BlankCheck";
    public const string RevealRule = "Reveal";
    public const string WordWheelRule = "WordWheelRule";

    /// <summary>The metadata entry with the moves that the local player has left.</summary>
    public const string MetadataRemainingMoves = "remainingMoves";
}
