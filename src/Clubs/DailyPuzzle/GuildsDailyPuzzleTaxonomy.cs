using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Clubs;

/// <summary>Counts what players do with the puzzle of the day.</summary>
public static class GuildsDailyPuzzleTaxonomy
{
    private const string DailyPuzzle = "daily_puzzle";
    private const string View = "view";
    private const string Click = "click";
    private const string Powerup = "daily_puzzle_powerup";

    private static long ClubId => ModelRoot.Instance?.Find<GuildsManager>()?.CurrentGuild?.GuildId.Value ?? 0;

    private static GuildsDailyPuzzleManager? Puzzle => ModelRoot.Instance?.Find<GuildsDailyPuzzleManager>();

    private static string GameListFamily =>
        ModelRoot.Instance?.Find<GuildsManager>()?.IsInGuild != true ? "locked"
        : Puzzle?.IsEndingSoon == true ? "ending_soon"
        : "unlocked";

    private static string EogClass => Puzzle?.CurrentGame.State == GuildsDailyPuzzleGameState.Win ? "win" : "lose";

    public static void TrackIntroDialogView() => Count(View, DailyPuzzle, "launch_dialog");

    public static void TrackIntroDialogClick() => Count(Click, DailyPuzzle, "launch_dialog");

    public static void TrackIntroDialogClose() => Count("close", DailyPuzzle, "launch_dialog");

    public static void TrackGameListView() => Count(View, DailyPuzzle, "game_list", GameListFamily);

    public static void TrackGameListClick() => Count(Click, DailyPuzzle, "game_list", GameListFamily);

    /// <param name="cardIndex">From 1.</param>
    /// <param name="state">"locked", "ending_soon", "unlocked" or "nonclub_available".</param>
    /// <param name="sectionIndex">The place of the cards' section in the games list, from 1.</param>
    /// <param name="source">From where the player comes.</param>
    public static void TrackGameModeCardClick(int cardIndex, string state, int sectionIndex, NavigationRoute? source) =>
        Counters.Count(
            source == NavigationRoute.Events ? "5th_tab" : "flows",
            "club_daily_puzzle",
            ToStringInvariant(cardIndex),
            "clicked",
            state,
            value: ClubId,
            attribute: ToStringInvariant(sectionIndex)
        );

    public static void TrackHubFabClick() =>
        Count(Click, DailyPuzzle, "club_hub_button", Puzzle?.CurrentGame.IsComplete == true ? "complete" : "active");

    public static void TrackFTUEView() => Count(View, "daily_puzzle_FTUE");

    /// <param name="ftueClass">"continue" or "dismiss".</param>
    public static void TrackFTUEClick(string ftueClass) => Count(Click, "daily_puzzle_FTUE", ftueClass);

    public static void TrackTooltipFTUEView() => Count(View, DailyPuzzle, "puzzle_info");

    public static void TrackTooltipFTUEClick() => Count(Click, DailyPuzzle, "puzzle_info");

    public static void TrackForesightFTUEView() => Count("daily_puzzle_FTUE", Powerup, View);

    public static void TrackForesightFTUEDismissed() => Count("daily_puzzle_FTUE", Powerup, "dismiss");

    public static void TrackForesightNotAvailable() => Count("daily_puzzle_FTUE", Powerup, "not_available");

    public static void TrackEOGView() => Count(View, "eog", EogClass);

    /// <param name="action">"share", "return_to_game_list" or "close".</param>
    public static void TrackEOGClick(string action) => Count(Click, "eog", EogClass, action);

    public static void TrackPlayerStreak(int streak, int weeklyStreak) =>
        Count("club_daily_puzzle", "eog", "win", ToStringInvariant(streak), ToStringInvariant(weeklyStreak));

    public static void TrackDesperateBuyDialogViewed() => Count(View, "daily_puzzle_db");

    /// <param name="whichCta">"buy" or "dismiss".</param>
    public static void TrackDesperateBuyDialogClick(string whichCta) => Count(Click, "daily_puzzle_db", whichCta);

    public static void TrackDesperateBuyExtraRowViewed() => Count(View, DailyPuzzle, "extra_row");

    /// <param name="streakType">"weekly" or "all_time".</param>
    public static void TrackStreakRewardsView(string streakType, int streak) =>
        Count(View, "daily_puzzle_reward", streakType, ToStringInvariant(streak));

    /// <param name="streakProgressType">"streak_win" or "streak_reset".</param>
    public static void TrackStreakOverlayTapToSkip(string streakProgressType) =>
        Count("tap_to_skip", DailyPuzzle, streakProgressType);

    public static void TrackStreakRewardAnnouncementClick() => Counters.Count("clubs", Click, "reward_announcement");

    public static void TrackStreakRewardAnnouncementDismiss() =>
        Counters.Count("clubs", "dismiss", "reward_announcement");

    public static void TrackWeeklyStreakButtonClick() => Count(Click, "weekly_streak", "club_hub_button");

    public static void TrackPuzzleInlineView(int streak) =>
        Counters.Count("clubs", View, "inline_puzzle_notif", ToStringInvariant(streak));

    public static void TrackPuzzleInlineClick(int streak) =>
        Counters.Count("clubs", Click, "inline_puzzle_notif", ToStringInvariant(streak));

    private static void Count(
        string kingdom,
        string phylum,
        string? clazz = null,
        string? family = null,
        string? genus = null
    ) => Counters.Count("clubs", kingdom, phylum, clazz, family, genus, ClubId);
}
