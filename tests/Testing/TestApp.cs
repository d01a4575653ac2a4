using System.Reflection;
using Brisko.Core;
using Brisko.Core.EngineUtil;
using Brisko.Core.Net;
using Brisko.Core.Net.Engine;
using Brisko.Core.Platform;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Brisko.Payments.IAP;
using Brisko.Payments.IAP.Impl;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Identity;
using Brisko.Plenk.Services.Protection;
using Brisko.ProtoDB;
using Brisko.Schedulers;
using Brisko.Singleton;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Loading;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;
using Lexaloo.Tests.Services;
using Lexaloo.Ui;
using Lightbox;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests;

/// <summary>
/// The app without a window: its managers, a back end in this process, a screen, and a clock that the test turns. A
/// manager is made when a test asks for it, with all that it needs.
/// </summary>
public sealed partial class TestApp : IDisposable
{
    private readonly TimeProvider _clockBefore = TimeUtil.Clock;
    private readonly ProtoDatabase _rows = TestContent.NewDatabase();
    private readonly string _folder;
    private readonly string _pictures;
    private readonly ModelRoot _root;
    private readonly Action<ManagerTable> _features;
    private readonly ManagerOrder _order;
    private readonly Device _device;
    private readonly string _address;
    private readonly SceneObject _dialogRoot;
    private readonly LocalBackend? _backend;
    private readonly LoopbackServer? _standIn;
    private CountedDelays? _delays;
    private readonly List<string> _errors = [];
    private readonly List<string> _madeLate = [];
    private bool _hasLoggedIn;

    /// <param name="answer">Answers as the test says, in the place of the back end.</param>
    /// <param name="storage">What an earlier run of the app left on the device.</param>
    /// <param name="order">In which managers are made at once; without it each is made when it is asked for.</param>
    /// <param name="device">A small phone, unless the test needs another one.</param>
    /// <param name="address">Where a back end is that the test looks after.</param>
    /// <param name="content">Of the back end, if it isn't what ships.</param>
    public TestApp(
        Action<ManagerTable> features,
        RequestDelegate? answer = null,
        MemoryStore? storage = null,
        ManagerOrder? order = null,
        Device? device = null,
        string? address = null,
        BackendContent? content = null
    )
        : this(
            features,
            order ?? ManagerOrder.None,
            answer,
            address,
            storage ?? new MemoryStore(),
            new InMemoryPreferences(),
            device ?? Device.Phone375,
            null,
            content
        ) { }

    private TestApp(
        Action<ManagerTable> features,
        ManagerOrder order,
        RequestDelegate? answer,
        string? address,
        MemoryStore storage,
        InMemoryPreferences preferences,
        Device device,
        TestApp? earlier,
        BackendContent? content = null
    )
    {
        (_features, _order, _device) = (features, order, device);
        // The panels belong to projects that most tests don't know.
        _rows.Add([new ProtoHomeTabConfig { Id = "HomeLayout" }]);
        _folder = earlier?._folder ?? Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        _pictures = Path.Combine(_folder, Path.GetRandomFileName());
        Storage = storage;
        Preferences = preferences;
        Clock = earlier?.Clock ?? new ManualTime();
        Letters = earlier?.Letters ?? [];
        if (earlier != null)
            _backend = earlier._backend;
        else if (answer == null && address == null)
            _backend = LocalBackend.Start(
                new BackendOptions
                {
                    Clock = Clock,
                    Post = Letters.Add,
                    Content = content ?? TestContent.Backend,
                    PartnersPlay = false,
                }
            );
        else if (answer != null)
            _standIn = Task.Run(() => LoopbackServer.Start(Dated(answer))).GetAwaiter().GetResult();
        _address = earlier?._address ?? address ?? _backend?.Address ?? BackEnd.Address;
        TimeUtil.Clock = Clock;
        NewProcess();
        Stage = new TestStage(device);
        var mainThread = new EngineThreadDispatcher();
        TaskUtil.SetThreadDispatcherFactory(() => mainThread);
        LocalStorageService.Instance = new LocalStorageService(Storage);

        var start = Clock.GetTimestamp();
        var scheduler = new SchedulerUnsortedList(() => Clock.GetElapsedTime(start));
        var kit = MakeKit(mainThread, scheduler);
        Singleton<IEventBus>.Replace(kit.Get<IEventBus>());
        LocUtils.Packages ??= new ClientPackages(kit);
        var table = new ManagerTable();
        table.AddConfig();
        table.AddDialogs();
        table.AddPointers();
        features(table);
        _root = new ModelRoot(kit, table, scheduler);
        _root.IsOnline.Value = true;
        _root.AllManagersInitialized.Value = true;
        _root.MakeAll(order);
        _dialogRoot = new SceneObject("DialogRoot", box: false);
    }

    public ManualTime Clock { get; }

    public TestStage Stage { get; }

    public MemoryStore Storage { get; }

    public InMemoryPreferences Preferences { get; }

    /// <summary>What the app believes of its connection.</summary>
    public Observable<bool> IsOnline => _root.IsOnline;

    /// <summary>The game's own one.</summary>
    public LocalBackend Backend =>
        _backend ?? throw new InvalidOperationException("This test answers in the place of the back end.");

    /// <summary>What answers as the test says.</summary>
    public LoopbackServer BackEnd =>
        _standIn ?? throw new InvalidOperationException("The local back end answers this test.");

    public Connection Connection { get; private set; } = null!;

    /// <summary>What a test answers itself.</summary>
    public ScriptedAnswers Answers { get; private set; } = null!;

    /// <summary>Where a test pays, or doesn't.</summary>
    public ScriptedSheet PurchaseSheet { get; } = new();

    /// <summary>What players got by e-mail.</summary>
    public List<Letter> Letters { get; }

    /// <summary>What the process shares is as at its start.</summary>
    public static void NewProcess()
    {
        Singleton<IEventBus>.Replace(new ConcurrentEventBus());
        Singleton<LoadingProfiler>.Replace(null);
    }

    /// <summary>Ends the app and starts it again, with the same back end.</summary>
    /// <param name="onNewDevice">Where nobody has played yet.</param>
    public TestApp Restart(bool onNewDevice = false)
    {
        End();
        FailForErrors();
        return onNewDevice
            ? new TestApp(_features, _order, null, null, new MemoryStore(), new InMemoryPreferences(), _device, this)
            : new TestApp(_features, _order, null, null, Storage, Preferences, _device, this);
    }

    /// <summary>Ends the app, and goes on with that on another device, which has ended before.</summary>
    public TestApp RestartOn(TestApp device)
    {
        End();
        FailForErrors();
        return new TestApp(_features, _order, null, null, device.Storage, device.Preferences, device._device, this);
    }

    public T Get<T>()
        where T : class
    {
        var known = InjectableBase.AllInjectables.Count;
        var manager = _root.Get<T>();
        if (_hasLoggedIn)
            _madeLate.AddRange(InjectableBase.AllInjectables.Skip(known).Where(NeedsLogin).Select(late => late.Name));
        return manager;
    }

    /// <summary>With banners, veils and all else that lies above the screens, in place of a bare root for dialogs.</summary>
    public void ShowUIRoot()
    {
        _dialogRoot.Destroy();
        Content.Load<SceneObject>("scenes/UIRoot").WaitInPlace()!.Clone(null).KeepAcrossScenes = true;
    }

    /// <summary>A service of the kit.</summary>
    public T Kit<T>()
        where T : class => _root.Plenk.Get<T>();

    /// <summary>Adds some to those of the game. Do so before a manager reads them.</summary>
    public void AddRows(params ProtoData[] rows) => _rows.Add(rows);

    /// <summary>Logs the kit in as a new guest.</summary>
    public Pid LogIn()
    {
        var client = _root.Plenk.Get<ServiceClientBase>();
        var identity = new IdentityService(client, ServiceEnvironment.Production);
        var account = Wait(identity.Create(null, "en_US")).SuccessValue;
        var player = account.GameAccount!.PlayerId;
        var session = new ServiceSession(null, player.ToVrid(), Snid.IrvoGameAccount, new Snuid($"{player}"), null);
        session.SetPlayerId(player);
        session.SetToken(account.IrvoToken!.Token, account.IrvoToken.ExpiresAt);
        client.SetSession(session);
        return player;
    }

    /// <summary>Logs in as a guest by the title screen's way. The features must have the login.</summary>
    public HqxId Play()
    {
        Wait(LogInAsync());
        return Get<LoginManager>().HqxId;
    }

    /// <summary>The same for a test that lets time pass meanwhile.</summary>
    /// <returns>Whether somebody plays then.</returns>
    public async Task<bool> LogInAsync()
    {
        var login = Get<LoginManager>();
        await Kit<PlenkSession>().Authenticate();
        await login.AfterPlenkAuthenticateAsync();
        return _hasLoggedIn = login.IsLoggedIn.Value || (await login.LoginAsGuest()).IsSuccessful;
    }

    public void Dispose()
    {
        End();
        _backend?.Dispose();
        if (_standIn != null)
            Task.Run(async () => await _standIn.DisposeAsync()).GetAwaiter().GetResult();
        DeleteFolder(_folder);
        FailForErrors();
        var unknown = _backend?.UnknownRequests.ToArray() ?? [];
        if (unknown.Length > 0 && RecordedLog.Current is null)
            throw new InvalidOperationException($"The back end has no answer for {string.Join(", ", unknown)}.");
    }

    public static void DeleteFolder(string folder)
    {
        try
        {
            if (Directory.Exists(folder))
                Directory.Delete(folder, recursive: true);
        }
        catch (IOException)
        {
            // A picture that was still on its way has come meanwhile.
        }
    }

    private static bool NeedsLogin(InjectableBase manager) =>
        manager.GetType().GetMethod("DoLogin", BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType
        != typeof(InjectableBase);

    private void FailForErrors()
    {
        if (_errors.Count > 0)
            throw new InvalidOperationException($"Errors were logged:\n{string.Join('\n', _errors)}");
    }

    private void End()
    {
        // Answers that come later find nobody.
        _errors.AddRange(TestProcess.TakeErrors());
        _root.Dispose();
        LocalStorageService.Instance.Dispose();
        // What it shows says good-bye on the kit's bus.
        Stage.Dispose();
        _root.Plenk.Dispose();
        TaskUtil.SetThreadDispatcherFactory(null);
        TimeUtil.Clock = _clockBefore;
        LocUtils.Packages = null;
    }

    private Plenk MakeKit(ThreadDispatcherBase mainThread, Scheduler scheduler)
    {
        var kit = new Plenk.Builder(new PlenkSettings("7", "7", "1"));
        kit.Register<PlenkDependencyLexalooServices>();
        kit.Register<PlenkDependencyLexalooGrpc>();
        kit.Register<PlenkDependencyLogin>();
        kit.Register<PlenkDependencyCoreNetEngine>();
        kit.Set<PreferencesBase>(Preferences);
        kit.Set(new ProtectedText(() => new byte[32]));
        kit.Set(
            new ServicesSettings.Builder
            {
                BriskoAppId = "7",
                BriskoServiceUrl = _address,
                AllowCustomServiceUrl = true,
                ServiceTimeoutTimeSpan = TimeSpan.Zero,
                ThreadDispatcher = mainThread,
            }.Build()
        );
        kit.Set(new NetSettings { DefaultTimeoutTimeSpan = TimeSpan.Zero });
        kit.Set<DeviceInfoBase>(new DeviceInfoInLanguage(new DeviceInfoDefault(), Preferences));
        kit.Set<TransportFactoryBase>(new UnpluggedTransport.Factory());
        kit.Set(scheduler);
        kit.Set(new Random(1));
        kit.Set(mainThread);
        kit.Set<IShippedFiles>(TestContent.Files);
        kit.Set<IProtoDatabase>(_rows);
        kit.AddDecorator<WebClientBase>((_, client) => Connection = new Connection(client, Stage, new SlowLine()));
        kit.SetFactory<INativePlugins>(all => new NativePlugins(
            all.Get<RenewedLoginClient>(),
            PurchaseSheet,
            all.Get<PreferencesBase>()
        ));
        kit.AddDecorator<InAppPurchaseSettings>((_, settings) => settings with { Folder = _pictures });
        kit.Set(new FilesCache(_pictures, () => _rows.GetDataByType<ProtoAssetCache>().Values));
        kit.AddDecorator<IQSRService>(
            (all, service) => Answers = new ScriptedAnswers(service, all.Get<NetworkCallCoordinator>())
        );
        kit.AddDecorator<ITaskDelayProvider>((_, delays) => _delays = new CountedDelays(delays));
        var made = kit.Build(false);
        var texts = made.Get<LocalizationManager>();
        texts.RegisterLocales();
        texts.RequestReload();
        return made;
    }

    /// <summary>The app sets its clock by the back end's, so both have that of the test.</summary>
    private RequestDelegate Dated(RequestDelegate answer) =>
        http =>
        {
            http.Response.Headers.Date = Clock.GetUtcNow().ToString("R");
            return answer(http);
        };
}
