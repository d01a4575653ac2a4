using Brisko.Content.QLocalization;
using Brisko.Core;
using Brisko.Core.EngineUtil;
using Brisko.Core.Net;
using Brisko.Core.Net.Engine;
using Brisko.Core.Util;
using Brisko.EventBus;
using Brisko.Payments.IAP;
using Brisko.Payments.IAP.Impl;
using Brisko.Plenk.Services.Common;
using Brisko.ProtoDB;
using Brisko.Schedulers;
using Brisko.Singleton;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;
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
    private static readonly ProcessWide<bool> HasEventBus = new(static () => false);

    private readonly LocalBackend _backend;

    /// <summary>Stands on the current stage.</summary>
    /// <param name="language">By its two letters; English without.</param>
    /// <param name="folder">Keeps what happens; without one the next app begins anew.</param>
    /// <param name="theme">The folder of the season's look; the usual one without.</param>
    public SampleApp(string? language = null, string? folder = null, string? theme = null)
    {
        if (!HasEventBus.Value)
            GameEventBus.Instance = new ConcurrentEventBus();
        HasEventBus.Value = true;
        if (folder is not null)
            Directory.CreateDirectory(folder);
        _backend = LocalBackend.Start(
            new BackendOptions { Folder = folder, Content = BackendContent.In(ContentFolders.All) }
        );
        var kit = MakeKit(language ?? "en", folder ?? Path.Combine(Path.GetTempPath(), "lexaloo-samples"));
        LocUtils.Packages = new ClientPackages(kit);
        LocalStorageService.Instance = new LocalStorageService(
            folder is null ? new MemoryStore() : new ModelFiles(Path.Combine(folder, "localstorage"))
        );
        var table = new ManagerTable();
        Features.Add(table);
        table.AddLinks();
        Root = new ModelRoot(kit, table, kit.Get<Scheduler>());
        Root.IsOnline.Value = true;
        Root.AllManagersInitialized.Value = true;
        Root.MakeAll(ManagerOrder.None);
        // Portraits may show before anything asks for it.
        Root.Get<ExternalAssetManager>();
        Root.ThemedAssetService.RegisterFeatureKeyTransformer(new SampleTheme(theme));
        if (theme is not null)
            _ = Root.ThemedAssetService.LoadThemeConfig(ThemedFeature.SeasonalTakeover, theme);
        foreach (var above in (string[])["scenes/UIRoot", "people/InlineNotifications"])
            Content.Load<SceneObject>(above).WaitInPlace()!.Clone(null);
    }

    public ModelRoot Root { get; }

    public void Dispose()
    {
        Root.Dispose();
        Root.Plenk.Dispose();
        _backend.Dispose();
    }

    private Plenk MakeKit(string language, string folder)
    {
        var kit = new Plenk.Builder(new PlenkSettings("7", "7", "1"));
        var mainThread = new EngineThreadDispatcher();
        SampleConnection? connection = null;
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
            all.Get<ServiceClientLexaNetworkAppId>(),
            new PurchaseSheet()
        ));
        kit.Set(_backend);
        kit.AddDecorator<WebClientBase>((_, client) => connection = new SampleConnection(client));
        kit.SetFactory(all =>
        {
            _ = all.Get<WebClientBase>();
            return connection!;
        });
        kit.AddDecorator<InAppPurchaseSettings>((_, settings) => settings with { Folder = folder });
        kit.Set(GameEventBus.Instance);
        kit.Set<IShippedFiles>(files);
        kit.Set<IProtoDatabase>(rows);
        var made = kit.Build(false);
        made.Get<LocalizationManager>().RegisterLocales();
        var locales = made.Get<LocaleSelectorBase>();
        locales.ChangeLocale(Locales.ByLanguage[language]);
        made.Get<TranslatorBase>().ReloadStrings(locales.CurrentLocale, null);
        return made;
    }
}
