/*
 * Fetches the boards of this week and last, keeps both in the saved model and announces them with
 * QuickPlayLeaderboardFetchedEvent. Login, a warm launch, an opened screen and the end of the
 * current board all ask through FetchQPELeaderboard, which does nothing unless IsEnabledAndOptedIn
 * holds. FetchBoards does the work and plans two reminders from the board's end. It also tells
 * _moments of that end, and this leads through OnMoment to the next fetch.
 */
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.LeaderboardV2;
using Brisko.Schedulers;
using Lexaloo.Common.Time;
using Lexaloo.People;

namespace Lexaloo.Events;

/// <summary>Knows who has won the most in quick play, this week and last.</summary>
public sealed class QuickPlayLeaderboardManager : InjectableBaseWithModel<QuickPlayLeaderboardModel>
{
    public const string EndOfWeek = "eow";
    public const string EndingSoon = "ending_soon";

    /// <summary>
    /// Half a day: a week that ends at noon is announced at midnight before.
    /// </summary>
    private const int EndingSoonSeconds = TimeUtils.DayInSeconds / 2;

    private readonly UserManager _users;
    private readonly LocalNotificationManager _reminders;
    private readonly QuickPlayEventsManager _event;
    private readonly LeaderboardsManager _leaderboards;
    private readonly LeaderboardServiceBase _boards;
    private readonly RepeatedRequest _fetching;
    private readonly Moments _moments;

    public QuickPlayLeaderboardManager(
        UserManager users,
        LocalNotificationManager reminders,
        QuickPlayEventsManager quickPlay,
        LeaderboardsManager leaderboards,
        LeaderboardServiceBase boards,
        Scheduler scheduler,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_users, _reminders, _event) = (users, reminders, quickPlay);
        (_leaderboards, _boards) = (leaderboards, boards);
        _fetching = Own(new RepeatedRequest(isOnline, FetchBoards));
        _moments = Own(new Moments(scheduler));
        _moments.Changed += OnMoment;
        Init(users, reminders, quickPlay, leaderboards);
    }

    /// <summary>A package for each place that wins one.</summary>
    public IReadOnlyList<string> RankRewards => Lexaloo.Wire.RankRewards.Parse(Variable("rank_rewards"));

    /// <summary>
    /// Searched anew in the stored board on each call, so it follows a fetch without being reset.
    /// </summary>
    public LeaderboardUserModel? CurrentUserLeaderboardModel => _leaderboards.FindOwn(Model.CurrentLeaderboard);

    /// <summary>The last one that has ended; none while its result is on its way.</summary>
    public LeaderboardModel? PreviousLeaderboard =>
        Model.CurrentLeaderboard is { IsExpired: true } ? null : Model.PreviousLeaderboard;

    /// <summary>Last week.</summary>
    public LeaderboardUserModel? PreviousPlace => _leaderboards.FindOwn(PreviousLeaderboard);

    /// <summary>In seconds.</summary>
    public long TimeLeft => Model.CurrentLeaderboard?.TimeLeftInSeconds ?? 0;

    public bool IsEnabledAndOptedIn =>
        _event.IsEventEnabled
        && _leaderboards.IsOptedIn
        && _event.QuickPlayEventsOptimization.IsOn("leaderboard_enabled");

    public void FetchQPELeaderboard()
    {
        // The one gate before the network. Callers need no check of their own, but they get no
        // sign when nothing is fetched.
        if (IsEnabledAndOptedIn)
            _fetching.Begin().DoNotAwait(Log<QuickPlayLeaderboardManager>.Instance);
    }

    public Task<ServiceClientResult<LeaderboardRewardResponse>> ClaimRewards() =>
        _leaderboards.ClaimRewards(LeaderboardType.QuickPlayEvent);

    protected override Task DoLogin()
    {
        // The subscriptions come before the first fetch, and both handlers check for themselves
        // whether the leaderboard is on.
        SessionEvents.Add<WarmLaunchedEvent>(FetchQPELeaderboard);
        SessionEvents.Add<RescheduleLocalNotificationsEvent>(Remind);
        FetchQPELeaderboard();
        return Task.CompletedTask;
    }

    private string Variable(string name) => _event.QuickPlayEventsOptimization?.GetOrDefaultVariable(name, "") ?? "";

    private async Task<bool> FetchBoards()
    {
        // Kept to compare after the waits. If another user is there by then, the boards are thrown
        // away, as they were fetched for the one before.
        var self = _users.CurrentUser;
        var name = new LeaderboardId(Variable("leaderboard_name"));
        var (isFetched, current) = await _boards.FetchBoard(name, _users, periodsBack: null);
        var (isPreviousFetched, previous) = await _boards.FetchBoard(name, _users, periodsBack: 1);
        if (!isFetched || !isPreviousFetched || self != _users.CurrentUser)
            return false;
        (Model.CurrentLeaderboard, Model.PreviousLeaderboard) = (current, previous);
        // Both boards are in the model by now. Remind and the listeners of the event read them
        // there, so neither may run earlier.
        Save();
        Remind();
        // Sent before the profiles are fetched, so that the table can appear without waiting for
        // them.
        GameEventBus.Instance.Dispatch(QuickPlayLeaderboardFetchedEvent.Instance);
        if (current is not null)
            await _users.FetchUsersAndProfilesByVridsAsync(
                current.Users.Select(static user => user.Vrid),
                UserGroup.QuickPlayEventsLeaderboards,
                shouldPrune: true
            );
        // A missing board for this week counts as success too, since both requests were answered.
        // Only a failed request or a changed user gives false.
        return true;
    }

    /// <summary>The next week begins on an open screen too.</summary>
    private void OnMoment(object? sender, EventArgs? e)
    {
        // Without a stored board there is no end to wait for, and the moment passes without a
        // fetch.
        if (Model.CurrentLeaderboard is { } board && _moments.HasCome(board.EndTime))
            FetchQPELeaderboard();
    }

    private void Remind()
    {
        // 0 means that there is nothing to remind of. The two dates then become 0 and -43200, both
        // in the past, and both reminders are cancelled.
        var end = IsEnabledAndOptedIn ? Model.CurrentLeaderboard?.EndTime ?? 0 : 0;
        // The answer is dropped. The call is made for its effect on _moments, whose Changed event
        // leads to OnMoment when the week ends.
        if (end > 0)
            _moments.HasCome(end);
        Remind(EndOfWeek, end);
        Remind(EndingSoon, end - EndingSoonSeconds);
    }

    private void Remind(string type, long date)
    {
        var reminder = new LocalNotificationIdentifier(LocalNotificationFeature.QuickPlay, type);
        // Each reminder is judged by its own date. With six hours left, the one for half a day
        // before is past and is cancelled, while the one for the end is still scheduled.
        if (date > TimeUtils.ServerUnix())
            _reminders.ScheduleLocalNotification(new(reminder, date));
        else
            _reminders.CancelLocalNotification(reminder);
    }
}
