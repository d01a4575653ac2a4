/*
 * Translates the stat ids of the rows into numbers, texts and pictures. One table holds, for each
 * known id, how to read the number from the aggregated stats and which picture belongs to it.
 * ValueOf gives the number that is held against the thresholds, TextOf what the player reads, and
 * PictureOf the path of the picture. A new stat needs an entry here, or it counts as 0 and has no
 * picture.
 */
using Lexaloo.Services;

namespace Lexaloo.People;

/// <summary>What a report can tell, by the ids of its rows.</summary>
public static class YourMonthInWordsStats
{
    /// <summary>
    /// The two ids that stand for words have names because TextOf treats them apart, and MakeCards
    /// gives points to the best scoring word only.
    /// </summary>
    public const string BestScoringWord = "best_scoring_word";
    public const string LongestWord = "longest_word";

    /// <summary>
    /// An empty picture means that there is none. The word stats are measured here by score and by
    /// length, since thresholds need a number.
    /// </summary>
    private static readonly Dictionary<string, (Func<ProtoAggregatedStats, double> Value, string Picture)> All = new()
    {
        ["total_moves"] = (static one => one.TotalMoves, "image_total_moves_played"),
        ["total_score"] = (static one => one.TotalScore, "image_total_score"),
        ["total_solo_series_score"] = (static one => one.TotalSoloSeriesScore, ""),
        ["total_solo_series_moves"] = (static one => one.TotalSoloSeriesMoves, "image_total_sc_moves"),
        ["num_30_point_moves"] = (static one => one.Num30PointMoves, "composite_30_point_words"),
        ["num_50_point_moves"] = (static one => one.Num50PointMoves, "composite_50_point_words"),
        ["num_100_point_moves"] = (static one => one.Num100PointMoves, "composite_100_point_words"),
        ["total_new_games"] = (static one => one.TotalNewGames, "image_total_games"),
        ["total_daily_board_score"] = (static one => one.TotalDailyBoardScore, "image_total_dwp_score"),
        ["total_jqxz_words"] = (static one => one.TotalJqxzWords, "image_total_jqxz_words_played"),
        ["total_multiple_words_in_turn"] = (
            static one => one.TotalMultipleWordsInTurn,
            "image_total_multiple_words_one_turn"
        ),
        ["played_dw"] = (static one => one.PlayedDw, "image_total_dw_played"),
        ["played_tw"] = (static one => one.PlayedTw, "image_total_tw_played"),
        ["played_dl"] = (static one => one.PlayedDl, "image_total_dl_played"),
        ["played_tl"] = (static one => one.PlayedTl, "image_total_tl_played"),
        ["daily_tile_distance"] = (static one => one.DailyTileDistance, "image_total_tiles_played"),
        ["average_move_score"] = (static one => one.AverageMoveScore, "image_avg_move_score"),
        ["average_game_score"] = (static one => one.AverageGameScore, "image_avg_game_score"),
        [BestScoringWord] = (static one => one.BestScoringWord?.Score ?? 0, ""),
        [LongestWord] = (static one => one.LongestWord.Length, ""),
    };

    /// <summary>By which its thresholds go. What nobody knows is worth nothing.</summary>
    public static double ValueOf(string stat, ProtoAggregatedStats stats) =>
        All.TryGetValue(stat, out var found) ? found.Value(stats) : 0;

    /// <summary>
    /// For the two word stats the text is the word itself, not the number from ValueOf. Any other
    /// value is written by whether it has a fraction: 12.34 gets one digit, while 12.0 goes through
    /// FormatLong as 12. An unknown id is worth 0 and is written as such.
    /// </summary>
    public static string TextOf(string stat, ProtoAggregatedStats stats) =>
        stat switch
        {
            BestScoringWord => stats.BestScoringWord?.WordsInMove.FirstOrDefault() ?? "",
            LongestWord => stats.LongestWord,
            // Averages have one digit behind the point.
            _ when ValueOf(stat, stats) is var value && value % 1 != 0 => value.ToString(
                "N1",
                StringFormatUtility.Culture
            ),
            _ => StringFormatUtility.FormatLong((long)ValueOf(stat, stats)),
        };

    /// <summary>
    /// For "total_moves" this is "pictures/report/image_total_moves_played"; an unknown id or an
    /// empty picture gives null, so that no path without a name is asked for.
    /// </summary>
    public static string? PictureOf(string stat) =>
        All.TryGetValue(stat, out var found) && found.Picture.Length > 0 ? $"pictures/report/{found.Picture}" : null;
}
