using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.LeaderboardV2;
using Brisko.Schedulers;
using Lexaloo.Common.Time;
using Lexaloo.People;
using GuildsService = Lexaloo.App.GuildsService;

namespace Lexaloo.Clubs;

/// <summary>
/// Knows how the player's club stands in its league, and what its members have won for it this week. When the week is over
/// it has the back end rank it, and goes on with the next.
/// </summary>
public sealed partial class GuildsLeaderboardManager
    : InjectableBaseWithModel<GuildsLeaderboardManagerModel>,
        IExvoCustomAttributesProvider,
        IEventSubscriber<WarmLaunchedEvent>,
        IEventSubscriber<ExvoExperimentsFetchedEvent>,
        IEventSubscriber<GuildsTrophiesHubletEvent>,
        IEventSubscriber<GuildsIdChangedEvent>
{
    private readonly GuildsManager _guilds;
    private readonly GuildsService _service;
    private readonly LeaderboardServiceBase _boards;
    private readonly LeaderboardsManager _leaderboards;
    private readonly ExvoManager _experiments;
    private readonly EconomyManager _economy;
    private readonly UserManager _users;
    private readonly HttpService _http;
    private readonly ConfigManager _config;
    private readonly RemoteStorageFacade<RemoteStorageModel.GuildsLeaderboard> _remote;
    private readonly Moments _moments;
    private readonly RepeatedRequest _fetching;
    private readonly RepeatedRequest _fetchingDocuments;
    private readonly Observable<bool> _isEnabled = new(false);
    private readonly Observable<bool> _isHeld = new(false);
    private readonly Observable<LeaderboardModel?> _league = new(null);
    private readonly Observable<LeaderboardModel?> _members = new(null);

    public GuildsLeaderboardManager(
        GuildsManager guilds,
        GuildsService service,
        LeaderboardServiceBase boards,
        LeaderboardsManager leaderboards,
        ExvoManager experiments,
        EconomyManager economy,
        UserManager users,
        HttpService http,
        ConfigManager config,
        RemoteStorageManager remoteStorage,
        NavigationManager navigation,
        Scheduler scheduler,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_guilds, _service, _boards, _leaderboards) = (guilds, service, boards, leaderboards);
        (_experiments, _economy, _users, _http, _config) = (experiments, economy, users, http, config);
        _remote = remoteStorage.Facade<RemoteStorageModel.GuildsLeaderboard>();
        _moments = Own(new Moments(scheduler));
        _fetching = Own(new RepeatedRequest(isOnline, FetchOwnBoards));
        _fetchingDocuments = Own(new RepeatedRequest(isOnline, FetchDocuments));
        // Only then is it known whether this player has clubs.
        Own(new DataFlowAction(UpdateEnabled, invokeNow: false, navigation.HomeTabsInitializationCompleted));
        Own(
            new DataFlowAction(
                () => Fetch(force: true),
                invokeNow: false,
                guilds.HasValidCurrentGuildObservable,
                _isEnabled
            )
        );
        Own(new DataFlowAction(LookAtRanking, invokeNow: false, guilds.CurrentGuildMetaUpdatedObservable));
        Own(new DataFlowAction(FetchDocumentsIfEnabled, invokeNow: false, _isEnabled));
        Own(new DataFlowAction(LookAtEnd, invokeNow: false, _league, _moments));
        experiments.AddAttributeProvider(this);
        Init(guilds, experiments, economy, users, config, remoteStorage, navigation, leaderboards);
    }

    public IReadOnlyObservable<bool> IsEnabled => _isEnabled;

    /// <summary>None before it was fetched, and without a club.</summary>
    public IReadOnlyObservable<LeaderboardModel?> CurrentGuildLeaderboardObservable => _league;

    public LeaderboardModel? CurrentGuildLeaderboard => _league.Value;

    /// <summary>Whether the names of its clubs are known. A saved board comes without them.</summary>
    public bool HasFetched => _fetchedAt > 0;

    public IReadOnlyObservable<LeaderboardModel?> CurrentGuildMemberLeaderboardObservable => _members;

    public LeaderboardModel? CurrentGuildMemberLeaderboard => _members.Value;

    /// <summary>The player's club among the others.</summary>
    public LeaderboardUserModel? CurrentGuildLeaderboardUserModel =>
        _guilds.CurrentGuild is { } guild ? CurrentGuildLeaderboard?.Find(new Pid(guild.GuildId.Value)) : null;

    public long CurrentGuildLeaderboardScore => CurrentGuildLeaderboardUserModel?.Score ?? 0;

    /// <summary>The same, also before the player sees it in the league.</summary>
    public long LatestGuildScore =>
        _guilds.CurrentGuild is { } guild
            ? Model.CurrentGuildLeaderboard?.Find(new Pid(guild.GuildId.Value))?.Score ?? 0
            : 0;

    /// <summary>What the player himself has won this week.</summary>
    public long CurrentMemberGuildLeaderboardScore =>
        _users.CurrentUser is { } self ? CurrentGuildMemberLeaderboard?.Find(self.BriskoAccountId)?.Score ?? 0 : 0;

    /// <summary>Of that, what he has been shown already. Whoever ends the week, the next begins with nothing.</summary>
    public long CurrentMemberLastSeenGuildLeaderboardScore =>
        _remote.Model.CurrentMemberLastSeenWeekEnd.Value is { } week && week != CurrentGuildMemberLeaderboard?.EndTime
            ? 0
            : _remote.Model.CurrentMemberLastSeenGuildLeaderboardScore.Value ?? 0;

    /// <summary>What he has won without having seen it.</summary>
    public long UnacknowledgedTrophyCount =>
        Math.Max(0, CurrentMemberGuildLeaderboardScore - CurrentMemberLastSeenGuildLeaderboardScore);

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.GuildsLeaderboard);

    private bool IsWanted => Optimization.IsOn();

    /// <summary>Trophies are about to fly. Until that is over, the league stays as the player has seen it.</summary>
    public IDisposable Hold() => _isHeld.Begin(ShowBoards);

    public void SetCurrentMemberLastSeenGuildLeaderboardScore(long score)
    {
        _remote.Model.CurrentMemberLastSeenGuildLeaderboardScore.Value = score;
        _remote.Model.CurrentMemberLastSeenWeekEnd.Value = CurrentGuildMemberLeaderboard?.EndTime;
    }

    /// <summary>Takes what the club's place in ranked weeks has won for the player.</summary>
    /// <param name="onlyNew">Whether what was taken before isn't told again.</param>
    public Task<ServiceClientResult<LeaderboardRewardResponse>> ClaimRewardsAsync(bool onlyNew = false) =>
        _leaderboards.ClaimRewards(LeaderboardType.Guilds, onlyNew);

    public IReadOnlyDictionary<string, string> ProvideAttributes() =>
        _guilds is { IsGuildsEnabled: true, CurrentGuild: { } guild }
            ? new Dictionary<string, string> { ["request.custom.guild_id"] = $"{guild.GuildId}" }
            : [];

    public void OnEvent(WarmLaunchedEvent eventData) => Fetch();

    public void OnEvent(ExvoExperimentsFetchedEvent eventData)
    {
        if (!eventData.ExperimentNames.Contains(ExvoOptimizations.GuildsLeaderboard.Name))
            return;
        UpdateEnabled();
        FetchDocumentsIfEnabled();
        // A saved board would go on telling of its week.
        if (!IsWanted)
            TakeBoards(null, null);
    }

    public void OnEvent(GuildsTrophiesHubletEvent eventData)
    {
        if (eventData.EventData.Type.Value == GuildsTrophiesMessageType.TrophyUpdate)
            Fetch(force: true);
    }

    public void OnEvent(GuildsIdChangedEvent eventData)
    {
        TakeBoards(null, null);
        if (eventData.OldGuildId is { } left)
            Save(model => model.LastGuild = left);
        if (eventData.NewGuildId is not { } joined)
            return;
        // Whoever logs in, or comes back, has seen before what he has won for his club.
        if (Model.LastGuild is { } last && last != joined)
            SetCurrentMemberLastSeenGuildLeaderboardScore(0);
        // Prices and leagues may depend on the club.
        _experiments.FetchGuildLeaguesExperimentsAsync().DoNotAwait(Log<GuildsLeaderboardManager>.Instance);
        _economy.FetchPackages().DoNotAwait(Log<GuildsLeaderboardManager>.Instance);
    }

    protected override void InitializeAfterHydrate()
    {
        _league.Value = Model.CurrentGuildLeaderboard;
        _members.Value = Model.CurrentGuildMemberLeaderboard;
        Events.Add<WarmLaunchedEvent>(this);
        Events.Add<ExvoExperimentsFetchedEvent>(this);
        Events.Add<GuildsTrophiesHubletEvent>(this);
        Events.Add<GuildsIdChangedEvent>(this);
        Events.Add<LeaderboardDataUpdatedEvent>(FetchClubsOfPlayers);
        UpdateEnabled();
    }

    /// <summary>The week's standings show in which clubs the players are.</summary>
    private void FetchClubsOfPlayers() =>
        _guilds
            .FetchPlayersAndFullGuildAsync(
                (_leaderboards.CurrentLeaderboard?.Users ?? []).Select(static one => one.Vrid)
            )
            .DoNotAwait(Log<GuildsLeaderboardManager>.Instance);

    protected override Task DoLogin()
    {
        UpdateEnabled();
        FetchDocumentsIfEnabled();
        return Task.CompletedTask;
    }

    protected override void DoLogout()
    {
        _knownDocuments.Clear();
        _foreignMembers.Clear();
        (_fetchedAt, _rankedPeriod) = (0, 0);
    }

    protected override void DeInitializeBeforeModelReset() => _league.Value = _members.Value = null;

    private void UpdateEnabled() => _isEnabled.Value = _guilds.IsGuildsEnabled && IsWanted;
}
