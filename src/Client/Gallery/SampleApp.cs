/*
 * Builds a whole client around a local back end. The constructor starts the back end, MakeKit
 * registers the services and wraps those whose work IsBusy must know of, and ModelRoot is made
 * over that kit. The order is fixed: the kit needs the address of the back end, and the root needs
 * the kit. Clock, event bus, language packages and local storage are set in static places, so a
 * new app takes them over from the one before. Dispose takes things down from the root to the back
 * end.
 */
using Brisko.Content.QLocalization;
using Brisko.Core;
using Brisko.Core.EngineUtil;
using Brisko.Core.Net;
using Brisko.Core.Net.Engine;
using Brisko.Core.Util;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Brisko.Payments.IAP;
using Brisko.Payments.IAP.Impl;
using Brisko.Plenk.Services.Common;
using Brisko.ProtoDB;
using Brisko.Schedulers;
using Brisko.Singleton;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Events;
using Lexaloo.Common.Loading;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client.Gallery;

/// <summary>
/// The managers behind what the gallery shows, with a back end of their own. They are made when something asks for them.
/// </summary>
internal sealed class SampleApp : IDisposable
{
    // Whatever happens by chance happens again.
    private const int Seed = 1;

    /// <summary>Read once for all.</summary>
    private static readonly BackendContent Shipped = BackendContent.In(ContentFolders.All);

    private readonly LocalBackend _backend;
    /// <summary>
    /// Watches requests and delays alike, as wired in MakeKit, while the connection counts web
    /// requests. IsBusy needs both.
    /// </summary>
    private readonly OpenRequests _requests = new();

    // Its own, since several may run at once.
    private readonly DirectoryInfo? _scratch;
    /// <summary>
    /// Null until the kit first makes its web client, which is why IsBusy allows for null.
    /// </summary>
    private SampleConnection? _connection;

    /// <summary>Stands on the current stage.</summary>
    /// <param name="language">By its two letters; English without.</param>
    /// <param name="folder">Keeps what happens; without one the next app begins anew.</param>
    /// <param name="theme">The folder of the season's look; the usual one without.</param>
    /// <param name="clock">That of the device without.</param>
    /// <param name="outside">Closed without.</param>
    public SampleApp(
        string? language = null,
        string? folder = null,
        string? theme = null,
        TimeProvider? clock = null,
        Outside? outside = null
    )
    {
        outside ??= new Outside();
        // Set before the back end starts, since its options take this clock. Client and back end
        // thus agree on the time.
        TimeUtil.Clock = clock ?? TimeProvider.System;
        Singleton<IEventBus>.Replace(new ConcurrentEventBus());
        Singleton<LoadingProfiler>.Replace(null);
        if (folder is not null)
            Directory.CreateDirectory(folder);
        _backend = LocalBackend.Start(
            new BackendOptions
            {
                Folder = folder,
                Content = Shipped,
                Clock = TimeUtil.Clock,
                Seed = Seed,
                PartnersPlay = folder is not null,
                MakeFeatures = outside.MakeFeatures,
            }
        );
        // Purchases are given a folder on disk even when nothing is to be kept. The scratch folder
        // is made only when the caller gives none, so Dispose never deletes the caller's own.
        var files = folder ?? (_scratch = Directory.CreateTempSubdirectory("lexaloo-samples-")).FullName;
        var kit = MakeKit(language ?? "en", files, outside);
        LocUtils.Packages = new ClientPackages(kit);
        // Without a folder the local storage stays in memory and doesn't use the scratch folder.
        LocalStorageService.Instance = new LocalStorageService(
            folder is null ? new MemoryStore() : new ModelFiles(Path.Combine(folder, "localstorage"))
        );
        var table = new ManagerTable();
        Features.Add(table);
        table.AddLinks();
        outside.AddTo(table);
        Root = new ModelRoot(kit, table, kit.Get<Scheduler>());
        // Both are true before MakeAll, so that managers made there already find the app online
        // and initialised.
        Root.IsOnline.Value = true;
        Root.AllManagersInitialized.Value = true;
        Root.MakeAll(ManagerOrder.None);
        // Asked for only so that it gets made; the result isn't needed here.
        Root.Get<OutsideRows>();
        // Portraits may show before anything asks for it.
        Root.Get<ExternalAssetManager>();
        Root.ThemedAssetService.RegisterFeatureKeyTransformer(new SampleTheme(theme));
        if (theme is not null)
            _ = Root.ThemedAssetService.LoadThemeConfig(ThemedFeature.SeasonalTakeover, theme);
        // The ticks, and the scenes cloned below, are put up once per app, so they have to outlast
        // a change of scene.
        new SceneObject("Ticks", box: false) { KeepAcrossScenes = true }
            .Add<SampleTicks>()
            .Root = Root;
        foreach (var above in (string[])["scenes/UIRoot", "people/InlineNotifications"])
            Content.Load<SceneObject>(above).WaitInPlace()!.Clone(null).KeepAcrossScenes = true;
    }

    public ModelRoot Root { get; }

    /// <summary>An answer is on its way, or being read.</summary>
    public bool IsBusy => _connection?.IsBusy == true || _requests.Any;

    public void Dispose()
    {
        // The root goes before the storage, the kit and the back end it was built on. The scratch
        // folder is deleted after them, as they may hold files in it until then.
        Root.Dispose();
        LocalStorageService.Instance.Dispose();
        Root.Plenk.Dispose();
        _backend.Dispose();
        _scratch?.Delete(recursive: true);
        // The clock is static, so one given to this app would otherwise go on ticking for whatever
        // comes next.
        TimeUtil.Clock = TimeProvider.System;
    }

    /// <summary>
    /// Call it only once _backend is set, since its address goes into the service settings.
    /// </summary>
    private Plenk MakeKit(string language, string folder, Outside outside)
    {
        var kit = new Plenk.Builder(new PlenkSettings("7", "7", "1"));
        var mainThread = new EngineThreadDispatcher();
        kit.Register<PlenkDependencyLexalooServices>();
        kit.Register<PlenkDependencyLexalooGrpc>();
        kit.Register<PlenkDependencyLogin>();
        kit.Register<PlenkDependencyCoreNetEngine>();
        kit.Register<PlenkDependencyCoreUtilEngine>();
        kit.Set(
            new ServicesSettings.Builder
            {
                BriskoAppId = "7",
                BriskoServiceUrl = _backend.Address,
                AllowCustomServiceUrl = true,
                ThreadDispatcher = mainThread,
            }.Build()
        );
        kit.Set<ThreadDispatcherBase>(mainThread);
        kit.Set<Scheduler>(new SchedulerUnsortedList(() => TimeSpan.FromSeconds(Clock.RealNow)));
        var files = new ShippedFolder(Path.Combine(ContentFolders.All[1], "packed"));
        var rows = ProtoDatabaseProvider.CreateProtoDatabase();
        rows.LoadShipped(files);
        kit.SetFactory<INativePlugins>(all => new NativePlugins(
            all.Get<RenewedLoginClient>(),
            new PurchaseSheet(),
            all.Get<PreferencesBase>()
        ));
        kit.Set(_backend);
        // Wraps the web client and remembers the wrapper, so that its requests can be counted and
        // its connection cut.
        kit.AddDecorator<WebClientBase>((_, client) => _connection = new SampleConnection(client));
        kit.AddDecorator<IQSRService>((_, service) => _requests.Watch(service));
        kit.AddDecorator<ITaskDelayProvider>((_, delays) => _requests.Watch(delays));
        // Starts from the same seed as the back end, so that chance on the client's side repeats
        // as well.
        kit.Set(new Random(Seed));
        kit.SetFactory(all =>
        {
            // Asking for the web client runs the decorator that fills _connection. Without this
            // line, whoever asks for the connection first could get null.
            _ = all.Get<WebClientBase>();
            return _connection!;
        });
        kit.AddDecorator<InAppPurchaseSettings>((_, settings) => settings with { Folder = folder });
        outside.AddTo(kit);
        kit.Set(GameEventBus.Instance);
        kit.Set<IShippedFiles>(files);
        kit.Set<IProtoDatabase>(rows);
        var made = kit.Build(false);
        // The locales are registered before one is chosen, and the strings are loaded last, for
        // the one that was chosen.
        made.Get<LocalizationManager>().RegisterLocales();
        var locales = made.Get<LocaleSelectorBase>();
        locales.ChangeLocale(Locales.ByLanguage[language]);
        made.Get<TranslatorBase>().ReloadStrings(locales.CurrentLocale, null);
        return made;
    }
}
