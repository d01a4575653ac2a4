using Lexaloo.Simulation;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Board;

/// <summary>What is counted of swaps that leave the player his turn.</summary>
public static class SwapPlusTaxonomy
{
    private const string Currency = "currency";
    private const string Boosts = "boosts";
    private const string QuickHits = "iap_quick_hits";
    private const string Swap = "swap_plus";
    private const string Plus = "swap_plus_supercharge";

    /// <returns>None for games that have no name in the counters.</returns>
    public static string GetGameMode(GameModel? game) =>
        game switch
        {
            { IsPracticeMode: true, Id: < 0 } => "practice_mode",
            { GameType: GameType.SoloSeries } => "sochal",
            { GameType: GameType.LegendaryLadder } => "legendary_ladder",
            { GameType: GameType.Classic } => "pvp_classic",
            { GameType: GameType.OneWord } => "one_word",
            _ => "",
        };

    public static string GetAttachedGameType(GameModel? game) =>
        game is { IsPracticeMode: true } ? "practice_mode" : $"{game?.GameType}";

    public static void TrackSpend(GameModel? game) =>
        Counters.Count(
            Currency,
            Boosts,
            Swap,
            "spend",
            game?.GameType == GameType.SoloSeries ? "fast_solo_series" : "",
            ToStringInvariant(game?.Id)
        );

    /// <param name="inventoryCount">Before the swap.</param>
    public static void TrackSwapPlusActivated(int inventoryCount, int localPlayerMoveCount, GameModel? game) =>
        Counters.Count(
            Currency,
            Boosts,
            Swap,
            "activated",
            GetGameMode(game),
            ToStringInvariant(inventoryCount),
            localPlayerMoveCount,
            ToStringInvariant(game?.Id)
        );

    /// <summary>The opponent's game is too old to be swapped in.</summary>
    public static void TrackOpponentInOldClient() => TrackVersion("tooltip_old");

    public static void TrackOpponentInUpdatedClient() => TrackVersion("tooltip_update");

    /// <summary>The player has opened the rack to swap and pass, where he could keep his turn.</summary>
    /// <param name="source">"gb_bottom_bar" or "more_menu".</param>
    public static void TrackSwapPlusUpsellDialogViewed(GameModel? game, string source, int inventoryCount) =>
        TrackUpsell("view", "swap_upsell_options", game, source, inventoryCount);

    /// <param name="result">What became of it.</param>
    public static void TrackSwapPlusUpsellDialogFlow(GameModel? game, string result, int inventoryCount) =>
        TrackUpsell("click", "swap_upsell_options", game, result, inventoryCount);

    /// <param name="isReminderTooltip">He reads that he can keep his turn; else that he can't any more.</param>
    public static void TrackSwapPlusUpsellTooltipViewed(GameModel? game, bool isReminderTooltip, int inventoryCount) =>
        TrackUpsell(
            "view",
            isReminderTooltip ? "swap_upsell_tooltip" : "swap_block_tooltip",
            game,
            null,
            inventoryCount
        );

    /// <summary>The player is offered a second swap in his turn, unasked.</summary>
    /// <param name="what">"view", "dismiss", "normal_upgrade" or "timed_upgrade".</param>
    public static void TrackSwapPlusAutoPrompt(GameModel? game, string what) =>
        Counters.Count(
            QuickHits,
            what,
            "upgrade_auto_prompt",
            GetAttachedGameType(game),
            Plus,
            value: HelperTaxonomy.Coins
        );

    public static void TrackSwapPlusSuperchargeDialogView(GameModel? game) => TrackSupercharge(game, "view");

    public static void TrackSwapPlusSuperchargeDialogDismiss(GameModel? game) => TrackSupercharge(game, "dismiss");

    /// <param name="isTimed">The first swap was free, after a prize.</param>
    /// <param name="cost">Of the second.</param>
    public static void TrackSwapPlusSuperchargeDialogUpgrade(GameModel? game, bool isTimed, int cost) =>
        TrackSupercharge(game, GetUpgrade(isTimed), cost);

    /// <summary>The player has swapped twice in a turn.</summary>
    /// <param name="first">The letters that he gave away at first.</param>
    public static void TrackSwapPlusSuperchargeUpgradeStats(
        GameModel? game,
        bool isTimed,
        int moveIndex,
        string first,
        string second
    ) =>
        Counters.Count(
            QuickHits,
            "info",
            isTimed ? $"{Plus}_timed" : $"{Plus}_normal",
            GetAttachedGameType(game),
            first,
            second,
            moveIndex
        );

    internal static string GetUpgrade(bool isTimed) => isTimed ? "timed_upgrade" : "normal_upgrade";

    private static void TrackVersion(string what) =>
        Counters.Count(Currency, "game_version", what, ModelRoot.Instance?.Plenk.Get<AppInfo>().BuildVersion);

    private static void TrackUpsell(string what, string where, GameModel? game, string? detail, int inventoryCount) =>
        Counters.Count(
            QuickHits,
            what,
            where,
            GetGameMode(game),
            detail,
            ToStringInvariant(inventoryCount),
            HelperTaxonomy.Coins
        );

    private static void TrackSupercharge(GameModel? game, string what, int? cost = null) =>
        Counters.Count(
            QuickHits,
            what,
            $"{Plus}_dialog",
            GetAttachedGameType(game),
            Plus,
            cost is null ? null : ToStringInvariant(cost),
            HelperTaxonomy.Coins
        );
}
