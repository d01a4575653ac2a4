using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Board;

/// <summary>What is counted of word clues. The player has seen most of it on the board.</summary>
public static class WordClueTaxonomy
{
    private const string QuickHits = "iap_quick_hits";
    private const string Clue = "word_finder";

    private static GameModel? Game => HelperTaxonomy.Game;

    /// <summary>A clue was used that cost something.</summary>
    public static void TrackWordClueUse()
    {
        if (ModelRoot.Instance is { PowerupManager: var powerups })
            Counters.Count(
                QuickHits,
                "use",
                "power_ups",
                family: Game?.GameType == GameType.WordRivals ? "word_rivals" : "",
                genus: ToStringInvariant(HelperTaxonomy.Coins),
                value: powerups.GetRemainingUses(PowerupType.WordClue),
                attribute: ToStringInvariant(powerups.GetMaxPowerupUIQuantity())
            );
    }

    /// <summary>A clue was bought on the spot.</summary>
    public static void TrackWordClueSpend(int suggestedMoveScore) =>
        Counters.Count(
            "currency",
            "boosts",
            Clue,
            "spend",
            Game?.GameType == GameType.SoloSeries ? "fast_solo_series" : "",
            ToStringInvariant(Game?.Id),
            suggestedMoveScore
        );

    /// <summary>A word shows, for the first time or once more.</summary>
    public static void TrackWordClueActivated(int score) =>
        Counters.Count(
            "currency",
            "boosts",
            Clue,
            "activated",
            SwapPlusTaxonomy.GetGameMode(Game),
            ToStringInvariant(score),
            MoveUtils.GetLocalPlayerMoveCount(HelperTaxonomy.Simulation),
            ToStringInvariant(Game?.Id)
        );

    public static void TrackWordClueSuperchargeUse() =>
        Counters.Count(
            QuickHits,
            "use",
            "power_ups",
            family: "word_finder_plus",
            genus: ToStringInvariant(HelperTaxonomy.Coins)
        );

    /// <summary>What the better word is worth.</summary>
    public static void TrackWordClueSuperchargeUpgradeStats(WordClueModel clue, WordClueModel supercharge) =>
        Counters.Count(
            QuickHits,
            "info",
            HelperTaxonomy.IsClueFree ? "tpu_wc_plus_purchased" : "wc_plus_purchased",
            $"{Game?.GameType}",
            ToStringInvariant(clue.Score),
            ToStringInvariant(supercharge.Score),
            clue.MinScoreFound,
            ToStringInvariant(clue.MaxScoreFound)
        );

    /// <summary>The player has played in a turn in which he had a clue.</summary>
    /// <param name="supercharge">None if he hasn't paid for it.</param>
    /// <param name="isWordClueWord">He saw it, and played it.</param>
    public static void TrackWordClueWordPlayed(WordClueModel clue, WordClueModel? supercharge, bool isWordClueWord)
    {
        var name = supercharge is null ? "wc" : "wc_plus";
        Counters.Count(
            QuickHits,
            isWordClueWord ? $"{name}_move" : "boost_unused",
            $"{name}_activated",
            $"{Game?.GameType}",
            ToStringInvariant(clue.Score),
            ToStringInvariant(supercharge?.Score),
            clue.MinScoreFound,
            ToStringInvariant(clue.MaxScoreFound)
        );
    }
}
