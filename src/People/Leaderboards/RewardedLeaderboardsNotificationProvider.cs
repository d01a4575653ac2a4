/*
 * Plans a local notification for the end of the current leaderboard week and supplies its content
 * on request. New leaderboard data or a reschedule event leads to Schedule, which cancels the
 * reminder, plans it through ScheduleAfter, or leaves everything as it is.
 * GetLocalNotificationConfig works apart from that, from the state of the boards at the time of
 * the call, and gives null once there is nothing left to tell. Both sides rely on the same type
 * string, EndOfWeek.
 */
using Brisko.Core.Util;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Time;

namespace Lexaloo.People;

/// <summary>Tells players that the week is over, though never at night.</summary>
public sealed class RewardedLeaderboardsNotificationProvider : InjectableBase, ILocalNotificationProvider
{
    private const string EndOfWeek = "eow";

    private readonly LeaderboardsManager _boards;
    private readonly LeaderboardsUIManager _screens;
    private readonly LocalNotificationManager _reminders;
    private readonly DeepLinkManager _links;
    private readonly ConfigManager _config;

    public RewardedLeaderboardsNotificationProvider(
        LeaderboardsManager boards,
        LeaderboardsUIManager screens,
        LocalNotificationManager reminders,
        DeepLinkManager links,
        ConfigManager config
    )
    {
        (_boards, _screens, _reminders, _links, _config) = (boards, screens, reminders, links, config);
        reminders.RegisterProvider(LocalNotificationFeature.RewardedLeaderboard, this);
        Init(boards, screens, reminders, links, config);
    }

    /// <summary>The player has been at the standings before the reminder's hour.</summary>
    private bool HasSeenResults => _boards.CurrentLeaderboard is null && !_screens.HasUnseenResults;

    /// <summary>
    /// Null for another type, or once the player has seen the results. The texts are chosen during
    /// this call, while the two callbacks read the board's tier only when they run, with "" where
    /// there is no board or tier.
    /// </summary>
    public LocalNotificationConfig? GetLocalNotificationConfig(LocalNotificationIdentifier identifier) =>
        identifier.Type == EndOfWeek && !HasSeenResults
            ? new()
            {
                Info = new(
                    LocMain.Text("rewarded_leaderboards_eow_notification_title"),
                    LocMain.Text(
                        _boards.ShouldShowRewards
                            ? "rewarded_leaderboards_eow_rewards_notification_message"
                            : "rewarded_leaderboards_eow_notification_message"
                    )
                ),
                CtaText = LocMain.Text("rewarded_leaderboards_eow_notification_cta_button"),
                SmallIcon = "pictures/medals/icon_medal_gold",
                OnShowInline = () =>
                {
                    RewardedLeaderboardsTaxonomy.TrackEOWInlineNotificationViewed();
                    RewardedLeaderboardsTaxonomy.TrackEOWNotifView(_boards.CurrentLeaderboard?.Tier ?? "");
                },
                Action = _ =>
                {
                    RewardedLeaderboardsTaxonomy.TrackEOWNotifClick(_boards.PreviousLeaderboard?.Tier ?? "");
                    _links
                        .HandleParameters(
                            new()
                            {
                                LxAction = DeepLinkAction.Navigate,
                                LxScreen = DeepLinkScreen.Leaderboard.GetEnumStringValue(),
                                LxWaitForOptimizations = true,
                                LxUserAuthenticationNotRequired = true,
                            }
                        )
                        .DoNotAwait(Log<RewardedLeaderboardsNotificationProvider>.Instance);
                },
            }
            : null;

    protected override void InitializeInternal()
    {
        Events.Add<LeaderboardDataUpdatedEvent>(Schedule);
        Events.Add<RescheduleLocalNotificationsEvent>(Schedule);
    }

    private void Schedule()
    {
        // Opting out has to take back a reminder that was planned earlier, as the branch below
        // only ever adds one.
        if (!_boards.IsEnabledAndOptedIn)
            _reminders.CancelLocalNotificationsByType(LocalNotificationFeature.RewardedLeaderboard, EndOfWeek);
        // A new week has no board before the first points, and the last one may still have to be told.
        else if (_boards.CurrentLeaderboard is { } board && board.EndTime > TimeUtils.ServerUnix())
            ScheduleAfter(board.EndTime);
    }

    private void ScheduleAfter(long endOfWeek)
    {
        // The hour used below must be the one on the player's clock, so the Unix seconds become
        // local time first.
        var end = TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(endOfWeek), TimeUtil.Clock.LocalTimeZone);
        // Moves an early end forward by whole hours and keeps its minutes. With the hour set to 9,
        // an end at 02:30 gains 7 hours and becomes 09:30; one at 17:00 gives -8, which Max turns
        // into 0, so it stays.
        end = end.AddHours(Math.Max(0, _config.CurrentConfiguration.LeaderboardRollOverNotifHour - end.Hour));
        _reminders.ScheduleLocalNotification(
            new(new(LocalNotificationFeature.RewardedLeaderboard, EndOfWeek), end.ToUnixTimeSeconds())
        );
    }
}
