/*
 * Carries a game's rule as nullable members, one for each kind. The JSON fills the public
 * properties, and the simulation reads the same objects through IGameRuleData, whose explicit
 * members forward to them. GameDataModel keeps these in Rules and ExtraRules, and searches the
 * latter for a TileFreezeRule. A new kind with a concrete type needs both a property and a
 * forwarding member.
 */
using Lexaloo.Simulation.Record.Rules;
using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>One rule of a game: the member that is present tells its kind.</summary>
[JsonObject(ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GameRuleData : IGameRuleData
{
    /// <summary>
    /// No naming strategy is set on this class, so the keys depend on the serializer's contract
    /// resolver; Json.NET's default one uses the property names as they stand.
    /// </summary>
    public MoveCountGameOverRuleData? MoveCountGameOverRule { get; set; }
    /// <summary>
    /// A rule typed as plain RuleData is told by its presence, so test it for null.
    /// </summary>
    public RuleData? EveryonePassesGameOverRule { get; set; }
    public RuleData? EmptyTileBagGameOverRule { get; set; }
    public RuleData? RandomTileBagRule { get; set; }
    public FixedTileBagRuleData? FixedTileBagRule { get; set; }
    public ScriptedMoveRuleData? ScriptedMoveRule { get; set; }
    public RuleData? CustomBoardBlockerRule { get; set; }
    /// <summary>
    /// GameDataModel changes this object in place: KeepIce replaces its TileFreezeInfo with the
    /// told and the kept entries, ordered by StartTurn.
    /// </summary>
    public TileFreezeRuleData? TileFreezeRule { get; set; }
    public OverrideTileBagRuleData? OverrideTileBagRule { get; set; }
    public MultiWordComboRuleData? MultiWordComboRule { get; set; }
    public UpgradeLetterRuleData? UpgradeLetterRule { get; set; }
    public WordLengthBonusRuleData? WordLengthBonusRule { get; set; }
    public AbilityRuleData? BlankCheckRule { get; set; }
    public PointsAbilityRuleData? SimmerRule { get; set; }
    public PointsAbilityRuleData? BotAttackRule { get; set; }
    public PointsAbilityRuleData? LittleHelpRule { get; set; }
    public AbilityRuleData? RevealRule { get; set; }
    public TargetScoreRuleData? TargetScoreRule { get; set; }

    /// <summary>Made on the device out of a puzzle.</summary>
    [JsonIgnore]
    public IWordWheelRuleData? WordWheelRule { get; set; }

    /// <summary>
    /// Explicit, because C# wants the interface's exact property type. Null is passed on as null,
    /// so presence can be tested through the interface too.
    /// </summary>
    IMoveCountGameOverRuleData? IGameRuleData.MoveCountGameOverRule => MoveCountGameOverRule;
    IRuleData? IGameRuleData.EveryonePassesGameOverRule => EveryonePassesGameOverRule;
    IRuleData? IGameRuleData.EmptyTileBagGameOverRule => EmptyTileBagGameOverRule;
    IRuleData? IGameRuleData.RandomTileBagRule => RandomTileBagRule;
    IFixedTileBagRuleData? IGameRuleData.FixedTileBagRule => FixedTileBagRule;
    IScriptedMoveRuleData? IGameRuleData.ScriptedMoveRule => ScriptedMoveRule;
    IRuleData? IGameRuleData.CustomBoardBlockerRule => CustomBoardBlockerRule;
    ITileFreezeRuleData? IGameRuleData.TileFreezeRule => TileFreezeRule;
    IOverrideTileBagRuleData? IGameRuleData.OverrideTileBagRule => OverrideTileBagRule;
    IMultiWordComboRuleData? IGameRuleData.MultiWordComboRule => MultiWordComboRule;
    IUpgradeLetterRuleData? IGameRuleData.UpgradeLetterRule => UpgradeLetterRule;
    IWordLengthBonusRuleData? IGameRuleData.WordLengthBonusRule => WordLengthBonusRule;
    /// <summary>
    /// Goes out as plain IRuleData, like RevealRule, whereas the points abilities go out as
    /// IAbilityRuleData.
    /// </summary>
    IRuleData? IGameRuleData.BlankCheckRule => BlankCheckRule;
    IAbilityRuleData? IGameRuleData.SimmerRule => SimmerRule;
    IAbilityRuleData? IGameRuleData.BotAttackRule => BotAttackRule;
    IAbilityRuleData? IGameRuleData.LittleHelpRule => LittleHelpRule;
    IRuleData? IGameRuleData.RevealRule => RevealRule;
    ITargetScoreRuleData? IGameRuleData.TargetScoreRule => TargetScoreRule;
}
