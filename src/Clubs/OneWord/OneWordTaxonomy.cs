using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Clubs;

/// <summary>Counts what players do with the game of one word.</summary>
public static class OneWordTaxonomy
{
    public const string ClubHubButton = "club_hub_button";
    public const string Deeplink = "deeplink";
    public const string LeaderboardResults = "leaderboard_results";
    public const string ClubTrophySource = "clubs_trophy_source";

    private const string OneWord = "one_word";

    private static long? ClubId => ModelRoot.Instance?.Find<GuildsManager>()?.CurrentGuild?.GuildId.Value;

    public static void TrackStartOneWordGame(string source) =>
        Counters.Count(OneWord, source, "start_puzzle", genus: "click");

    public static void TrackClickTodaysLeaderboard() =>
        Counters.Count(OneWord, ClubHubButton, "view_leaderboard", genus: "click");

    public static void TrackGameTimerExpired() => Counters.Count(OneWord, "timer_expired");

    public static void TrackInfoButton(string action) => Counters.Count(OneWord, "info_button", clazz: action);

    public static void TrackFtue() => Counters.Count(OneWord, "ftue", genus: "view");

    public static void TrackLeaderboard() => Counters.Count(OneWord, "leaderboard", clazz: "view", value: ClubId);

    /// <param name="place">The player's own, from 0; -1 when he had no word.</param>
    public static void TrackYesterdaysResults(int place, IReadOnlyList<GuildsOneWordLeaderboardData> words)
    {
        if (words.Count > 0)
            Counters.Count(
                OneWord,
                ToStringInvariant(place),
                "results",
                ToStringInvariant(words[0].Id),
                ToStringInvariant(words.Count),
                value: ClubId
            );
    }

    public static void TrackResultsChatMessage(string action) =>
        Counters.Count(OneWord, "results_message", clazz: action, value: ClubId);

    public static void TrackErrorDialog(string error) => Counters.Count(OneWord, "error_message", error, clazz: "view");
}
