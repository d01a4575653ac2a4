using System.Globalization;

namespace Lexaloo.Events;

/// <summary>Counts what players do with word searches.</summary>
public static class WordSearchTaxonomy
{
    private const string Feature = "word_search";

    private static string? Puzzle => ModelRoot.Instance?.Find<WordSearchManager>()?.BoardModel?.Id;

    /// <param name="status">Of the answer.</param>
    public static void TrackPuzzleLoad(WordSearchBoardModel? board, int? status) =>
        Counters.Count(
            "new_game_creations",
            Feature,
            status == 200 ? "succeeded" : "failed",
            board is null
                ? ""
                : string.Create(CultureInfo.InvariantCulture, $"{board.Rows.Count}x{board.Rows[0].Length}"),
            board?.WordsToFind.Count.ToString(CultureInfo.InvariantCulture) ?? "",
            status switch
            {
                200 => "",
                400 => "puzzle_out_of_sync",
                404 => "all_puzzles_completed",
                412 => "not_eligible",
                500 => "internal_server_error",
                _ => "unknown_error",
            },
            attribute: board?.Id ?? ""
        );

    public static void TrackPlayerUsesWordHint(int cost) =>
        Counters.Count(Feature, "use", "word_hint_powerup", cost.ToString(CultureInfo.InvariantCulture));

    public static void TrackFtue(string what) => Counters.Count(Feature, what, "word_search_FTUE");

    public static void TrackButton(string button) => Counters.Count(Feature, "click", button, attribute: Puzzle);

    public static void TrackPuzzleComplete(string solved, bool hasMore) =>
        Counters.Count(
            Feature,
            "view",
            "puzzle_complete",
            hasMore ? "more_puzzles" : "no_more_puzzles",
            attribute: solved
        );

    public static void TrackPuzzleCompleteClicked() => Counters.Count(Feature, "click", "puzzle_complete");

    /// <param name="what">"view", "click" or "dismiss".</param>
    public static void TrackUpsellDialog(string what) => Counters.Count("flows", what, "word_search_upsell");

    /// <param name="what">As for the others, or which thumb it was.</param>
    public static void TrackFinalPuzzleCompleteDialog(string what) =>
        Counters.Count(Feature, what, "final_puzzle_complete");

    public static void TrackWordHintFtue(string what) =>
        Counters.Count(Feature, "ftue", "word_hint_powerup", family: what);

    /// <param name="button">What the player wants to play.</param>
    public static void TrackNewUserDialogClicked(string button) =>
        Counters.Count("flows", "click", "word_search_welcome", button);

    public static void TrackNewUserDialogViewed() => Counters.Count("flows", "view", "word_search_welcome");

    public static void TrackGamesListCardViewed() =>
        Counters.Count(
            "flows",
            "gameslist",
            clazz: "viewed",
            genus: string.Join(
                ',',
                ModelRoot.Instance?.Find<GameModeManager>()?.Sections.Select(static card => card.CardType) ?? []
            )
        );

    /// <param name="source">From where the player comes.</param>
    public static void TrackGamesListCardClicked(NavigationRoute? source) =>
        Counters.Count(
            source == NavigationRoute.Events ? "5th_tab" : "flows",
            "gameslist",
            clazz: "clicked",
            family: Feature
        );

    public static void TrackNotification(string? what) =>
        Counters.Count("notif", "okay", Feature, "puzzles_available", what);

    public static void TrackOutOfCoinsMiniStore(long coins) =>
        Counters.Count("iap_quick_hits", "view", "coin_ministore_new", family: "word_hint_powerup", value: coins);

    public static void TrackWordSearchHintDisabled() => Counters.Count(Feature, "word_hint_disabled");
}
