/*
 * Sends the radar's counts to Counters: activations, upgrades, and how a word was played in a turn
 * with a radar. The figures come from the model passed in, while the game, the coins and whether
 * the radar is free are looked up at the moment of the call. Upgrades and played words share
 * TrackStats, so their figures stand in the same order.
 */
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Board;

/// <summary>What is counted of the word radar.</summary>
public static class WordRadarTaxonomy
{
    private const string QuickHits = "iap_quick_hits";

    private static GameModel? Game => HelperTaxonomy.Game;

    /// <summary>
    /// False as well while there is no ModelRoot.
    /// </summary>
    private static bool IsFree =>
        ModelRoot.Instance?.PowerupManager.IsTimedPowerupActiveForCurrentGame(PowerupType.WordRadar) == true;

    /// <param name="isReuse">The player has tapped it again in that turn.</param>
    public static void TrackHeatMapActivated(bool isReuse) =>
        Counters.Count(
            "currency",
            "boosts",
            "heat_map",
            isReuse ? "reuse" : "activated",
            SwapPlusTaxonomy.GetGameMode(Game),
            ToStringInvariant(ModelRoot.Instance?.PowerupManager.GetRemainingUses(PowerupType.WordRadar)),
            Game?.Moves.Count ?? 0,
            ToStringInvariant(Game?.Id ?? 0)
        );

    public static void TrackHeatMapPlusUse() =>
        Counters.Count(
            QuickHits,
            "use",
            "power_ups",
            family: "word_radar_plus",
            genus: ToStringInvariant(HelperTaxonomy.Coins)
        );

    /// <summary>
    /// Tells whether the radar under the upgrade was free, not whether the upgrade was.
    /// </summary>
    public static void PurchasedWordRadarPlus(WordRadarModel radar) =>
        TrackStats(radar, IsFree ? "timed_upgrade" : "normal_upgrade", "wr_plus_purchased");

    /// <summary>The player has played in a turn in which he had the radar.</summary>
    /// <param name="isPlus">The best places stood out.</param>
    /// <param name="isWordRadarPlusMove">He played there.</param>
    public static void MadeMoveTrackWordRadarStats(
        WordRadarModel radar,
        bool isVisible,
        bool isPlus,
        bool isWordRadarPlusMove
    )
    {
        // A word on the best squares counts as a plus move only if the plus was activated; without
        // it the same word is a "wr_move".
        var move = isPlus && isWordRadarPlusMove ? "wr_plus_move" : "wr_move";
        // Visibility is checked first: a hidden radar gives "boost_unused" wherever the word lies.
        // A visible free one with the plus, played on its best squares, gives "tpu_wr_plus_move".
        TrackStats(
            radar,
            !isVisible ? "boost_unused"
                : IsFree ? $"tpu_{move}"
                : move,
            isPlus ? "wr_plus_activated" : "wr_activated"
        );
    }

    /// <summary>
    /// The order of the arguments decides which column a figure lands in, so a change here affects
    /// both callers.
    /// </summary>
    private static void TrackStats(WordRadarModel radar, string what, string when) =>
        Counters.Count(
            QuickHits,
            what,
            when,
            $"{Game?.GameType}",
            ToStringInvariant(radar.NumberOfWordRadarMoves),
            ToStringInvariant(radar.NumberOfWordRadarPlusMoves),
            radar.HighestScore,
            ToStringInvariant(radar.NumberOfUniqueLocationsInData)
        );
}
