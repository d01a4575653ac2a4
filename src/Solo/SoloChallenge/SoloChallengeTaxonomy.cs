/*
 * Turns what happens around the solo challenge into calls of Counters.Count, where the order of
 * the strings decides how a hit is filed. The class keeps no state, and callers hand in the event
 * and level already made up as text. Private helpers hold the arguments that the ladder, the
 * introductions and the connectivity status share, while hits of another shape call the counter
 * directly. The strings are part of what is counted, so a changed spelling files the same act
 * under another name.
 */
namespace Lexaloo.Solo;

/// <summary>What is counted of the solo challenge.</summary>
/// <remarks>"Event and level" is what <see cref="SoloChallengeManager.GetEventAndLevelString"/> gives.</remarks>
public static partial class SoloChallengeTaxonomy
{
    /// <summary>
    /// First argument of the hits about flows; others put Feature there, which otherwise stands
    /// further back to tell whose flow it is.
    /// </summary>
    private const string Flows = "flows";
    private const string Feature = "fast_solo_series";

    /// <summary>
    /// Null when there is no model root or no current user, since the first missing link ends the
    /// whole chain. Hits that carry it are still sent then, only without a locale.
    /// </summary>
    private static string? Locale => ModelRoot.Instance?.UserManager.CurrentUser?.DefaultLocale().ToString();

    /// <summary>
    /// Goes out as flows, ladder, viewed, fast_solo_series, challenge_started and then the event,
    /// so "started" is a detail of a view.
    /// </summary>
    public static void TrackChallengeStarted(string eventAndLevel) => TrackLadder("challenge_started", eventAndLevel);

    public static void TrackChallengeExpired(string eventAndLevel) => TrackLadder("challenge_expired", eventAndLevel);

    /// <summary>
    /// ShowLadderCompletion calls this just before it opens the completion dialog, so the hit marks
    /// the moment the player is told and not the winning turn.
    /// </summary>
    public static void TrackChallengeCompleted(string eventAndLevel) =>
        TrackLadder("challenge_completed", eventAndLevel);

    /// <summary>
    /// Bypasses TrackLadder because that would file it as "viewed"; here "tier_completed" takes
    /// that place.
    /// </summary>
    public static void TrackTierCompletion(string eventAndLevel) =>
        Counters.Count(Flows, "ladder", "tier_completed", Feature, genus: eventAndLevel);

    public static void TrackFTUELadderViewed() => TrackFtue("fast_solo_series_3", "ladder_play", "viewed");

    public static void TrackFTUELadderClicked() => TrackFtue("fast_solo_series_3", "ladder_play", "clicked");

    /// <summary>
    /// Numbers travel as text: sequence 12 and bot 3 give the family "12" and the genus "3".
    /// </summary>
    public static void TrackNewTileBagDialogView(int sequenceId, int botIndex) =>
        Counters.Count(
            "sochal_improve_ms1",
            "view",
            "tile_bag_new_dialog",
            family: $"{sequenceId}",
            genus: $"{botIndex}"
        );

    /// <summary>
    /// A mere view names no element, so its action is null and "view" stands where a click names
    /// the button, as "got_it" does in the method below.
    /// </summary>
    public static void TrackFTUEDialogView() => TrackFtue("fast_solo_series_1", "view", null);

    public static void TrackFTUEDialogClick() => TrackFtue("fast_solo_series_1", "got_it", "clicked");

    public static void TrackGameListFTUEView() => TrackFtue("fast_solo_series_2", "view", null);

    /// <summary>
    /// Shares the page "fast_solo_series_2" with the view of the game list, so that the two can be
    /// set against each other.
    /// </summary>
    public static void TrackCarouselFTUEClick() => TrackFtue("fast_solo_series_2", "feature_carousel", "clicked");

    /// <summary>What the tickets are that a game costs.</summary>
    public static void TrackMiniLaddersFTUEOverlay() =>
        Counters.Count(Flows, "mini_ladder_ftue", "fast_solo_series_1", "view");

    /// <param name="cellState">"first_match", "rematch" or "continue"; empty for all but the next opponent.</param>
    public static void TrackCellViewed(string cellState, string eventAndLevel) =>
        Counters.Count(Flows, "ladder", "viewed", Feature, cellState, eventAndLevel, value: 0, attribute: "0");

    /// <summary>The player goes on with his game.</summary>
    public static void TrackCellClicked(string eventAndLevel) =>
        Counters.Count(Flows, "ladder", "clicked", Feature, "continue", eventAndLevel);

    /// <summary>
    /// Feature leads here instead of Flows. A tap on locked ladder 2 gives fast_solo_series,
    /// clicked, "2", "locked", then the event and the locale.
    /// </summary>
    public static void TrackLadderTabClicked(int ladderIndex, bool isUnlocked, string eventAndLevel) =>
        Counters.Count(Feature, "clicked", $"{ladderIndex}", isUnlocked ? "unlocked" : "locked", eventAndLevel, Locale);

    public static void TrackMysteryBoxRewardDisplayed(string package, string eventAndLevel) =>
        Counters.Count(Feature, "display", clazz: "mystery_box", family: package, genus: eventAndLevel);

    /// <summary>
    /// The state is sent as the name of its enum member, so renaming a member changes what is
    /// counted.
    /// </summary>
    public static void TrackStreaksLadderIconClicked(SoloChallengeStreakState state, int wins) =>
        Counters.Count(Feature, "streaks_icon", "click", $"{state}", genus: "ladder", value: wins);

    /// <summary>
    /// A streak level of 0 counts as the default dialog, 1 or more as the activated one. The value
    /// is null when the sequence has no StreakRevamp.
    /// </summary>
    public static void TrackStreakInfoDialogViewed(SoloChallengeSequence sequence, bool isOnBoard) =>
        Counters.Count(
            "sc_streaks_revamp",
            "view",
            sequence.SequenceChallengeModel.StreakRevampCurrentStreakLevel > 0
                ? "streak_activated_dialog"
                : "streak_default_dialog",
            isOnBoard ? "end_game_screen" : "main_ladder",
            $"{SoloChallengeManager.GetCurrentStreakForSequence(sequence)}",
            $"{sequence.Id}",
            value: sequence.SequenceChallengeModel.StreakRevamp?.MinMatchesWon,
            attribute: $"{sequence.LatestPlayableGoalIndex}"
        );

    /// <param name="action">"viewed", "clicked" or "close".</param>
    public static void TrackMasteryRewardsMiniDialog(string action, SoloChallengeSequence sequence) =>
        Counters.Count(Feature, "mastery", "interval_rewards_info_dialog", action, genus: $"{sequence.Id}");

    /// <summary>
    /// The event goes into the family here, because the genus holds the locale; that comes from
    /// LocUtils and not from the user's Locale above.
    /// </summary>
    public static void TrackMasteryIntroFTUEDisplayed(string eventAndLevel) =>
        Counters.Count(
            Feature,
            "display",
            "ftue_star_overlap",
            family: eventAndLevel,
            genus: $"{LocUtils.GetCurrentLocaleCode()}"
        );

    /// <summary>
    /// Sent by ShowMasteryTooltip after it has dispatched the tooltip's event, thus after the delay
    /// there.
    /// </summary>
    public static void TrackMasteryTooltipDisplayed(string eventAndLevel) =>
        Counters.Count(Feature, "display", "rematch_mastery", family: eventAndLevel, genus: Locale);

    /// <param name="interval">Which prize for stars it was, from 1.</param>
    /// <param name="action">"viewed" or "clicked".</param>
    public static void TrackMasteryIntervalDialog(string action, int interval, string eventAndLevel) =>
        Counters.Count(
            Flows,
            "ladder",
            action,
            Feature,
            interval switch
            {
                1 => "first_interval_completed",
                2 => "second_interval_completed",
                3 => "third_interval_completed",
                _ => "unknown",
            },
            eventAndLevel
        );

    /// <param name="action">"view" or "click".</param>
    public static void TrackBadgeGrant(string action, int badgeId, string eventAndLevel) =>
        Counters.Count("badge", action, "granted", Feature, $"{badgeId}", eventAndLevel);

    /// <param name="action">"view" or "play_game".</param>
    public static void TrackFlashSoloChallengeUpsell(string action, SoloChallengeSequence sequence) =>
        Counters.Count(
            Flows,
            "flash_solo_challenge",
            "solo_intro_iad",
            action,
            $"{sequence.LatestUnlockedLadder?.ChallengeModel.Id}-{sequence.LatestUnlockedLadder?.LatestPlayableGoalIndex}"
        );

    /// <summary>
    /// AutoStartGame calls this only once the game exists, as the id is needed for the attribute.
    /// </summary>
    public static void TrackAutostartGameCreate(long gameId, string eventAndLevel) =>
        Counters.Count(Flows, "game_creation", Feature, "autostart", genus: eventAndLevel, attribute: $"{gameId}");

    public static void TrackInlineNotifViewed(string notice) =>
        Counters.Count("notification", null, "viewed", "solo_challenge", notice, "inline");

    public static void TrackConnectivityOnLadder(bool isOnline, string eventAndLevel) =>
        TrackConnectivity("ladder", isOnline, eventAndLevel);

    public static void TrackUnlockedLadder(int ladderIndex, string challengeAndGoal) =>
        Counters.Count(Feature, "unlock", $"{ladderIndex}", family: challengeAndGoal, genus: Locale);

    public static void TrackFTUEOverCapTooltipViewed(int tickets) =>
        Counters.Count(Flows, "over_ticket_cap_ftue", "fast_solo_series_1", "view", genus: $"{tickets}");

    /// <summary>
    /// The place is the second argument, where ladder hits have "ladder", so one shape serves
    /// several screens.
    /// </summary>
    private static void TrackConnectivity(string place, bool isOnline, string eventAndLevel) =>
        Counters.Count(Flows, place, "status", Feature, isOnline ? "online" : "offline", eventAndLevel);

    /// <summary>
    /// Fixes "viewed" for all its callers; what really happened stands only in the fifth argument.
    /// </summary>
    private static void TrackLadder(string what, string eventAndLevel) =>
        Counters.Count(Flows, "ladder", "viewed", Feature, what, eventAndLevel);

    /// <summary>
    /// Feature comes last here, behind the action, unlike in the ladder hits. A null action still
    /// keeps its place, so Feature doesn't move up.
    /// </summary>
    private static void TrackFtue(string page, string what, string? action) =>
        Counters.Count(Flows, "ftue", page, what, action, Feature);
}
