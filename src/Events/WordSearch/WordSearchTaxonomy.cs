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

    public static void TrackPlayerUsesWordHint() =>
        Counters.Count(
            Feature,
            "use",
            "word_hint_powerup",
            WordSearchUIManager.HintCost.ToString(CultureInfo.InvariantCulture)
        );

    public static void TrackFtue(string what) => Counters.Count(Feature, what, "word_search_FTUE");

    public static void TrackButton(string button) => Counters.Count(Feature, "click", button, attribute: Puzzle);

    public static void TrackPuzzleCompleteDialog(string what) => Counters.Count(Feature, what, "puzzle_complete");

    public static void TrackWordSearchHintDisabled() => Counters.Count(Feature, "word_hint_disabled");
}
