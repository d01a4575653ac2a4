using System.Globalization;

namespace Lexaloo.Events;

/// <summary>Counts what players do with crosswords.</summary>
public static class CrosswordsTaxonomy
{
    private const string Feature = "crosswords";

    private static string? Puzzle => ModelRoot.Instance?.Find<CrosswordsManager>()?.CurrentPuzzleId?.ToString();

    /// <param name="reason">None when it came.</param>
    public static void TrackGameStartEvent(PuzzleId? puzzle, string? reason) =>
        Counters.Count(
            "new_game_creations",
            "crosswords_mini",
            reason is null ? "succeeded" : "failed",
            genus: reason,
            attribute: puzzle?.ToString()
        );

    /// <summary>Also for whom an advertisement has brought.</summary>
    public static void TrackPuzzleCompleted() =>
        ModelRoot.Instance?.Find<InstallTrackerManager>()?.CrosswordsPuzzleCompleted();

    public static void TrackEnterGameboard() => Count("view", "gameboard", "mini");

    public static void TrackIncorrectTooltip() => Count("view", "see_wrong", "mini");

    public static void TrackInfoButtonClick() => Count("click", null, "info");

    public static void TrackNextOrPreviousArrowButtonClick(bool isNext) =>
        Count("click", "clue_arrow", isNext ? "next" : "previous");

    public static void TrackPuzzleCompletionDialogView(string timeSpent, int? target, int? solved) =>
        Counters.Count(
            Feature,
            "view",
            "puzzle_complete",
            target?.ToString(CultureInfo.InvariantCulture),
            solved?.ToString(CultureInfo.InvariantCulture),
            timeSpent,
            attribute: Puzzle
        );

    public static void TrackPuzzleCompletionDialogDismiss() => Count("dismiss", "puzzle_complete");

    public static void TrackIntroDialog(bool isClicked) => Count(isClicked ? "click" : "dismiss", "popup");

    public static void TrackFtue(string what) => Count(what, "crosswords_FTUE");

    public static void TrackPowerupPurchase(string boost, int cost) =>
        Counters.Count("currency", "boosts", boost, cost.ToString(CultureInfo.InvariantCulture));

    public static void TrackRewardsGranted(int solved) =>
        Counters.Count(Feature, "reward_granted", "puzzle_complete", solved.ToString(CultureInfo.InvariantCulture));

    public static void TrackJoinGuild(long? guild) =>
        Counters.Count("clubs", "join", Feature, value: guild, attribute: Puzzle);

    /// <param name="state">"active_ns", "active_ip" or "finished".</param>
    /// <param name="source">From where the player comes.</param>
    public static void TrackCrosswordsGameModeCardClick(string state, int card, NavigationRoute? source) =>
        Counters.Count(
            source == NavigationRoute.Events ? "5th_tab" : "flows",
            Feature,
            card.ToString(CultureInfo.InvariantCulture),
            "clicked",
            genus: state,
            attribute: Puzzle
        );

    private static void Count(string kingdom, string? phylum, string? clazz = null) =>
        Counters.Count(Feature, kingdom, phylum, clazz, attribute: Puzzle);
}
