using Brisko.Core.Tasks;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.LeaderboardV2;
using Brisko.Schedulers;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.People;

/// <summary>Knows who has made how many points this week and last, among all and among friends.</summary>
public sealed partial class LeaderboardsManager
    : InjectableBaseWithModel<LeaderboardsManagerModel>,
        IEventSubscriber<PostHqxMovesEvent>,
        IEventSubscriber<SettingsUpdatedEvent>
{
    // Gives the back end time to begin the new week too.
    private static readonly TimeSpan ReFetchDelayAfterRollover = TimeSpan.FromSeconds(1);

    private readonly ExvoManager _experiments;
    private readonly SettingsManager _settings;
    private readonly UserManager _users;
    private readonly GamesManager _games;
    private readonly ConfigManager _config;
    private readonly FeatureProgressionManager _progression;
    private readonly EconomyManager _economy;
    private readonly LeaderboardServiceBase _boards;
    private readonly ILeaderboardService _service;
    private readonly Moments _moments;
    private readonly Observable<LeaderboardModel?> _currentLeaderboard = new(null);
    private readonly RepeatedRequest _fetchingCurrent;
    private readonly RepeatedRequest _fetchingPrevious;
    private readonly RepeatedRequest _fetchingFriends;
    private readonly RepeatedRequest _followingSetting;
    private bool _wasOptedIn;

    public LeaderboardsManager(
        ExvoManager experiments,
        SettingsManager settings,
        UserManager users,
        GamesManager games,
        ConfigManager config,
        FeatureProgressionManager progression,
        EconomyManager economy,
        LeaderboardServiceBase boards,
        ILeaderboardService service,
        Scheduler scheduler,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_experiments, _settings, _users, _games) = (experiments, settings, users, games);
        (_config, _progression, _economy) = (config, progression, economy);
        (_boards, _service) = (boards, service);
        _moments = Own(new Moments(scheduler));
        Own(new DataFlowAction(LookAtEnd, invokeNow: false, _currentLeaderboard, _moments));
        _fetchingCurrent = Own(new RepeatedRequest(isOnline, FetchCurrentLeaderboard));
        _fetchingPrevious = Own(new RepeatedRequest(isOnline, FetchPreviousLeaderboard));
        _fetchingFriends = Own(new RepeatedRequest(isOnline, FetchFriendsLeaderboard));
        ArePlayersKnown = Own(new Knowledge(isOnline));
        _followingSetting = Own(new RepeatedRequest(isOnline, FollowSetting));
        Init(experiments, settings, users, games, config, progression, economy);
    }

    public bool IsEnabled => Optimization.IsOn("master_switch");

    /// <summary>Whether the player wants to be seen here.</summary>
    public bool IsOptedIn => _settings.SettingCurrentlyEnabled(SettingsListItem.Leaderboards);

    public bool IsEnabledAndOptedIn => IsEnabled && IsOptedIn && _users.CurrentUser is not null;

    public bool IsFeatureUnlocked => _progression.IsFeatureUnlocked(MilestoneFeatureNames.Leaderboards);

    public bool ShouldShowFriendsTab => IsEnabled && Optimization.IsOn("friends_total_points_tab");

    public bool ShouldShowRewards => IsEnabled && Optimization.IsOn("rewards_enabled");

    /// <summary>The package that a place of the week wins with so many points.</summary>
    /// <param name="rank">0 for the first.</param>
    public string? GetReward(long rank, long points) =>
        ShouldShowRewards
            ? RankRewards.Find(
                Optimization?.GetOrDefaultVariable("rank_rewards", ""),
                Optimization?.GetOrDefaultVariable("reward_points", ""),
                (int)rank,
                points
            )
            : null;

    /// <summary>What is missing to so many places is shown as free.</summary>
    public int MinimumCellsToDisplay => Optimization?.GetOrDefaultVariable("waiting_for_player_count", 0) ?? 0;

    /// <summary>Whether the back end has answered, or what it said last still holds.</summary>
    public bool IsCurrentLeaderboardKnown { get; private set; }

    /// <summary>Whether the back end has said who stands on the boards of everybody.</summary>
    public Knowledge ArePlayersKnown { get; }

    /// <summary>Nothing is asked about the last week any more.</summary>
    public bool IsPreviousLeaderboardKnown => _fetchingPrevious.WhenAnswered.IsCompleted;

    /// <summary>None while nobody has compared the player with others this week.</summary>
    public LeaderboardModel? CurrentLeaderboard => Model.CurrentLeaderboard;

    /// <summary>The last one that has ended; none while its result is on its way.</summary>
    public LeaderboardModel? PreviousLeaderboard =>
        CurrentLeaderboard is { IsExpired: true } ? null : Model.PreviousLeaderboard;

    public LeaderboardModel? FriendsLeaderboard => Model.FriendsLeaderboard;

    public LeaderboardUserModel? CurrentUserLeaderboard => FindOwn(CurrentLeaderboard);

    /// <summary>Also describes the boxes that the places win.</summary>
    public ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.RewardedLeaderboard);

    /// <summary>The player's place.</summary>
    public LeaderboardUserModel? FindOwn(LeaderboardModel? board) =>
        _users.CurrentUser is { } self ? board?.Find(self.BriskoAccountId) : null;

    /// <summary>Asks for what is new, unless that has just happened.</summary>
    public void Fetch()
    {
        var now = TimeUtils.ServerUnix();
        var freshness = _config.CurrentConfiguration.LeaderboardsCurrentDataFreshnessIntervalSeconds;
        if (!TimeUtils.IsLongAgo(_fetchedAt, freshness, now))
            return;
        _fetchedAt = now;
        Begin(_fetchingCurrent);
        if (ShouldShowFriendsTab)
            Begin(_fetchingFriends);
    }

    /// <summary>
    /// Takes what the player's place on the last finished board has won. The back end says the same again to a client that
    /// didn't hear it.
    /// </summary>
    public async Task<ServiceClientResult<LeaderboardRewardResponse>> ClaimRewards(
        LeaderboardType type,
        bool onlyNew = false
    )
    {
        var answer = await _economy.Change(() => _service.ClaimRewards(type, onlyNew));
        // Not added here: what is told once more was counted before.
        foreach (var line in answer.ResponseValue?.Products ?? [])
            if (line.ProductIdentifier is { } id && EconomyManager.IsProductTimedPowerup(id))
                _economy.HandleTimedPowerupReward(id, line.Quantity);
        return answer;
    }

    /// <summary>The player's own words count here.</summary>
    public void OnEvent(PostHqxMovesEvent eventData)
    {
        if (!IsEligibleMoveResponse(eventData.Response.Move))
            return;
        _fetchedAt = 0;
        if (CurrentUserLeaderboard is null)
            Fetch();
    }

    public void OnEvent(SettingsUpdatedEvent eventData)
    {
        if (_users.CurrentUser is null || IsOptedIn == _wasOptedIn)
            return;
        _wasOptedIn = IsOptedIn;
        if (!IsOptedIn)
            Forget();
        Begin(_followingSetting);
    }

    protected override void InitializeAfterHydrate()
    {
        _wasOptedIn = IsOptedIn;
        IsCurrentLeaderboardKnown = CurrentLeaderboard is { IsExpired: false };
        _currentLeaderboard.Value = CurrentLeaderboard;
        Events.Add<WarmLaunchedEvent>(Fetch);
        Events.Add<PostHqxMovesEvent>(this);
        Events.Add<SettingsUpdatedEvent>(this);
    }

    protected override void DeInitializeBeforeModelReset() => _currentLeaderboard.Value = null;

    protected override async Task DoLogin()
    {
        // Before that there are no boards, and nobody would ask again.
        await _experiments.WhenNetworkDataAvailable;
        _fetchedAt = 0;
        SessionEvents.Add(new FetchedAfterOtherDevice(HubletChangedElsewhereResponse.Leaderboards, _fetchingPrevious));
        Fetch();
    }

    private static void Begin(RepeatedRequest request) => request.Begin().DoNotAwait(Log<LeaderboardsManager>.Instance);

    private bool IsEligibleMoveResponse(MoveData? move) =>
        move?.Id > 0
        && move.UserId == _users.CurrentUserId
        && _games.GetGame(move.GameId)?.GameType is GameType.Classic or GameType.FastPlay;

    private void LookAtEnd()
    {
        if (CurrentLeaderboard is { } board && _moments.HasCome(board.EndTime))
            BeginNextWeek(board).DoNotAwait(Log<LeaderboardsManager>.Instance);
    }

    private async Task BeginNextWeek(LeaderboardModel ended)
    {
        await TaskUtil.Delay(ReFetchDelayAfterRollover);
        if (CurrentLeaderboard != ended)
            return;
        GameEventBus.Instance.Dispatch(LeaderboardExpiredEvent.Instance);
        _fetchedAt = 0;
        Fetch();
    }

    /// <summary>The back end must know of the setting first.</summary>
    private async Task<bool> FollowSetting()
    {
        await _settings.SendNow();
        if (_settings.HasSomethingToSend || !IsOptedIn && !(await _service.OptOut()).IsSuccessful)
            return false;
        _fetchedAt = 0;
        Fetch();
        return true;
    }

    private void Forget()
    {
        (Model.CurrentLeaderboard, Model.FriendsLeaderboard) = (null, null);
        _currentLeaderboard.Value = null;
        IsCurrentLeaderboardKnown = false;
        Save();
        GameEventBus.Instance.Dispatch(new LeaderboardDataUpdatedEvent(LeaderboardMetric.Global));
        GameEventBus.Instance.Dispatch(new LeaderboardDataUpdatedEvent(LeaderboardMetric.TotalPoints));
    }
}
