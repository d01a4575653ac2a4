using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.Clubs;

/// <summary>Tells players how a week has ended for their club, introduces the leagues, and reminds of a week's end.</summary>
public sealed class GuildsLeaderboardUIManager
    : InjectableBaseWithModel<GuildsLeaderboardUIManagerModel>,
        ILocalNotificationProvider,
        IEventSubscriber<RescheduleLocalNotificationsEvent>
{
    private const string Introduction = "ftue_config_clubs_leaderboards";
    private const string EndingSoon = "ending_soon";
    private const string RewardScreen = "guilds_leaderboard_reward";
    private const int WeeksAhead = 4;

    /// <summary>In the evening of the day before the last.</summary>
    private const int ReminderHour = 19;

    /// <summary>The status that says that another client of the player has taken the prize.</summary>
    private const int Settled = 412;

    private static readonly string[] IntroductionPages = ["earn_trophies", "get_promoted", "get_great_rewards"];

    private readonly GuildsManager _guilds;
    private readonly GuildsLeaderboardManager _boards;
    private readonly LocalNotificationManager _reminders;
    private readonly DeepLinkManager _links;
    private readonly UserManager _users;
    private readonly DialogManager _dialogs;
    private readonly FTUEUIManager _introductions;
    private readonly RewardsUIManager _shows;
    private readonly RemoteStorageFacade<RemoteStorageModel.UIGuildsLeaderboard> _remote;
    private readonly Observable<bool> _isShowingEndOfWeek = new(false);
    private string? _lookedAt;

    public GuildsLeaderboardUIManager(
        GuildsManager guilds,
        GuildsLeaderboardManager boards,
        LocalNotificationManager reminders,
        DeepLinkManager links,
        UserManager users,
        DialogManager dialogs,
        FTUEUIManager introductions,
        RewardsUIManager shows,
        RemoteStorageManager remoteStorage
    )
    {
        (_guilds, _boards, _reminders, _links, _users) = (guilds, boards, reminders, links, users);
        (_dialogs, _introductions, _shows) = (dialogs, introductions, shows);
        _remote = remoteStorage.Facade<RemoteStorageModel.UIGuildsLeaderboard>();
        Own(new DataFlowAction(Remind, invokeNow: false, boards.CurrentGuildLeaderboardObservable));
        reminders.RegisterProvider(LocalNotificationFeature.GuildsLeaderboard, this);
        Init(guilds, boards, reminders, links, users, dialogs, introductions, shows, remoteStorage);
    }

    /// <summary>Whether a week has ended in which the player was in the club, and he doesn't know how.</summary>
    public bool HasUnseenResults =>
        _boards.IsEnabled.Value
        && _users.CurrentUser is { } self
        && Standing?.MembersAtRollover?.Contains($"{self.BriskoAccountId}") == true
        && PreviousPeriodKey != Model.LastSeenPreviousLeaderboardPeriodKey;

    public bool HasUnseenTrophies => _boards.IsEnabled.Value && _boards.UnacknowledgedTrophyCount > 0;

    public bool ShouldShowLeaderboardIntroFtue =>
        _boards.IsEnabled.Value && !_remote.Model.HasSeenLeaderboardIntroFtue.Value;

    /// <summary>The player has never been told what trophies are. The league's introduction tells it too.</summary>
    public bool ShouldShowLeaderboardTrophyMomentFtue =>
        ShouldShowLeaderboardIntroFtue
        && _remote.WhenFirstFetchComplete.IsCompleted
        && !_remote.Model.HasSeenLeaderboardTrophyMomentFtue.Value;

    private GuildMetaLeaderboard? Standing => _guilds.CurrentGuild?.Meta.GuildLeaderboard;

    private string PreviousPeriodKey =>
        $"{_guilds.CurrentGuild?.GuildId}_{Standing?.PreviousLeaderboardTemplateName}_{Standing?.LastEvaluationPeriod}";

    /// <summary>Whether the line below which no club rises belongs under a place. On a short board all rise.</summary>
    /// <param name="rank">0 for the first.</param>
    /// <param name="count">How many clubs the board has.</param>
    public bool ShouldRenderPromotionZone(string? tier, int rank, int count) =>
        rank + 1 == Math.Min(_boards.PromotionZone(tier), count);

    /// <summary>The line below which clubs fall. On a short board nobody is so low.</summary>
    /// <param name="rank">0 for the first.</param>
    public bool ShouldRenderDemotionZone(string? tier, int rank) =>
        _boards.DemotionZone(tier) is > 0 and var zone && rank + 1 == _boards.MaxGuildLeaderboardFetchSize - zone;

    public void MarkGuildLeaderboardTrophyMomentFtueSeen() =>
        _remote.Model.HasSeenLeaderboardTrophyMomentFtue.Value = true;

    /// <returns>Closed by the player; none when nothing can show.</returns>
    public DialogController? ShowIntroduction() =>
        _introductions.ShowMultiPanelDialog(
            Introduction,
            new FTUECallbacks
            {
                OnViewed = static () => GuildsLeaderboardTaxonomy.TrackLeaderboardIntroFtueViewed(IntroductionPages[0]),
                OnIndexChanged = static page =>
                    GuildsLeaderboardTaxonomy.TrackLeaderboardIntroFtueViewed(
                        IntroductionPages.ElementAtOrDefault(page) ?? ""
                    ),
                OnSeen = () => _remote.Model.HasSeenLeaderboardIntroFtue.Value = true,
                OnContinue = static () =>
                    GuildsLeaderboardTaxonomy.TrackLeaderboardIntroFtueClicked(IntroductionPages[^1]),
            }
        );

    /// <summary>Tells how the week has ended, and what it has won. Without an answer it comes again at the next visit.</summary>
    /// <returns>Whether the player was told, when he has closed the last of it.</returns>
    public async Task<bool> HandleEndOfWeekFlowAsync()
    {
        if (_isShowingEndOfWeek.Value || !HasUnseenResults)
            return false;
        using var show = _isShowingEndOfWeek.Begin();
        var (key, seen) = (PreviousPeriodKey, Model);
        var (standing, name) = (Standing!, _guilds.CurrentGuild!.Name);
        var answer = await _boards.ClaimRewardsAsync();
        if (!answer.IsSuccessful && answer.Response?.Status != Settled)
        {
            Log<GuildsLeaderboardUIManager>.Warn("The prizes of the league couldn't be claimed: {0}", answer.ErrorInfo);
            return false;
        }
        var prize = answer.ResponseValue is { } won && won.Products.Any() ? won : null;
        if (!_guilds.IsInGuild)
        {
            // He reads that first, and the league isn't his any more.
            await _dialogs.WhenNothingIsOpen();
            if (prize is not null && seen == Model)
                await ShowRewards(prize);
            return true;
        }
        var dialog = _dialogs.SpawnDialogWithData<GuildsLeaderboardResultsDialogViewModel>(
            standing.LastEvaluationSummary.Value,
            standing.Tier,
            name,
            prize is not null
        );
        if (dialog is null)
            return false;
        await dialog.WhenClosed;
        // Another player may be there by now.
        if (seen != Model)
            return true;
        if (dialog.IsLeft)
            return false;
        // Only now, as the prize comes behind that page, and the game may end on it.
        Model.LastSeenPreviousLeaderboardPeriodKey = key;
        Save();
        if (prize is not null)
        {
            var result = standing.LastEvaluationSummary.Value;
            var kind = prize.PackageProducts is { Count: > 0 } ? "combined_reward" : "single_reward";
            GuildsLeaderboardTaxonomy.TrackLeaderboardResultRewardViewed(result, kind);
            await ShowRewards(prize);
            GuildsLeaderboardTaxonomy.TrackLeaderboardResultRewardClicked(result, kind);
            await _dialogs.SpawnDialogWithData<GuildsLeaderboardResultsStoreDialogViewModel>().UntilClosed();
        }
        return true;
    }

    /// <summary>A week may have ended in a club in which the player isn't any more. Its prize is his all the same.</summary>
    public async Task ShowPrizeOfFormerClub()
    {
        var key = PreviousPeriodKey;
        if (_isShowingEndOfWeek.Value || HasUnseenResults || !_boards.IsEnabled.Value || key == _lookedAt)
            return;
        using var show = _isShowingEndOfWeek.Begin();
        var answer = await _boards.ClaimRewardsAsync(onlyNew: true);
        if (answer.IsSuccessful || answer.Response?.Status == Settled)
            _lookedAt = key;
        if (answer.ResponseValue is { } prize && prize.Products.Any())
            await ShowRewards(prize);
    }

    public LocalNotificationConfig? GetLocalNotificationConfig(LocalNotificationIdentifier identifier) =>
        identifier.Type == EndingSoon
            ? new()
            {
                Info = new(null, LocMain.Text("guilds_leaderboard_ending_soon_notification")),
                SmallIcon = "stickers/trophy",
                Action = _ =>
                    _links
                        .HandleParameters(
                            new DeepLinkParameters
                            {
                                LxAction = DeepLinkAction.Navigate,
                                LxScreenEnum = DeepLinkScreen.GuildsLeaderboard,
                                LxTab = DeepLinkTab.Leaderboard,
                            }
                        )
                        .DoNotAwait(Log<GuildsLeaderboardUIManager>.Instance),
            }
            : null;

    public void OnEvent(RescheduleLocalNotificationsEvent eventData)
    {
        Model.ScheduledNotifLeaderboardKey = "";
        Remind();
    }

    protected override void InitializeDefaults() => _lookedAt = null;

    protected override void InitializeAfterHydrate()
    {
        Events.Add<RescheduleLocalNotificationsEvent>(this);
        Remind();
    }

    private Task ShowRewards(LeaderboardRewardResponse prize) =>
        _shows.ShowRewards(prize, new RewardsShow { SummaryId = RewardScreen });

    /// <summary>Of this week's end, and of the next, should the player not come back before.</summary>
    private void Remind()
    {
        var board = _boards.CurrentGuildLeaderboard;
        if (!IsInitialized.Value || (board?.Id ?? "") == Model.ScheduledNotifLeaderboardKey)
            return;
        _reminders.CancelLocalNotificationsByType(LocalNotificationFeature.GuildsLeaderboard, EndingSoon);
        if (board is not null)
            for (var week = 0; week < WeeksAhead; week++)
                _reminders.ScheduleLocalNotification(
                    new(
                        new(LocalNotificationFeature.GuildsLeaderboard, EndingSoon, $"{week}"),
                        TimeOfReminder(board.EndTime) + week * TimeUtils.WeekInSeconds
                    )
                );
        Model.ScheduledNotifLeaderboardKey = board?.Id ?? "";
        Save();
    }

    /// <summary>At least a day before the end.</summary>
    private static long TimeOfReminder(long end)
    {
        var last = DateTimeOffset.FromUnixTimeSeconds(end).ToLocalTime().AddDays(-1);
        var evening = new DateTimeOffset(last.Date.AddHours(ReminderHour), last.Offset);
        return (evening > last ? evening.AddDays(-1) : evening).ToUnixTimeSeconds();
    }
}
