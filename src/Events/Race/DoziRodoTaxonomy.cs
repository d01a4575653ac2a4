namespace Lexaloo.Events;

/// <summary>Counts what players make of the race.</summary>
internal static class DoziRodoTaxonomy
{
    private static DoziRodoManager Race => ModelRoot.Instance!.DoziRodoManager;

    private static string? Challenge => Race.DoziRodoChallengeModel is { } challenge ? $"{challenge.Id}" : null;

    private static string Tier => $"{Race.CurrentTier + 1}";

    public static void TrackIntroDialogView() => Count("intro_dialog", "view");

    public static void TrackIntroDialogClick() => Count("intro_dialog", "click");

    public static void TrackIntroDialogOptOut() => Count("intro_dialog", "dismiss");

    public static void TrackEventTabClick() => Count("events_tab", "click");

    /// <param name="carousel">Above the games: "event_carousel" or "feature_carousel".</param>
    /// <param name="action">"click", "view" or "view_auto".</param>
    public static void TrackCarousel(string carousel, string action) =>
        Counters.Count(
            "flows",
            carousel,
            "dozi_rodo",
            action,
            $"{Race.CurrentRaceStatus}",
            attribute: carousel == "event_carousel" ? Challenge : null
        );

    /// <summary>The player has won the last race.</summary>
    /// <param name="action">"view", "continue" or "dismiss".</param>
    public static void TrackCompletion(string action) =>
        Counters.Count("dozi_rodo", "completion", action, "tier3_complete");

    public static void TrackAtuxView() => Count("view", "atux");

    public static void TrackAtuxClick() => Count("click", "atux");

    public static void TrackFTUEView() => Count("view", "word_race_3panel_ftue");

    public static void TrackFTUEDismiss() => Count("dismiss", "word_race_3panel_ftue");

    /// <summary>No race runs yet.</summary>
    public static void TrackStartRaceDialogView(string source) => Count("race_hub", "view", Tier, source);

    public static void TrackStartRaceDialogClick(string source) => Count("race_hub", "click", Tier, source);

    public static void TrackLeaderboardView(string source) => Count("race_leaderboard", "view", Tier, source);

    public static void TrackLeaderboardPlay(string source) => Count("race_hub", "play", Tier, source);

    public static void TrackLeaderboardDismiss(string source) => Count("race_hub", "dismiss", Tier, source);

    private static void Count(string kingdom, string phylum, string? clazz = null, string? family = null) =>
        Counters.Count("dozi_rodo", kingdom, phylum, clazz, family, attribute: Challenge);
}
