using System.Globalization;

namespace Lexaloo.Goals;

/// <summary>What is counted of the daily challenge.</summary>
public static class DailyChallengeTaxonomy
{
    private const string Feature = "daily_challenge";

    public static void TrackFeatureClick(DailyChallengeManager challenge, DailyChallengeSurfacingContext context) =>
        Counters.Count(
            "flows",
            Feature,
            "clicked",
            $"{context}".ToLowerInvariant(),
            $"{challenge.TargetPoints}",
            challenge.NextGame?.BoardId,
            attribute: $"{challenge.Points}",
            value: challenge.BoardIndex
        );

    public static void TrackMovePlayed(DailyChallengeManager challenge, string boardId) =>
        Counters.Count(
            "flows",
            Feature,
            "clicked",
            "play_move",
            boardId,
            $"{challenge.TargetPoints}",
            attribute: $"{challenge.Points}"
        );

    public static void TrackOutOfContentDialog(string what, string where) =>
        Counters.Count("flows", Feature, what, where);

    public static void TrackLocalNotifScheduled(bool inProgress, long time) =>
        Counters.Count(
            "notification",
            Feature,
            "in_app_push_notifs",
            StateOf(inProgress),
            "scheduled",
            DateTimeOffset
                .FromUnixTimeSeconds(time)
                .ToLocalTime()
                .ToString("ddd MMM dd yyyy hh:mm:ss 'GMT'zzzz", CultureInfo.InvariantCulture),
            attribute: $"{ModelRoot.Instance?.GamesManager.ActiveGames.Count()}"
        );

    public static void TrackLocalNotifTapped(bool inProgress) =>
        Counters.Count("notification", Feature, "in_app_push_notifs", StateOf(inProgress), "clicked");

    private static string StateOf(bool inProgress) => inProgress ? "in_progress" : "not_started";
}
