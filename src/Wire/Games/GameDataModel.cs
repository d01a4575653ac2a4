using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Record;
using Lexaloo.Simulation.Record.Rules;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A game as this device keeps it and sends it to the back end.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GameDataModel : GameDataFields, IGameDataModel
{
    private const int StandardRackSize = 7;

    /// <summary>The back end is always told these.</summary>
    public GameDataModel() =>
        (NumOfDesperateBuyUses, NumOfCoinCostDbUsed, VadevIdeveGameInviteTimeLimit, VadevIdeveGameMoveTimeLimit) = (
            0,
            0,
            0,
            0
        );

    public StringEnum<LocaleCode> GameLang { get; set; }
    public float? GameVersion { get; set; }
    public int? RackSize { get; set; }

    /// <summary>The latest version of the game's mode that the opponent's app plays.</summary>
    public long? OpponentSupportedGamemodeVersion { get; set; }

    /// <summary>Of extra moves that are being bought.</summary>
    [JsonProperty("cost")]
    public CostModel? CostModel { get; set; }

    [JsonIgnore]
    public bool UsedDesperateBuy => NumOfDesperateBuyUses > 0;

    IReadOnlyList<IGameRuleData>? IGameDataModel.Rules => Rules;
    IReadOnlyList<IGameRuleData>? IGameDataModel.ExtraRules => ExtraRules;
    IBoardLayout? IGameDataModel.Board => Board;
    int IGameDataModel.RackSize => RackSize ?? StandardRackSize;
    IIntermediateStateModel? IGameDataModel.IntermediateState => IntermediateState;
    ISoloChallengeExtraData? IGameDataModel.SoloChallengeExtraDataGameData => SoloChallengeExtraData;
    IPowerupData? IGameDataModel.PowerupData => PowerupData;
    IVadevIdeveData? IGameDataModel.VadevIdeveData => VadevIdeveData;

    /// <summary>Takes over what the back end tells. What it leaves out stays.</summary>
    /// <param name="hasUntoldTiles">The player has swapped tiles, and what it tells of helpers is about the old ones.</param>
    /// <returns>Whether a helper is on of which it doesn't know yet.</returns>
    public bool UpdateFromResponse(GameDataResponse response, bool hasUntoldTiles = false)
    {
        GameLang = response.GameLang.IsValid ? response.GameLang : new(LanguageOf(response.Locale));
        GameVersion = response.GameVersion;
        var (radar, radarPlus) = (LastHeatMapMoveIndex, LastHeatMapPlusMoveIndex);
        var (clue, cluePlus) = (LastWordclueMoveIndex, LastWordclueSuperchargeMoveIndex);
        var average = AverageWordScore;
        var known = IntermediateState?.PartialMoves ?? [];
        var hasSwappedElsewhere =
            response.IntermediateState?.PartialMoves?.All(step => known.Any(one => one.Id == step.Id)) == false;
        var ice = FreezeRule?.TileFreezeInfo;
        Told<GameDataFields>.TakeOver(response, this);
        KeepIce(ice);
        // The back end may not know yet what the player has paid for in this turn.
        LastHeatMapMoveIndex = Choose(radar, LastHeatMapMoveIndex);
        LastHeatMapPlusMoveIndex = Choose(radarPlus, LastHeatMapPlusMoveIndex);
        LastWordclueMoveIndex = Choose(clue, LastWordclueMoveIndex);
        LastWordclueSuperchargeMoveIndex = Choose(cluePlus, LastWordclueSuperchargeMoveIndex);
        if (LastWordclueMoveIndex == clue)
            AverageWordScore = average ?? AverageWordScore;
        return LastHeatMapMoveIndex > (response.LastHeatMapMoveIndex ?? -1)
            || LastHeatMapPlusMoveIndex > (response.LastHeatMapPlusMoveIndex ?? -1)
            || LastWordclueMoveIndex > (response.LastWordclueMoveIndex ?? -1)
            || LastWordclueSuperchargeMoveIndex > (response.LastWordclueSuperchargeMoveIndex ?? -1);

        int? Choose(int? own, int? told) => hasUntoldTiles || own > told && !hasSwappedElsewhere ? own : told ?? own;
    }

    private TileFreezeRuleData? FreezeRule =>
        ExtraRules?.Find(static rule => rule.TileFreezeRule is not null)?.TileFreezeRule;

    /// <summary>Ice goes by its turns, or when the back end refuses it.</summary>
    private void KeepIce(List<TileFreezeInfo>? ice)
    {
        if (ice is not { Count: > 0 } || FreezeRule is not { } rule)
            return;
        var told = rule.TileFreezeInfo ?? [];
        rule.TileFreezeInfo =
        [
            .. told.Concat(ice.Where(own => !told.Exists(one => one.StartTurn == own.StartTurn)))
                .OrderBy(static one => one.StartTurn),
        ];
    }

    private static LocaleCode LanguageOf(string? locale) =>
        string.IsNullOrEmpty(locale) ? LocaleCode.EN : LocUtils.GetLocaleCodeFromLocale(locale);
}
