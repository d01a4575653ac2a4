/*
 * Tells which variant of an experiment holds, by the saved results first and the shipped ones
 * after. Fetches go through Ask, which queries a service, and Take, which stores the answer, saves
 * it and dispatches ExvoExperimentsFetchedEvent. The fetch at login runs through _postAuthFetch
 * and AskAtLaunch, can use an answer that AskAhead requested earlier, and is what moves the state
 * to NetworkDataAvailable. The fetches for launch, warm launch and news share _lastFetchUnix, by
 * which a warm launch judges whether to ask again.
 */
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
    /// <summary>
    /// Server time in seconds, set before a request goes out so that a warm launch in the meantime
    /// doesn't ask too. A failed request puts it back to 0, which lets the next warm launch ask.
    /// </summary>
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
        // Also turns true when the launch fetch fails with nothing saved, since the shipped
        // variants are then the ones to go by.
        IsCachedDataAvailable = new DataFlowFunc<bool>(() => _currentState.Value != State.Initializing, _currentState);
        deepLinkManager.RegisterDeepLinkHelper(this);
        Init(deepLinkManager, configManager);
    }

    /// <summary>
    /// Leaves Initializing when an earlier launch fetch was saved or the present one has ended. A
    /// later failure doesn't lower the state; only InitializeDefaults sets it back.
    /// </summary>
    public enum State
    {
        Initializing = 0,
        CachedDataAvailable = 1,
        NetworkDataAvailable = 2,
    }

    public IReadOnlyObservable<State> CurrentState => _currentState;

    /// <summary>Whether there are variants to go by, be they those of an earlier day.</summary>
    public IReadOnlyObservable<bool> IsCachedDataAvailable { get; }

    /// <summary>
    /// A failed launch fetch doesn't complete this, though it does make IsCachedDataAvailable true.
    /// </summary>
    public Task WhenNetworkDataAvailable =>
        _currentState.WhenValueIsAsync(static state => state == State.NetworkDataAvailable);

    private static IReadOnlyList<ExvoOptimization> AtLaunch =>
        [.. ExvoOptimizations.ColdLaunch, .. ExvoOptimizations.WarmLaunch];

    /// <summary>
    /// Read anew for each request, so a changed configuration counts from the next one on. The
    /// fetch before login doesn't go by it and uses _exvoService.
    /// </summary>
    private EXVOServiceBase ServiceOfPlayers =>
        _configManager.CurrentConfiguration.UseOptimizationServiceEXVO ? _exvoService : _hqxExvoService;

    /// <summary>
    /// A saved result wins over the shipped one even if it comes from an earlier session. Null
    /// means that neither knows the name.
    /// </summary>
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
        // The user id is given here, while the other fetches leave it null. The results are
        // stored, but neither the state nor _lastFetchUnix changes.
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
        // An answer asked for ahead was chosen by the old attributes, so it must not be used for
        // this request.
        _ahead = null;
        return _postAuthFetch.Begin();
    }

    /// <summary>Asks again when the player comes back after a while.</summary>
    public async Task<bool> FetchWarmLaunchExperiments()
    {
        var interval = _configManager.CurrentConfiguration.OptimizationWarmLaunchFetchStalenessInterval;
        // False means either that the last fetch is too recent or that this one failed, so it
        // can't be read as an error.
        return TimeUtils.IsLongAgo(_lastFetchUnix, interval, TimeUtils.ServerUnix())
            && await FetchOnce(ExvoOptimizations.WarmLaunch);
    }

    /// <summary>
    /// Asks under MasterAppId; without an appId, Ask would take ExvoAppId.
    /// </summary>
    public Task<bool> FetchCCPAAllGamesExperimentAsync() =>
        Fetch([ExvoOptimizations.CCPAAllGames], ServiceOfPlayers, appId: _appInfo.MasterAppId);

    /// <summary>For news that come while the player looks at the game.</summary>
    public Task<bool> FetchNewsExperiments() =>
        FetchOnce([ExvoOptimizations.CommsCenter, ExvoOptimizations.InAppDialogs]);

    /// <summary>For offers that open while the player looks at the game.</summary>
    public Task<bool> FetchOffersExperiment() =>
        Fetch([ExvoOptimizations.Offers, ExvoOptimizations.StoreBundles], ServiceOfPlayers);

    /// <summary>
    /// Goes past FetchOnce, so it doesn't put off the next warm launch fetch.
    /// </summary>
    public Task<bool> FetchGuildLeaguesExperimentsAsync() =>
        Fetch([ExvoOptimizations.GuildsLeaderboard, ExvoOptimizations.GuildsTrophyBoost], ServiceOfPlayers);

    /// <summary>A link may have to know the variants first.</summary>
    public Task PrepareForDeepLinkExecution(DeepLinkParameters parameters) =>
        parameters.LxWaitForOptimizations == true ? WhenInitialized : Task.CompletedTask;

    void IEventSubscriber<WarmLaunchedEvent>.OnEvent(WarmLaunchedEvent eventData) =>
        FetchWarmLaunchExperiments().DoNotAwait(Log<ExvoManager>.Instance);

    protected override void InitializeDefaults()
    {
        _lastFetchUnix = 0;
        _currentState.Value = State.Initializing;
    }

    /// <summary>
    /// On a first start nothing was fetched before, so the state stays Initializing until the
    /// launch fetch ends.
    /// </summary>
    protected override void InitializeAfterHydrate()
    {
        if (Model.NetworkDataPreviouslyFetched)
            _currentState.Value = State.CachedDataAvailable;
        Events.Add<WarmLaunchedEvent>(this);
    }

    protected override Task DoLogin()
    {
        // Not every feature is there in every language.
        SessionEvents.Add<FirstLanguageChosenEvent>(chosen =>
            _postAuthFetch.Change(() => chosen.Telling).DoNotAwait(Log<ExvoManager>.Instance)
        );
        SessionEvents.Add<UserLocaleChangedEvent>(() =>
            FetchPostAuthExperiments().DoNotAwait(Log<ExvoManager>.Instance)
        );
        // Begins after the subscriptions above, so that a language chosen while the request runs
        // isn't missed.
        return _postAuthFetch.Begin();
    }

    private async Task<Action?> AskAtLaunch()
    {
        _lastFetchUnix = TimeUtils.ServerUnix();
        var answer = await TakeAhead();
        // Holds for a failed early answer as well as for none, so one failure ahead of login still
        // leaves a second try.
        if (answer is not { IsSuccessful: true })
            answer = await Ask(AtLaunch, ServiceOfPlayers);
        // Nothing is stored yet: the caller gets an action that takes the answer over when it is
        // run, or null after a failure.
        if (answer.IsSuccessful)
            return () =>
            {
                Take(answer.Assignments);
                _protoDatabase.ApplyOverrides(
                    answer.Assignments.ToDictionary(one => one.Key, object (one) => one.Value)
                );
                // Comes after Take, so whoever waits for this state finds the new results in the
                // model.
                _currentState.Value = State.NetworkDataAvailable;
                // Set after Take has saved, hence the second Save.
                Model.NetworkDataPreviouslyFetched = true;
                Save();
            };
        _lastFetchUnix = 0;
        // Nobody waits for what doesn't come: the shipped variants hold.
        if (_currentState.Value == State.Initializing)
            _currentState.Value = State.CachedDataAvailable;
        return null;
    }

    /// <returns>None for another account.</returns>
    private async Task<AssignmentsResult?> TakeAhead()
    {
        // Cleared before the wait, so the answer serves one request at most and a repeated one
        // asks anew.
        var ahead = _ahead;
        _ahead = null;
        return ahead is var (player, answer) && player == _serviceClient.Session?.PlayerId ? await answer : null;
    }

    /// <summary>
    /// Counts as a fetch for the warm launch too. With an interval of 600, a launch fetch at 1000
    /// and news at 1300, a warm launch at 1700 doesn't ask, as only 400 seconds have passed.
    /// </summary>
    private async Task<bool> FetchOnce(IReadOnlyList<ExvoOptimization> experiments)
    {
        _lastFetchUnix = TimeUtils.ServerUnix();
        var isFetched = await Fetch(experiments, ServiceOfPlayers);
        if (!isFetched)
            _lastFetchUnix = 0;
        return isFetched;
    }

    /// <summary>
    /// True says that the answer as a whole came; single experiments in it may still have failed
    /// and been skipped by Take.
    /// </summary>
    private async Task<bool> Fetch(
        IReadOnlyList<ExvoOptimization> experiments,
        EXVOServiceBase service,
        string? appId = null,
        string? userId = null
    )
    {
        var answer = await Ask(experiments, service, appId, userId);
        if (answer.IsSuccessful)
            Take(answer.Assignments);
        return answer.IsSuccessful;
    }

    /// <summary>
    /// Logs a failure and hands the answer back, so callers must check IsSuccessful. Attributes are
    /// collected per request, which lets providers added later count.
    /// </summary>
    private async Task<AssignmentsResult> Ask(
        IReadOnlyList<ExvoOptimization> experiments,
        EXVOServiceBase service,
        string? appId = null,
        string? userId = null
    )
    {
        var answer = await service.Assignments(
            experiments.Select(static experiment => experiment.Name),
            _attributes.Collect(),
            appId: appId ?? _appInfo.ExvoAppId,
            userId: userId
        );
        if (!answer.IsSuccessful)
            Log<ExvoManager>.Error("Experiments could not be fetched: {0}", answer.ErrorInfo);
        return answer;
    }

    /// <summary>
    /// Merges into the saved results: an experiment that failed or isn't in the answer keeps its
    /// earlier variant.
    /// </summary>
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
            // Null unless the answer came from a service that gives HqxExvoAssignmentResult.
            var config = (assignment as HqxExvoAssignmentResult)?.ExvoConfig;
            Model.Results[name] = new ExvoResult(name, assignment.Variant, assignment.Variables, config);
            fetched.Add(name);
        }
        Save();
        // Dispatched after the loop, so subscribers that call GetOptimization see all the new
        // variants together; an empty list isn't announced.
        if (fetched.Count > 0)
            GameEventBus.Instance.Dispatch(new ExvoExperimentsFetchedEvent(fetched));
    }

    public sealed class SavedModel
    {
        /// <summary>By the names of the experiments.</summary>
        public Dictionary<string, ExvoResult> Results { get; } = [];

        /// <summary>
        /// Lets the next start go to CachedDataAvailable before any answer has come.
        /// </summary>
        public bool NetworkDataPreviouslyFetched { get; set; }
    }
}
