using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Track;

namespace Brisko.Payments.IAP.Impl;

/// <summary>The purchases of this device, at the store of the settings.</summary>
public sealed partial class InAppPurchaser : InAppPurchaserBase, IPurchaseOutcomes
{
    private readonly InAppPurchaseSettings _settings;
    private readonly InAppPurchaseService _service;
    private readonly ServiceClientBase _serviceClient;
    private readonly TrackServiceBase _trackService;
    private readonly PassthroughDataRepository _requests;
    private readonly CachedCatalog? _initialCatalog;
    private readonly PurchasableCatalog _catalog;
    private readonly ProductFetcher _productFetcher;
    private readonly RiskScreen _riskScreen;
    private readonly RetryHelper<Result> _storeInitRetryer;
    private readonly string _sessionId = $"s-{Guid.NewGuid()}";
    private Task<Result>? _storeInitTask;
    private Vrid _player;
    private bool _isDisposed;

    /// <param name="initialCatalog">The text of the catalogue that comes with the app.</param>
    public InAppPurchaser(
        CatalogService catalogService,
        InAppPurchaseService service,
        TrackServiceBase trackService,
        InAppPurchaseSettings settings,
        PreferencesBase preferences,
        ServiceClientBase serviceClient,
        INativePlugins plugins,
        string? initialCatalog
    )
    {
        _settings = settings;
        _service = service;
        _serviceClient = serviceClient;
        _trackService = trackService;
        _initialCatalog = ReadInitialCatalog(initialCatalog);
        _requests = new PassthroughDataRepository(
            preferences,
            settings.PassthroughDataRepositoryFileKey,
            settings.PurchaseRequestsPreferencesKey
        );
        _catalog = new PurchasableCatalog(new CatalogCache(settings.CachedCatalogFilePath), trackService, _sessionId);
        Store = StoreFactory.Create(new StoreContext(this, service, trackService, settings, _requests, plugins));
        _productFetcher = new ProductFetcher(catalogService, Store, _catalog, trackService, settings);
        _riskScreen = new RiskScreen(
            service,
            serviceClient,
            trackService,
            new ScreenCache(settings.ScreenResultCacheFilePath, settings.ScreenResultCacheTime),
            settings.ActiveStoreName
        );
        serviceClient.Ready += OnPlayerReady;
        _storeInitRetryer = settings.StoreInitRetries.Apply(InitializeStore, Log, settings.ThreadDispatcher);
        if (settings.InitializeInAppPurchaserOnConstruct)
            Initialize();
    }

    internal StoreBase Store { get; }

    /// <summary>Names this start of the app in events.</summary>
    internal string SessionId => _sessionId;

    private static LoggerBase Log => Log<InAppPurchaser>.Instance;

    public override Task<Result> Initialize()
    {
        if (_storeInitTask != null)
        {
            Log.Warn("Initialize() was already called");
            return _storeInitTask;
        }
        LogInitialization("started");
        RaiseCatalogUpdated(_catalog.Begin(_initialCatalog));
        _storeInitTask = ReachStore();
        FetchProducts().LogIfAnyErrors(Log, nameof(FetchProducts));
        return _storeInitTask;
    }

    public override void Dispose()
    {
        if (_isDisposed)
            return;
        _isDisposed = true;
        _serviceClient.Ready -= OnPlayerReady;
        _refresh?.Cancel();
        _storeInitRetryer.Stop();
        Store.TransactionFactory.Stop();
        Store.Dispose();
    }

    private CachedCatalog? ReadInitialCatalog(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return null;
        var catalog = CatalogText.Read(text, _settings.ClientSharedKey);
        if (catalog.IsSuccessful)
            return new CachedCatalog(
                [.. catalog.SuccessValue.Products.Select(product => new PurchasableItem(product))],
                catalog.SuccessValue.Time
            );
        Log.Warn("The catalogue that came with the app can't be used. {0}", catalog.ErrorInfo.Message);
        return null;
    }

    private async Task<Result> ReachStore()
    {
        await WaitForPlayer();
        LogInitialization("store_started");
        var result = await _storeInitRetryer.RunTask();
        if (!result.IsSuccessful)
            Log.Error("Begin store initialization failed, result={0} code=initialization_failed", result);
        return result;
    }

    /// <summary>Purchases belong to somebody, so the store is reached once anybody is logged in.</summary>
    private async Task WaitForPlayer()
    {
        await _serviceClient.WaitForReady();
        while (!_serviceClient.HasUserAuth)
        {
            var next = new TaskCompletionSource();
            EventHandler onReady = (_, _) => next.TrySetResult();
            _serviceClient.Ready += onReady;
            await next.Task;
            _serviceClient.Ready -= onReady;
        }
    }

    /// <summary>What one player has bought is no business of the next. The store tells the first one again.</summary>
    private void OnPlayerReady(object? sender, EventArgs e)
    {
        if (_serviceClient.Session is not { } session || session.Vrid == _player)
            return;
        _player = session.Vrid;
        _completed.Clear();
        Store.TransactionFactory.Stop();
    }

    private async Task<Result> InitializeStore()
    {
        var result = await Store.Initialize();
        if (!result.IsSuccessful)
        {
            LogInitialization("failed", result.ErrorInfo.Message);
            return result;
        }
        LogInitialization("succeed");
        if (Store.CanAccessInflightPurchases)
            Store.PruneNonInflightPassthroughData();
        _requests.RemoveOld();
        Store.PostInitialize();
        return result;
    }

    /// <returns>Null when the store is there, else what hinders it.</returns>
    private async Task<string?> FindStoreProblem()
    {
        try
        {
            var whenReady = await _storeInitTask!.Timeout(_settings.StoreInitTimeout, _settings.ThreadDispatcher);
            return (await whenReady).IsSuccessful ? null : "Store failed to initialize.";
        }
        catch (OperationCanceledException)
        {
            return "Store init timed out.";
        }
    }

    private void LogInitialization(string phylum, string? reason = null) =>
        _trackService.LogStep(
            "initialize",
            phylum,
            InAppPurchaseService.SdkVersion,
            _settings.GameVersion,
            reason,
            _sessionId
        );
}
