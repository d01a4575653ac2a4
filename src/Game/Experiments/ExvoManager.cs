using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.EXVO;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;

namespace Lexaloo.Game;

/// <summary>
/// Knows which variants of the experiments the player gets: at first those that ship, then what the back end said last.
/// </summary>
public sealed class ExvoManager
    : InjectableBaseWithModel<ExvoManager.SavedModel>,
        IExvoManager,
        IDeepLinkHelper,
        IEventSubscriber<WarmLaunchedEvent>
{
    private readonly AppInfo _appInfo;
    private readonly IReadOnlyDictionary<string, ExvoResult> _shipped;
    private readonly EXVOServiceBase _exvoService;
    private readonly HqxExvoService _hqxExvoService;
    private readonly ServiceClientBase _serviceClient;
    private readonly ConfigManager _configManager;
    private readonly IProtoDatabase _protoDatabase;
    private readonly ExvoAttributes _attributes;
    private readonly RepeatedRequest _postAuthFetch;
    private readonly Observable<State> _currentState = new(State.Initializing);
    private long _lastFetchUnix;

    /// <summary>What was asked for an account before the back end had let its player in.</summary>
    private (Pid Player, Task<AssignmentsResult> Answer)? _ahead;

    public ExvoManager(
        AppInfo appInfo,
        IShippedFiles files,
        EXVOServiceBase exvoService,
        HqxExvoService hqxExvoService,
        ServiceClientBase serviceClient,
        ExvoAttributes attributes,
        DeepLinkManager deepLinkManager,
        ConfigManager configManager,
        IProtoDatabase protoDatabase,
        IReadOnlyObservable<bool> isOnline
    )
    {
        _appInfo = appInfo;
        _shipped = ShippedExperiments.Read(files);
        _exvoService = exvoService;
        _hqxExvoService = hqxExvoService;
        _serviceClient = serviceClient;
        _attributes = attributes;
        _configManager = configManager;
        _protoDatabase = protoDatabase;
        _postAuthFetch = Own(new RepeatedRequest(isOnline, AskAtLaunch));
        IsCachedDataAvailable = new DataFlowFunc<bool>(() => _currentState.Value != State.Initializing, _currentState);
        deepLinkManager.RegisterDeepLinkHelper(this);
        Init(deepLinkManager, configManager);
    }

    public enum State
    {
        Initializing = 0,
        CachedDataAvailable = 1,
        NetworkDataAvailable = 2,
    }

    public IReadOnlyObservable<State> CurrentState => _currentState;

    /// <summary>Whether there are variants to go by, be they those of an earlier day.</summary>
    public IReadOnlyObservable<bool> IsCachedDataAvailable { get; }

    public Task WhenNetworkDataAvailable =>
        _currentState.WhenValueIsAsync(static state => state == State.NetworkDataAvailable);

    private static IReadOnlyList<ExvoOptimization> AtLaunch =>
        [.. ExvoOptimizations.ColdLaunch, .. ExvoOptimizations.WarmLaunch];

    private EXVOServiceBase ServiceOfPlayers =>
        _configManager.CurrentConfiguration.UseOptimizationServiceEXVO ? _exvoService : _hqxExvoService;

    public ExvoResult? GetOptimization(ExvoOptimization optimization) =>
        Model.Results.GetValueOrDefault(optimization.Name) ?? _shipped.GetValueOrDefault(optimization.Name);

    public void AddAttributeProvider(IExvoCustomAttributesProvider provider) => _attributes.Add(provider);

    /// <summary>What decides how a player logs in.</summary>
    public async Task<bool> FetchPreAuthLaunchExperiments()
    {
        if (_serviceClient.Session is not { } session)
        {
            Log<ExvoManager>.Error("FetchPreAuthLaunchExperiments - no IRVO Player Id for EXVO fetch");
            return false;
        }
        return await Fetch(ExvoOptimizations.PreAuth, _exvoService, userId: session.PlayerId.ToString());
    }

    /// <summary>Home can't do without them, so they are asked for while the back end lets the player in.</summary>
    public void AskAhead()
    {
        if (_serviceClient.Session is { } session)
            _ahead = (session.PlayerId, Ask(AtLaunch, ServiceOfPlayers));
    }

    /// <summary>Asks anew, since something has changed by which the back end chooses.</summary>
    public Task<bool> FetchPostAuthExperiments()
    {
        _ahead = null;
        return _postAuthFetch.Begin();
    }

    /// <summary>Asks again when the player comes back after a while.</summary>
    public async Task<bool> FetchWarmLaunchExperiments()
    {
        var interval = _configManager.CurrentConfiguration.OptimizationWarmLaunchFetchStalenessInterval;
        return TimeUtils.IsLongAgo(_lastFetchUnix, interval, TimeUtils.ServerUnix())
            && await FetchOnce(ExvoOptimizations.WarmLaunch);
    }

    public Task<bool> FetchCCPAAllGamesExperimentAsync() =>
        Fetch([ExvoOptimizations.CCPAAllGames], ServiceOfPlayers, appId: _appInfo.MasterAppId);

    /// <summary>For news that come while the player looks at the game.</summary>
    public Task<bool> FetchNewsExperiments() =>
        FetchOnce([ExvoOptimizations.CommsCenter, ExvoOptimizations.InAppDialogs]);

    public Task<bool> FetchGuildLeaguesExperimentsAsync() =>
        Fetch([ExvoOptimizations.GuildsLeaderboard, ExvoOptimizations.GuildsTrophyBoost], ServiceOfPlayers);

    /// <summary>A link may have to know the variants first.</summary>
    public Task PrepareForDeepLinkExecution(DeepLinkParameters parameters) =>
        parameters.LxWaitForOptimizations == true ? WhenInitialized : Task.CompletedTask;

    public Task PostProcessDeepLink(DeepLinkParameters parameters) => Task.CompletedTask;

    void IEventSubscriber<WarmLaunchedEvent>.OnEvent(WarmLaunchedEvent eventData) =>
        FetchWarmLaunchExperiments().DoNotAwait(Log<ExvoManager>.Instance);

    protected override void InitializeDefaults()
    {
        _lastFetchUnix = 0;
        _currentState.Value = State.Initializing;
    }

    protected override void InitializeAfterHydrate()
    {
        if (Model.NetworkDataPreviouslyFetched)
            _currentState.Value = State.CachedDataAvailable;
        Events.Add<WarmLaunchedEvent>(this);
    }

    protected override Task DoLogin()
    {
        // Not every feature is there in every language.
        SessionEvents.Add<UserLocaleChangedEvent>(() =>
            FetchPostAuthExperiments().DoNotAwait(Log<ExvoManager>.Instance)
        );
        return _postAuthFetch.Begin();
    }

    private async Task<bool> AskAtLaunch()
    {
        var isFetched = await TakeAhead() || await FetchOnce(AtLaunch, changesRows: true);
        if (isFetched)
        {
            _currentState.Value = State.NetworkDataAvailable;
            Model.NetworkDataPreviouslyFetched = true;
            Save();
        }
        else if (_currentState.Value == State.Initializing)
        {
            // Nobody waits for what doesn't come: the shipped variants hold.
            _currentState.Value = State.CachedDataAvailable;
        }
        return isFetched;
    }

    private async Task<bool> TakeAhead()
    {
        if (_ahead is not { } ahead)
            return false;
        _ahead = null;
        _lastFetchUnix = TimeUtils.ServerUnix();
        return ahead.Player == _serviceClient.Session?.PlayerId && Take(await ahead.Answer, changesRows: true);
    }

    private async Task<bool> FetchOnce(IReadOnlyList<ExvoOptimization> experiments, bool changesRows = false)
    {
        _lastFetchUnix = TimeUtils.ServerUnix();
        var isFetched = await Fetch(experiments, ServiceOfPlayers, changesRows: changesRows);
        if (!isFetched)
            _lastFetchUnix = 0;
        return isFetched;
    }

    private async Task<bool> Fetch(
        IReadOnlyList<ExvoOptimization> experiments,
        EXVOServiceBase service,
        string? appId = null,
        string? userId = null,
        bool changesRows = false
    ) => Take(await Ask(experiments, service, appId, userId), changesRows);

    private Task<AssignmentsResult> Ask(
        IReadOnlyList<ExvoOptimization> experiments,
        EXVOServiceBase service,
        string? appId = null,
        string? userId = null
    ) =>
        service.Assignments(
            experiments.Select(static experiment => experiment.Name),
            _attributes.Collect(),
            appId: appId ?? _appInfo.ExvoAppId,
            userId: userId
        );

    private bool Take(AssignmentsResult answer, bool changesRows)
    {
        if (!answer.IsSuccessful)
        {
            Log<ExvoManager>.Error("Experiments could not be fetched: {0}", answer.ErrorInfo);
            return false;
        }
        Take(answer.Assignments);
        if (changesRows)
            _protoDatabase.ApplyOverrides(answer.Assignments.ToDictionary(one => one.Key, object (one) => one.Value));
        return true;
    }

    private void Take(IReadOnlyDictionary<string, EXVOAssignmentResult> assignments)
    {
        var fetched = new List<string>();
        foreach (var (name, assignment) in assignments)
        {
            if (!assignment.IsSuccessful)
            {
                Log<ExvoManager>.Error("Failed to assign a variant for {0}: {1}", name, assignment.ErrorInfo);
                continue;
            }
            var config = (assignment as HqxExvoAssignmentResult)?.ExvoConfig;
            Model.Results[name] = new ExvoResult(name, assignment.Variant, assignment.Variables, config);
            fetched.Add(name);
        }
        Save();
        if (fetched.Count > 0)
            GameEventBus.Instance.Dispatch(new ExvoExperimentsFetchedEvent(fetched));
    }

    public sealed class SavedModel
    {
        /// <summary>By the names of the experiments.</summary>
        public Dictionary<string, ExvoResult> Results { get; } = [];

        public bool NetworkDataPreviouslyFetched { get; set; }
    }
}
