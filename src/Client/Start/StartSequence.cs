/*
 * Takes the game from its first frame to the home screen, in steps whose order matters: the kit,
 * the content, the root view and banners, the stored models and the managers, each needed by
 * something later. Step shows the progress and, when the work throws, lets the loading screen deal
 * with it and then does the same work again. AtMost, EndsWithin and InTime put limits on waits.
 * Root stays null until the managers are made, and several methods tell by it which half of the
 * start they are in. The constructor also sets objects shared by the whole program, such as the
 * event bus and the profiler.
 */
using Brisko.Core;
using Brisko.Core.EngineUtil;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.DLC;
using Brisko.EventBus;
using Brisko.Payments.IAP;
using Brisko.Plenk.Services.Common;
using Brisko.ProtoDB;
using Brisko.Schedulers;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Events;
using Lexaloo.Common.Json;
using Lexaloo.Common.Loading;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;
using FileSystem = Brisko.DLC.FileSystem;

namespace Lexaloo.Client;

/// <summary>
/// Leads from the first frame to the home screen. Every wait ends, or the loading screen says what it waits for. What fails
/// is shown; the player may mend some of it and try that step again.
/// </summary>
internal sealed class StartSequence : IDisposable
{
    /// <summary>
    /// Limits waits that the start can do without, such as the first configuration, and is the time
    /// after which a missing connection is shown.
    /// </summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);

    /// <summary>For a login, which takes its time where the line is slow, and for a back end that begins.</summary>
    private static readonly TimeSpan LongPatience = TimeSpan.FromSeconds(10);

    /// <summary>A busy machine needs some time. After that the player learns that something is wrong.</summary>
    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(30);

    /// <summary>Until the game is there.</summary>
    private const float Steps = 9;

    private readonly ProtoDatabase _database = ProtoDatabaseProvider.CreateProtoDatabase();
    private readonly DeviceInfoBase _device;
    private readonly GamePlace _place;
    private readonly GameComponent _game;
    private readonly EngineThreadDispatcher _mainThread;
    private readonly LogShipping _logShipping;
    private readonly EngineReports _engineReports = new();
    private readonly LinkPlatform _links;
    private readonly QLoggerConfig _logging;
    private readonly KitTunables _tunables;
    private readonly ManagerTable _table = new();
    private readonly ModelFiles _models;
    private readonly StartTexts _texts;
    private readonly IReadOnlyDictionary<DLCContentType, FileSystem> _contentServers;
    private readonly SceneObject _loading;
    private readonly LoadingScreenViewModel _screen;
    private InlineNotificationsRootViewModel? _banners;
    private float _stepsDone;
    /// <summary>
    /// Written by WatchManagers, which runs beside the start, and read by TellOfStart.
    /// </summary>
    private bool _areManagersLate;
    private Plenk? _kit;
    private ForceCloseTracker? _forceCloses;
    /// <summary>
    /// Carried from the step that reads the files to the one that makes the managers.
    /// </summary>
    private Dictionary<string, string>? _readModels;
    private LocalStorageService? _storage;
    private SavingNotice? _savingNotice;
    private DLCSystemCoordinator? _downloads;

    public StartSequence(GamePlace place, GameComponent game, EngineThreadDispatcher mainThread)
    {
        (_place, _game, _mainThread) = (place, game, mainThread);
        _links = new LinkPlatform(place.LaunchLink);
        _contentServers = DLCPackageManager.ServersOf(place);
        // Must come before anything subscribes. The kit gets this same instance and the log
        // sampler subscribes to it, so a later exchange would leave them on the old bus.
        GameEventBus.Instance = new ThreadDispatcherEventBus(_mainThread);
        var preferences = new EnginePreferences();
        _device = new DeviceInfoInLanguage(
            new DeviceInfoCacheDecorator(new DeviceInfoEngineAndroid()),
            preferences,
            place.Locale
        );
        LoadingProfiler.Instance = new LoadingProfiler(preferences, TimeUtil.Clock);
        // Stays open through the whole start; TellOfStart ends it.
        LoadingProfiler.Instance.BeginLoadingStep("AppLoad");
        _logShipping = new LogShipping();
        _logging = new QLoggerConfig(preferences);
        _tunables = new KitTunables(preferences);
        // Before the table is asked, further down, which stored models its features have.
        Features.Add(_table);
        _models = new ModelFiles(Path.Combine(_device.PersistentDataPath, "localstorage"));
        // The managers find them learned.
        StoredTypes
            .LearnAside([.. _table.StoredModels(_models.Has), typeof(GameModel), .. ChallengeModels.Classes])
            .DoNotAwait(Log<StartSequence>.Instance);
        _texts = new StartTexts(place.Files, _device, _database);
        _loading = Show("start/Loading");
        _screen = _loading.Get<LoadingScreenViewModel>()!;
    }

    /// <summary>None before all managers are made.</summary>
    public ModelRoot? Root { get; private set; }

    /// <summary>Stands above all scenes until it is destroyed.</summary>
    public static SceneObject Show(string template)
    {
        var shown = Content.Load<SceneObject>(template).WaitInPlace()!.Clone(null);
        shown.KeepAcrossScenes = true;
        return shown;
    }

    public async Task Run()
    {
        Clock.IsHurried = true;
        await Step("Plenk", MakeKit);
        await Step("DLCTier0", LoadContent);
        await Step("uiRootPrefab", static () => Show("scenes/UIRoot"));
        await Step("banners", () =>
        {
            _banners = Show("people/InlineNotifications").Get<InlineNotificationsRootViewModel>()!;
            // Holds until OpenHome has brought up the home screen.
            _banners.WaitsForHome = true;
        });
        await Step("localStorage", ReadModels);
        await Step("modelRoot", MakeManagers);
        var root = Root!;
        // Lets the login run while the configuration is fetched. If the back end isn't found yet,
        // the authenticate step starts without this lead.
        if (_place.Backend.IsFound)
            root.PlenkSession.BeginToAuthenticate();
        LoadingProfiler.Instance.BeginLoadingStep("awaitConfig");
        // The start goes on after three seconds with whatever configuration there is. A failed
        // fetch doesn't throw here either, because AtMost doesn't pass on the failure.
        await AtMost(Patience, root.ConfigManager.FirstFetch);
        await WaitForConnection();
        LoadingProfiler.Instance.EndLoadingStep("awaitConfig");
        await Step("authenticate", Authenticate);
        if (!root.LoginManager.IsLoggedIn.Value)
        {
            // Who ends the game here had enough time to read the title.
            _downloads!.Crashes.Clear();
            await WaitForPlayer();
            // Content is loaded again from here on, so an unexpected end counts once more.
            _downloads.Crashes.Increment();
        }
        await Step("DLCTier1", _downloads!.DoTier1Startup);
        await Step("home", OpenHome);
        _downloads.EndStartup();
        _screen.Fill();
        // Gives the full bar a frame before the screen is destroyed.
        await Task.Yield();
        _loading.Destroy();
        Clock.IsHurried = false;
        TellOfStart();
    }

    /// <summary>
    /// Needs the kit, the banners and Root, so it can't run before the managers are made. A failure
    /// is thrown to the caller; in Run that is Step, which lets the player try again.
    /// </summary>
    public async Task OpenHome()
    {
        var root = Root!;
        // Set again here because an earlier pass through this method has cleared it.
        _banners!.WaitsForHome = true;
        Config.PlayerId = _kit!.Get<ServiceClientBase>().Session?.PlayerId.ToString();
        root.ForceUpdateManager.TryShowForceUpdateDialog();
        // Has no time limit: as long as the update dialog blocks the game, home doesn't open.
        await root.ForceUpdateManager.WhenBlockIsReleased;
        // Whoever comes from the title sees that until home is ready.
        var place = root.NavigationManager.CurrentRoot.Value;
        _screen.HidesHome = place == NavigationRoot.None;
        // Kept until this method is left, also when it throws.
        using var title = place == NavigationRoot.Login ? root.SceneProtocol.Keep() : null;
        GameEventBus.Instance.Dispatch(new ColdLaunchEvent());
        LoginTaxonomy.TrackGuestAuthPostTitleLoginStat(root.LoginManager.IsGuestUser);
        await root.NavigationManager.WhenNotNavigating;
        // Compares by the order of the enum's values: whatever lies below App means that home
        // didn't open, although navigation has come to rest.
        if (root.NavigationManager.CurrentRoot.Value < NavigationRoot.App)
            throw new InvalidOperationException("The home screen doesn't open.");
        // Without a layout controller there is nothing to wait for. One that takes longer than
        // three seconds to show itself doesn't fail the step.
        await AtMost(Patience, root.NavigationManager.HomeLayoutController.Value?.WhenShown ?? Task.CompletedTask);
        _banners.WaitsForHome = false;
    }

    /// <summary>Ends with a player who is logged in, or when the title screen stands.</summary>
    public async Task Authenticate()
    {
        var root = Root!;
        var login = root.LoginManager;
        await InTime(login.WhenInitialized);
        // Whoever logs out comes to the title screen in any case.
        await SayIfLong(root.PlenkSession.Authenticate(isPatient: !login.IsInLogoutFlow.Value));
        // Follows the session's own authentication, whose result it works with, and gets at most
        // thirty seconds before it fails as offline.
        await InTime(login.AfterPlenkAuthenticateAsync());
        // These experiments only say how somebody logs in.
        var experiments = AtMost(Patience, root.ExvoManager.FetchPreAuthLaunchExperiments());
        // A player who is logged in doesn't wait for the experiments. Their fetch may be left
        // alone, as the task from AtMost doesn't carry its failure.
        if (login.IsLoggedIn.Value)
            return;
        await experiments;
        // From here the measured time would include how long somebody stays at the title screen.
        LoadingProfiler.Instance.DiscardLoadingProfile = true;
        await WaitForSplash();
        await login.StartLogin();
        SpoiledDataNotice.Show(
            _place.BackendFolder,
            _device.PersistentDataPath,
            _kit!.Get<PreferencesBase>(),
            root.DialogManager
        );
    }

    /// <summary>The app goes to the background, or comes back.</summary>
    public void Pause(bool isPaused)
    {
        // May come at any point of the start, so whatever isn't made yet is passed over.
        _forceCloses?.OnApplicationPaused(isPaused);
        _kit?.Get<IApplicationLifecycleProducer>().Pause(isPaused);
        Root?.HandleApplicationPause(isPaused);
    }

    /// <summary>
    /// Also works before the managers exist: the platform object keeps the last link until somebody
    /// listens.
    /// </summary>
    public void OpenLink(string link) => _links.Open(link);

    public Task WaitForPlayer() => Root!.LoginManager.IsLoggedIn.WhenValueIsTrueAsync();

    public void Dispose()
    {
        // An orderly end is none.
        _forceCloses?.Clear();
        // The start may have ended early, hence the null checks. What uses the kit goes before it:
        // the notice listens to its web client, the managers were made from it, and the log
        // appender writes through its services.
        _savingNotice?.Dispose();
        Root?.Dispose();
        _kit?.Get<IApplicationLifecycleProducer>().Stop();
        _storage?.Dispose();
        _downloads?.Dispose();
        _tunables.Dispose();
        _logging.Dispose();
        _engineReports.Dispose();
        _logShipping.Dispose();
        _kit?.Dispose();
        LocUtils.Packages = null;
    }

    /// <summary>The title covers the logo, which comes to rest first. Nobody's games wait for it.</summary>
    private async Task WaitForSplash()
    {
        while (!_screen.IsSplashOver)
            await Task.Yield();
    }

    /// <summary>
    /// Ends with whichever is first. The task isn't cancelled when time runs out, and its exception
    /// isn't thrown; who wants either has to await the task itself.
    /// </summary>
    private static Task AtMost(TimeSpan time, Task task) => Task.WhenAny(task, TaskUtil.Delay(time));

    private static async Task<bool> EndsWithin(TimeSpan time, Task task)
    {
        await AtMost(time, task);
        // True for a task that failed or was cancelled, too, so callers await it afterwards to
        // learn how it ended.
        return task.IsCompleted;
    }

    /// <summary>What doesn't end leaves it to the player to try again.</summary>
    /// <exception cref="OfflineException">It takes too long.</exception>
    private static async Task InTime(Task task)
    {
        if (!await EndsWithin(LongestSilence, task))
            throw new OfflineException("The start stands still.");
        // It has ended by now; this throws what it failed with, which EndsWithin doesn't.
        await task;
    }

    /// <summary>
    /// For work without waits. It runs inside the other overload's try block, so its exceptions are
    /// handled there like those of a task.
    /// </summary>
    private Task Step(string name, Action work) => Step(name, () =>
        {
            work();
            return Task.CompletedTask;
        });

    private async Task SayIfLong(Task authentication)
    {
        // Ten seconds with a connection, three without. The notice offers no new try because the
        // same attempt is still running and is awaited below without a limit. If it fails, the
        // notice stays and Step takes over with the exception.
        if (!await EndsWithin(Root!.IsOnline.Value ? LongPatience : Patience, authentication))
            _screen.Show(StartProblem.Offline with { CanTryAgain = false });
        await authentication;
        _screen.Show(null);
    }

    private async Task Step(string name, Func<Task> work)
    {
        // Repeats until the work returns without an exception, so work given to a step must bear
        // being done again after it stopped halfway.
        while (true)
        {
            // A frame in between, so that the loading screen goes on moving.
            await Task.Yield();
            LoadingProfiler.Instance.BeginLoadingStep(name, SampleType.Default);
            // Shows the share that is reached with this step: 1/9 for the first, 9/9 for home. Run
            // must have as many steps as the constant says, or the bar ends short or runs over.
            // The wait for the configuration isn't a step and doesn't count.
            _screen.UpdateProgress(
                Root is null ? LocStartup.LoadingContentTier0 : LocStartup.LoadingContentTier1,
                (_stepsDone + 1) / Steps
            );
            try
            {
                await work();
                // Counted after success, so a repeated step shows the same share again.
                _stepsDone++;
                return;
            }
            catch (Exception e)
            {
                // Only the kit has the log sent.
                if (_kit is null)
                    CrashReporter.LogHandledException(e);
                await _screen.HandleException(e);
            }
            finally
            {
                // Also runs after a failure has been dealt with, so the time for which the problem
                // was on the screen belongs to the measured step.
                LoadingProfiler.Instance.EndLoadingStep(name);
            }
        }
    }

    private void MakeKit()
    {
        LoadingProfiler.Instance.BeginProfilingPlenkInitialization();
        try
        {
            _kit = Make();
        }
        catch (Exception e) when (_tunables.Clear())
        {
            Log<StartSequence>.Error(e, "The kit is made once more, without what the back end tuned");
            CrashReporter.LogHandledException(e);
            _kit = Make();
        }
        finally
        {
            LoadingProfiler.Instance.EndProfilingPlenkInitialization();
        }
        // The managers don't exist yet, so the experiments are passed as a function. Until Root is
        // set it gives null, and the sampler holds nothing back.
        _logShipping.Begin(_kit, () => Root?.ExvoManager);
        _kit.Get<IApplicationLifecycleProducer>().Start();
        _place.Backend.Watch(_kit.Get<NetStatusBase>());
        _forceCloses = new ForceCloseTracker(_kit.Get<PreferencesBase>(), TimeUtil.Clock, DescribePlace);
        _forceCloses.CheckAndTrackForceClose();
        // After the log shipping has begun, so that the report of the last run's crash can be
        // sent.
        if (CrashReporter.TakeLastCrash() is { } crash)
            Log<StartSequence>.Error("The game crashed. {0}", crash);

        // PlenkProvider calls this function after its own entries. The store's simulator asks for
        // the dialogs through Root when it needs them, since they are made later than the kit.
        Plenk Make() => PlenkProvider.Make(_place, _database, _tunables, kit =>
            {
                kit.Set<ThreadDispatcherBase>(_mainThread);
                kit.Set(GameEventBus.Instance);
                kit.Set(_device);
                _texts.AddTo(kit);
                kit.AddDecorator<InAppPurchaseSettings>(
                    (_, settings) =>
                        settings with
                        {
                            SimulatorStoreController = new SimulatorStoreControllerLXO(() => Root?.DialogManager),
                        }
                );
            });
    }

    /// <summary>
    /// Names where the player is, for the tracker of forced ends. Without a route it is "start" and
    /// the running profiler sample; later it is the route's name, followed by "dlg=" and the id if
    /// a dialog is on top.
    /// </summary>
    private string DescribePlace()
    {
        if (Root?.NavigationManager.CurrentRoute.Value is not { } route)
            return $"start {LoadingProfiler.Instance.GetCurrentSampleName()}";
        var dialog = Root.DialogManager.DialogStack.TopDialog.Value?.TemplateData?.Id;
        return dialog is null ? $"{route.RouteName}" : $"{route.RouteName} dlg={dialog}";
    }

    private async Task LoadContent()
    {
        // Made once even if the step is repeated. A second one would add another provider to the
        // program-wide content lists.
        _downloads ??= MakeDownloads();
        await _downloads.DoTier0Startup();
        DLCUtils.LimitTime(_contentServers.Values, _database);
    }

    private DLCSystemCoordinator MakeDownloads()
    {
        // The downloads, the catalog system and the bundle provider share this one object, so that
        // what one enters the others find.
        var catalogs = new ContentCatalogs();
        // The two functions are asked later, when Root may exist. Before that both give false, as
        // null isn't equal to true.
        var downloads = DLCPackageManager.Make(
            _place,
            _contentServers,
            _kit!,
            catalogs,
            _kit!.Get<FetchedTexts>(),
            isHotReloadEnabled: () => Root?.ConfigManager.CurrentConfiguration.HotReloadEnabled == true,
            isOnline: () => Root?.IsOnline.Value == true
        );
        downloads.RegisterDLCSystem(new CatalogDLCSystem(catalogs));
        downloads.RegisterDLCSystem(new GlobalDataDLCSystem(_database, _kit!.Get<LocalizationManager>()));
        downloads.RegisterDLCSystem(new GameboardDLCSystem());
        downloads.DownloadProgressUpdated += ShowProgress;
        downloads.TextsFetched += _kit!.Get<LocalizationManager>().RequestReload;
        var bundles = new ManifestAssetBundleProvider(catalogs, downloads);
        Content.Locators.Add(bundles);
        Content.Providers.Add(bundles);
        return downloads;
    }

    /// <summary>
    /// The cast comes before the division, so 30 of 120 bytes give 0.25 and not 0.
    /// </summary>
    private void ShowProgress(TransferProgress progress) =>
        _screen.UpdateProgress(
            Root is null ? LocStartup.Tier0ContentFetch : LocStartup.Tier1ContentFetch,
            (float)progress.ReceivedBytes / progress.ExpectedBytes,
            DLCDialogViewModel.AmountsOf(progress)
        );

    /// <summary>Without them the game would begin anew, so it rather says that it can't read them.</summary>
    private async Task ReadModels() => _readModels = await _models.ReadAll();

    private async Task MakeManagers()
    {
        // Takes the models that the step before has read, and stands before the managers are made.
        LocalStorageService.Instance = _storage = new LocalStorageService(_models, _readModels);
        _table.Add(_ => _game);
        _table.AddLinks(_links);
        _table.AddDownloads(_downloads!);
        _place.AddFeatures?.Invoke(_table);
        var root = new ModelRoot(_kit!, _table, _kit!.Get<Scheduler>());
        await Stage.Current.DoInParts(root.MakeEach(StartOrder.All));
        // Set after the managers are made, so code that tests Root for null doesn't meet a
        // half-made one.
        Root = root;
        // Needs the popup manager from the root and the storage made above, and shows at once if
        // the storage is stuck already.
        _savingNotice = new SavingNotice(
            _storage.IsStuck,
            _kit!.Get<WebClientBase>(),
            _place.ServerUrl,
            root.PopupManager,
            _mainThread
        );
        // Not awaited: the start goes on while managers are still getting ready.
        WatchManagers(root).DoNotAwait(Log<StartSequence>.Instance);
    }

    /// <summary>A manager that never gets ready keeps the others from nothing.</summary>
    private async Task WatchManagers(ModelRoot root)
    {
        var managers = InjectableBase.AllInjectables.Select(manager => manager.WhenInitialized);
        var ready = Task.WhenAll(managers);
        // After three minutes the flag below is set regardless. A manager that failed counts as
        // ended, and its exception isn't thrown here.
        await AtMost(TimeSpan.FromMinutes(3), ready);
        _areManagersLate = !ready.IsCompleted;
        root.AllManagersInitialized.Value = true;
    }

    /// <summary>How long it took until the player could do something, and what came before.</summary>
    private void TellOfStart()
    {
        LoadingProfiler.Instance.EndLoadingStep("AppLoad");
        LoadingProfiler.Instance.LogLoadingMetricsToSplunk(
            _areManagersLate,
            new Dictionary<string, object?>
            {
                ["timesForceClosed"] = _forceCloses!.TimesForceClosed,
                ["lastForceCloseState"] = _forceCloses.LastForceCloseState,
                ["cpuCount"] = _device.CPUNumberOfLogicalCores,
                ["gpuName"] = _device.GPUName,
                ["nativeWidth"] = _device.ScreenWidth,
                ["nativeHeight"] = _device.ScreenHeight,
            },
            Root!.PerformanceManager.LogToSplunk
        );
        _forceCloses.Tell();
    }

    /// <summary>
    /// Returns at once or within three seconds if there is a connection. Otherwise it stays, shows
    /// what is wrong with the back end and follows each change until the game is online; there is
    /// no limit to that.
    /// </summary>
    private async Task WaitForConnection()
    {
        var isOnline = Root!.IsOnline.WhenValueIsTrueAsync();
        if (await EndsWithin(Patience, isOnline))
            return;
        // Who ends the game while it waits has no trouble with its content.
        _downloads!.Crashes.Decrement();
        // Taken once before the loop, so later turns don't wait for another check.
        var firstCheck = _kit!.Get<NetStatusBase>().WaitForFirstCheck();
        while (!isOnline.IsCompleted)
        {
            var problem = _place.Backend.Problem.Value;
            _screen.Show(problem.ToStartProblem());
            // No step is running, so none is added: after the six steps before this the bar stands
            // at 6/9.
            _screen.UpdateProgress(
                problem == BackendProblem.GettingReady ? BackendProblems.GettingReady : LocStartup.LoadingContentTier1,
                _stepsDone / Steps
            );
            // Ends when the game is online or the problem is no longer the one just shown; then
            // the loop shows the new one.
            var change = Task.WhenAny(isOnline, _place.Backend.Problem.WhenValueIsAsync(now => now != problem));
            // How long the problem's own text stands before the offline notice replaces it. While
            // the back end is starting that is ten seconds. For problems other than the first two,
            // silence is the change itself, so their text stays until something changes.
            var silence = problem switch
            {
                // Before the first check nobody knows whether there is a connection to the one that was found.
                BackendProblem.None => Task.WhenAll(firstCheck, TaskUtil.Delay(Patience)),
                BackendProblem.Starting => TaskUtil.Delay(LongPatience),
                _ => change,
            };
            await Task.WhenAny(change, silence);
            // Nothing has changed in the time allowed. The notice has no button to try again,
            // since the wait below goes on by itself.
            if (!change.IsCompleted)
                _screen.Show(StartProblem.Offline with { CanTryAgain = false });
            await change;
        }
        // Balances the decrement above. The early return has done neither.
        _downloads.Crashes.Increment();
        _screen.Show(null);
    }
}
