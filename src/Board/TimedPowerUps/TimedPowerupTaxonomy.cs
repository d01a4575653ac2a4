/*
 * Turns what happens with free helpers into calls of Counters.Count, nearly all under one counter
 * name. The public methods choose the words for each occasion, and Time supplies the seconds or
 * minutes left and granted from the two managers. The order of the arguments is what gives them
 * meaning, so it must stay as it is. Nothing is kept here between calls, and the current game is
 * asked for anew each time.
 */
using Lexaloo.Simulation;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Board;

/// <summary>What is counted of helpers that cost nothing for a while, after a prize.</summary>
public static class TimedPowerupTaxonomy
{
    private const string Counter = "timed_boost";
    private const string RadarTooltip = "tpu_wr_tooltip";

    /// <summary>
    /// Holds just the four helpers that can be free for a while. Looking up another type throws, so
    /// callers must pass one of these.
    /// </summary>
    private static readonly Dictionary<PowerupType, string> Names = new()
    {
        [PowerupType.WordClue] = "tpu_word_clue",
        [PowerupType.WordRadar] = "tpu_word_radar",
        [PowerupType.SwapPlus] = "tpu_swap_plus",
        [PowerupType.HindSight] = "tpu_hindsight",
    };

    /// <summary>
    /// Without a game the id is written as 0.
    /// </summary>
    private static string MatchId => ToStringInvariant(HelperTaxonomy.Game?.Id ?? 0);

    /// <summary>A helper was used and took nothing.</summary>
    public static void TrackUsed(PowerupType type)
    {
        // The radar is counted in seconds and the others in whole minutes, so the numbers of the
        // two can't be compared as they are.
        var (left, granted) = type == PowerupType.WordRadar ? Seconds(type) : Minutes(type);
        // No game, or a kind not listed here, sends null in place of the kind.
        Counters.Count(
            Counter,
            "used",
            Names[type],
            left,
            granted,
            HelperTaxonomy.Game?.GameType switch
            {
                GameType.Classic => "pvp_classic",
                GameType.DailyChallenge => "dwp",
                GameType.OneWord => "one_word",
                GameType.SoloSeries => "solo_series",
                GameType.LegendaryLadder => "legendary_ladder",
                _ => null,
            },
            attribute: MatchId
        );
    }

    /// <summary>
    /// Goes to a counter of its own and names the game kind as "Classic" whatever the current game
    /// is. The scores are sent as text, but the number of letters as a number.
    /// </summary>
    public static void TimedHindsightPostUsedExtraDetails(
        int scoreOfLastMove,
        int scoreOfHindsightWordShown,
        int numberOfLettersInWordShown
    ) =>
        Counters.Count(
            "iap_quick_hits",
            "info",
            Names[PowerupType.HindSight],
            "Classic",
            ToStringInvariant(scoreOfLastMove),
            ToStringInvariant(scoreOfHindsightWordShown),
            numberOfLettersInWordShown,
            MatchId
        );

    /// <summary>The player sees that he has won a helper for a while.</summary>
    /// <param name="productId">As the prize calls it.</param>
    /// <param name="seconds">For which it costs nothing.</param>
    public static void TimedPowerupAwardedOverlayViewed(string productId, int seconds) =>
        TrackAwarded("view", "award_overlay", productId, seconds);

    /// <summary>He has seen enough of it.</summary>
    public static void TimedPowerUpAwardedOverlayClicked(string productId, int seconds) =>
        TrackAwarded("click", "award_overlay_tooltip", productId, seconds);

    /// <summary>The player learns that it costs nothing.</summary>
    /// <param name="what">"view", "click" or "dismiss".</param>
    public static void TrackFtue(PowerupType type, string what)
    {
        // Both times are worked out before the type is known to need them; the radar's case leaves
        // them out.
        var (left, granted) = Minutes(type);
        switch (type)
        {
            case PowerupType.WordRadar:
                Counters.Count(Counter, what, "tpu_wr_ftue", genus: Names[type]);
                break;
            // A click on the swap tooltip meets no case and is not counted.
            case PowerupType.SwapPlus when what != "click":
                Counters.Count(Counter, what, "tpu_swap_plus_tooltip", left, granted, Names[type]);
                break;
            case PowerupType.WordClue or PowerupType.HindSight:
                // For the word clue this gives "tpu_word_clue_ftue_tooltip".
                Counters.Count(Counter, what, $"{Names[type]}_ftue_tooltip", left, granted, Names[type]);
                break;
        }
    }

    /// <summary>The player can hide or show the free radar.</summary>
    /// <param name="what">"view", "dismiss", "turn_on" or "turn_off".</param>
    public static void TrackRadarTooltip(string what, bool isEnabled)
    {
        // Seeing or dismissing the tooltip sends the state the radar is in, while switching sends
        // the times and takes its direction from the word alone, so isEnabled plays no part there.
        // Other words count nothing.
        var name = Names[PowerupType.WordRadar];
        if (what is "view" or "dismiss")
            Counters.Count(Counter, what, RadarTooltip, isEnabled ? "enabled" : "disabled", genus: name);
        else if (what is "turn_on" or "turn_off")
        {
            var (left, granted) = Seconds(PowerupType.WordRadar);
            // "turn_on" is sent as "enable" and "turn_off" as "disable".
            Counters.Count(
                Counter,
                what == "turn_on" ? "enable" : "disable",
                RadarTooltip,
                left,
                granted,
                name,
                HelperTaxonomy.Game?.Id ?? 0
            );
        }
    }

    /// <summary>He is asked whether he really wants to hide what costs nothing.</summary>
    /// <param name="what">"view", "click" or "dismiss".</param>
    public static void TrackDisableConfirmationDialog(PowerupType type, string what) =>
        Counters.Count(Counter, what, "tpu_wr_disable_dialog", genus: Names[type]);

    /// <summary>He reads why hindsight has nothing to show, or that it costs nothing now.</summary>
    /// <param name="text">Which text.</param>
    public static void HindsightTooltipViewed(string text)
    {
        var (left, granted) = Minutes(PowerupType.HindSight);
        Counters.Count(Counter, "view", text, left, granted, Names[PowerupType.HindSight]);
    }

    public static void TimedDialogPowerupViewed(PowerupType type)
    {
        var (left, granted) = Minutes(type);
        Counters.Count(Counter, "view", "gameslist_dialog", left, granted, Names[type]);
    }

    /// <summary>
    /// Closing concerns the whole dialog, so no helper is named, whereas viewing is counted once
    /// for each helper in it.
    /// </summary>
    public static void TimedDialogPowerupDismissed() => Counters.Count(Counter, "dismiss", "gameslist_dialog");

    public static void TimedDialogPowerupCTAClicked() => Counters.Count(Counter, "click", "gameslist_dialog");

    private static void TrackAwarded(string what, string where, string productId, int seconds)
    {
        // A product that belongs to no timed helper is passed over, as is everything before there
        // is a model root. Seconds become whole minutes: 900 are sent as "15", and 90 as "1".
        if (ModelRoot.Instance?.PowerupManager.GetTimedPowerupTypeFromProductId(productId) is { } type)
            Counters.Count(Counter, what, where, "mystery_box", ToStringInvariant(seconds / 60), Names[type]);
    }

    private static (string Left, string Granted) Minutes(PowerupType type) => Time(type, 60);

    private static (string Left, string Granted) Seconds(PowerupType type) => Time(type, 1);

    /// <summary>
    /// Divides whole numbers, so the rest is lost: with unit 60, 119 seconds left give "1" and 59
    /// give "0". A manager that isn't there counts as 0 too, so "0" need not mean that the time has
    /// run out.
    /// </summary>
    private static (string Left, string Granted) Time(PowerupType type, int unit)
    {
        var root = ModelRoot.Instance;
        return (
            ToStringInvariant((root?.Find<PowerupManager>()?.GetTimeLeftInSeconds(type) ?? 0) / unit),
            ToStringInvariant((root?.Find<TimedPowerUpManager>()?.GetLatestDurationInSeconds(type) ?? 0) / unit)
        );
    }
}
