/*
 * Reports what the player does with the daily challenge through Counters.Count, with the feature's
 * name in every call. The methods take the current numbers from the manager they are given and set
 * nothing in it, so a caller has to count before it changes what is to be counted. Most arguments
 * are told apart by position alone, and moving one changes what is reported.
 */
using System.Globalization;

namespace Lexaloo.Goals;

/// <summary>What is counted of the daily challenge.</summary>
public static class DailyChallengeTaxonomy
{
    private const string Feature = "daily_challenge";

    /// <summary>
    /// Without a ModelRoot the null becomes an empty text, so counting goes on. Four active games
    /// give "4".
    /// </summary>
    private static string ActiveGames => $"{ModelRoot.Instance?.GamesManager.ActiveGames.Count()}";

    public static void TrackFeatureClick(DailyChallengeManager challenge, DailyChallengeSurfacingContext context)
    {
        // One click is counted twice: here with goal, points and board of the challenge, and below
        // for the session with the number of active games. Without a next board null is passed on.
        Counters.Count(
            "flows",
            Feature,
            "clicked",
            TextOf(context),
            $"{challenge.TargetPoints}",
            challenge.NextGame?.BoardId,
            attribute: $"{challenge.Points}",
            value: challenge.BoardIndex
        );
        Counters.Count(
            "session_stats",
            Feature,
            "clicked",
            TextOf(context),
            ActiveGames,
            challenge.NextGame?.BoardId,
            attribute: "0"
        );
    }

    /// <param name="card">Its place, from 1.</param>
    /// <param name="section">The place of the cards in the games list, from 1.</param>
    /// <param name="source">From where the player comes.</param>
    public static void TrackGameModeCardClicked(
        DailyChallengeManager challenge,
        int card,
        int section,
        NavigationRoute? source
    ) =>
        Counters.Count(
            source == NavigationRoute.Events ? "5th_tab" : "flows",
            Feature,
            $"{card}",
            "clicked",
            $"{challenge.TargetPoints}_{challenge.Points}",
            $"{challenge.CurrentChallenge?.Id}",
            challenge.BoardIndex,
            $"{section}"
        );

    public static void TrackQueueSize(DailyChallengeManager challenge, DailyChallengeSurfacingContext context) =>
        Counters.Count("debug", Feature, "queue_size", $"{challenge.DailyChallengeGames.Count}", TextOf(context));

    /// <param name="what">Whether it came or went.</param>
    public static void TrackRewardView(string what) => Counters.Count("flows", Feature, what, "reward_dialog");

    /// <param name="what">"view" or "click".</param>
    public static void TrackWatchToEarnInteraction(string what) => Counters.Count("flows", Feature, what, "w2e_dialog");

    public static void TrackBackButtonClicked(DailyChallengeManager challenge) =>
        Counters.Count("flows", Feature, "clicked", "back", challenge.NextGame?.BoardId);

    /// <summary>
    /// The caller names the board, since NextGame need not be the one on which the word was laid.
    /// </summary>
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

    /// <summary>
    /// The time comes in Unix seconds and is written in the device's time zone, so two hours ahead
    /// of UTC it ends in "GMT+02:00". The invariant culture keeps the names of days and months
    /// English in whatever language the player has.
    /// </summary>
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
            attribute: ActiveGames
        );

    public static void TrackLocalNotifTapped(bool inProgress) =>
        Counters.Count("notification", Feature, "in_app_push_notifs", StateOf(inProgress), "clicked");

    /// <summary>
    /// The text comes from the name of the enum member, as Gameslist gives "gameslist". Renaming a
    /// member therefore changes what is reported.
    /// </summary>
    private static string TextOf(DailyChallengeSurfacingContext context) => $"{context}".ToLowerInvariant();

    /// <summary>
    /// Planned and tapped reminders share these words, so that the two counts can be matched.
    /// </summary>
    private static string StateOf(bool inProgress) => inProgress ? "in_progress" : "not_started";
}
