/*
 * Keeps reminders of today's and tomorrow's puzzle on schedule, and puts a message about streaks
 * into the inbox. Remind runs on game updates and on requests to reschedule; it compares the state
 * with the one it last planned for and, if they differ, cancels or schedules through the reminder
 * manager. The class is registered there as the provider, so the text of a reminder and what a tap
 * does come from GetLocalNotificationConfig. TellOfStreaks runs apart from this, driven by the
 * inbox and the puzzle having been fetched.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.Clubs;

/// <summary>Reminds of each day's puzzle, and tells members once that days in a row bring gifts.</summary>
public sealed class GuildsDailyPuzzleNews
    : InjectableBase,
        ILocalNotificationProvider,
        IEventSubscriber<RescheduleLocalNotificationsEvent>
{
    /// <summary>
    /// Scheduling, cancelling and the config all go by this type, so a reminder under another one
    /// would get no text here and would outlive the cancelling.
    /// </summary>
    private const string Refreshed = "puzzle_refreshed";
    private const int SecondsAfterLateStart = 30;
    private const long DaysOfMessage = 14;
    private const string StreakMessageId = "club_puzzle_streak_rewards";
    private const string Link = "?lx_action=navigate&lx_screen=guilds_daily_puzzle";

    private readonly GuildsDailyPuzzleManager _puzzle;
    private readonly GuildsManager _guilds;
    private readonly LocalNotificationManager _reminders;
    private readonly DeepLinkManager _links;
    private readonly InboxManager _inbox;
    private readonly NavigationManager _navigation;
    private readonly RemoteStorageFacade<RemoteStorageModel.UIGuildsDailyPuzzle> _remote;
    /// <summary>
    /// What the standing schedule was worked out from; null makes the next Remind plan afresh.
    /// </summary>
    private (long EndsAt, GuildsDailyPuzzleGameState State, bool IsOpen, bool IsMember, bool IsWanted)? _remindedOf;

    public GuildsDailyPuzzleNews(
        GuildsDailyPuzzleManager puzzle,
        GuildsManager guilds,
        LocalNotificationManager reminders,
        DeepLinkManager links,
        InboxManager inbox,
        NavigationManager navigation,
        RemoteStorageManager remoteStorage
    )
    {
        (_puzzle, _guilds, _reminders) = (puzzle, guilds, reminders);
        (_links, _inbox, _navigation) = (links, inbox, navigation);
        _remote = remoteStorage.Facade<RemoteStorageModel.UIGuildsDailyPuzzle>();
        Own(new DataFlowAction(TellOfStreaks, invokeNow: false, inbox.MessagesUpdated, puzzle.PuzzleFetched));
        reminders.RegisterProvider(LocalNotificationFeature.ClubDailyPuzzle, this);
        Init(puzzle, guilds, reminders, links, inbox, navigation, remoteStorage);
    }

    public LocalNotificationConfig? GetLocalNotificationConfig(LocalNotificationIdentifier identifier) =>
        identifier.Type == Refreshed
            ? new()
            {
                Info = new(
                    LocMain.Text(_guilds.IsInGuild ? "puzzle_reminder_title" : "puzzle_title"),
                    LocMain.Text("puzzle_reminder")
                ),
                Action = _ =>
                {
                    GuildsDailyPuzzleTaxonomy.TrackPuzzleInlineClick(_puzzle.CurrentGame.Streak);
                    _links
                        .HandleParameters(
                            new DeepLinkParameters
                            {
                                LxAction = DeepLinkAction.Navigate,
                                LxScreenEnum = DeepLinkScreen.GuildsDailyPuzzle,
                            }
                        )
                        .DoNotAwait(Log<GuildsDailyPuzzleNews>.Instance);
                },
                // Elsewhere it would interrupt, and the club's card says it.
                DisableInlineNotif = !_navigation.IsAtGames || !_puzzle.IsInHisLanguage,
                OnShowInline = () => GuildsDailyPuzzleTaxonomy.TrackPuzzleInlineView(_puzzle.CurrentGame.Streak),
            }
            : null;

    public void OnEvent(RescheduleLocalNotificationsEvent eventData)
    {
        // Without this, an unchanged state would make Remind return early and nothing would be
        // scheduled again.
        _remindedOf = null;
        Remind();
    }

    protected override void InitializeInternal()
    {
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(Remind);
        Events.Add<RescheduleLocalNotificationsEvent>(this);
    }

    protected override void DeInitializeInternal() => _remindedOf = null;

    /// <summary>Of today's as long as it waits, and of tomorrow's, some hours after each begins.</summary>
    private void Remind()
    {
        if (!_puzzle.PuzzleFetched.Value)
            return;
        var game = _puzzle.CurrentGame;
        // Members are reminded only from the threshold streak on, players without a club at any
        // streak.
        var isWanted = _puzzle.IsOffered && (!_guilds.IsInGuild || game.Streak >= _puzzle.NotifStreakThreshold);
        // Whoever has opened it knows of it.
        var isOpen = game.Board is not null;
        var now = (game.EndsAt, game.State, isOpen, _guilds.IsInGuild, isWanted);
        // Game updates that change none of these five values, such as a further guess, leave the
        // schedule alone.
        if (now == _remindedOf)
            return;
        _remindedOf = now;
        var waits = isWanted && !isOpen && game.State == GuildsDailyPuzzleGameState.NotStarted;
        // This takes away tomorrow's reminder too, as both share the type; it is set again below
        // if still wanted.
        if (!waits)
            _reminders.CancelLocalNotificationsByType(LocalNotificationFeature.ClubDailyPuzzle, Refreshed);
        if (!isWanted)
            return;
        // Who has no club may have to wait longer, perhaps until today's is over.
        var free = TimeUtils.ServerUnix() + _puzzle.NonMemberCooldownRemainingSeconds;
        // Say the puzzle ends at midnight and the hours are 9: next is 9:00 tomorrow, and a day
        // less gives 9:00 today. A cooldown that ends at 11:00 today moves only today's reminder,
        // to 11:00.
        var next = game.EndsAt + _puzzle.NotifRefreshTimeHours * TimeUtils.HourInSeconds;
        if (waits && free < game.EndsAt)
        {
            var today = Math.Max(next - TimeUtils.DayInSeconds, free);
            // Without a cooldown and past that hour, the maximum is the present moment, so this
            // fails and the late reminder comes into question.
            if (today > TimeUtils.ServerUnix())
                Schedule("today", today);
            else if (_puzzle.TakeLateReminder())
                Schedule("today", TimeUtils.ServerUnix() + SecondsAfterLateStart);
        }
        // Planned even when today's puzzle is already opened or finished. A cooldown of several
        // days pushes it beyond tomorrow, whatever the id says.
        Schedule("tomorrow", Math.Max(next, free));
    }

    /// <summary>
    /// The id keeps the two reminders apart, as they share feature and type.
    /// </summary>
    private void Schedule(string id, long time) =>
        _reminders.ScheduleLocalNotification(new(new(LocalNotificationFeature.ClubDailyPuzzle, Refreshed, id), time));

    private void TellOfStreaks()
    {
        if (
            !_inbox.MessagesUpdated.Value
            || !_puzzle.PuzzleFetched.Value
            || !_guilds.IsInGuild
            || !_remote.WhenFirstFetchComplete.IsCompleted
            || _remote.Model.HasReceivedStreakRewardsInboxMessage.Value
        )
            return;
        // Set before the push, which isn't awaited, so that another run in the meantime stops at
        // the check above.
        _remote.Model.HasReceivedStreakRewardsInboxMessage.Value = true;
        _inbox
            .PushToInbox(
                new()
                {
                    Id = StreakMessageId,
                    MsgType = new(InboxMessageType.Deeplink),
                    Title = LocFormatData.Of("puzzle_inbox_title"),
                    Message = LocFormatData.Of("puzzle_inbox_body"),
                    CtaText = LocFormatData.Of("inbox_cta_view"),
                    CtaDeeplink = Link,
                    ImageAddress = "pictures/inbox/streaks",
                    StartTimestamp = TimeUtils.ServerUnixMS(),
                    EndTimestamp = TimeUtils.ServerUnixMS() + DaysOfMessage * TimeUtils.DayInMillis,
                }
            )
            .DoNotAwait(Log<GuildsDailyPuzzleNews>.Instance);
    }
}
