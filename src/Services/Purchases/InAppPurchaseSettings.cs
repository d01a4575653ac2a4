using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Payments.IAP.Impl;

namespace Brisko.Payments.IAP;

/// <summary>What the app chooses about purchases. One record for the whole kit, which only reads it.</summary>
public record InAppPurchaseSettings
{
    private static readonly TimeSpan FiveMinutes = TimeSpan.FromMinutes(5);

    /// <summary>By which store, name in requests and whether it belongs to a phone.</summary>
    private static readonly Dictionary<Store, (string Name, bool IsMobile)> Stores = new()
    {
        [Store.Apple] = ("apple", true),
        [Store.AppleMac] = ("apple_mac", true),
        [Store.GooglePlay] = ("google_play", true),
        [Store.Amazon] = ("amazon", true),
        [Store.Facebook] = ("facebook", false),
        [Store.Microsoft] = ("microsoft", true),
        [Store.Simulator] = ("simulator", true),
        [Store.DirectPay] = ("direct_pay", false),
        [Store.Steam] = ("steam", false),
        [Store.MicrosoftUWP] = ("microsoft_store", false),
        [Store.StripeAndroid] = ("direct_pay_android", true),
    };

    public Platform Platform { get; init; } = Platform.Android;

    public Environment Environment { get; init; }

    /// <summary>Which of the back ends for developers is meant.</summary>
    public int DevEnvironmentSlice { get; init; } = 1;

    /// <summary>Null for the store of the platform.</summary>
    public AndroidStore? AndroidStoreOverride { get; init; }

    /// <summary>Where the catalogue is: a host name, which is asked over HTTPS, or a whole address.</summary>
    public string CatalogHost { get; init; } = "payments.brisko.example";

    /// <summary>By which damage to the catalogue shows. Whoever has the app has it too.</summary>
    public string ClientSharedKey { get; init; } = "";

    public string BriskoAppId { get; init; } = "";

    public string GameVersion { get; init; } = "";

    public string GooglePublicKey { get; init; } = "";

    /// <summary>Tells apart several catalogues of one store; empty for the only one.</summary>
    public string GameSkuLabel { get; init; } = "";

    /// <summary>Whether stores are told who buys, as a number that says nothing of the player.</summary>
    public bool DetectIrregularActivity { get; init; } = true;

    public bool InitializeInAppPurchaserOnConstruct { get; init; } = true;

    /// <summary>The folder of the catalogue that was read last and of the verdicts on players.</summary>
    public string Folder { get; init; } = "";

    public string PassthroughDataRepositoryFileKey { get; init; } = "passthrough_data_repository";

    /// <summary>Where earlier versions kept the same.</summary>
    public string PurchaseRequestsPreferencesKey { get; init; } = "IAPPurchaseRequestsCache";

    public TimeSpan CatalogTimeout { get; init; } = TimeSpan.FromSeconds(10);

    public TimeSpan StoreInitTimeout { get; init; } = TimeSpan.FromSeconds(15);

    public TimeSpan StoreFetchProductsTimeout { get; init; } = TimeSpan.FromSeconds(10);

    /// <summary>How long a verdict on a player counts when the back end can't be asked.</summary>
    public TimeSpan ScreenResultCacheTime { get; init; } = TimeSpan.MaxValue;

    public RetryPolicy CatalogRetries { get; init; } = new(3, Seconds(1), 2, Seconds(1));

    public RetryPolicy StoreCatalogRetries { get; init; } = new(3, Seconds(5), 2, Seconds(60));

    public RetryPolicy StoreInitRetries { get; init; } = new(int.MaxValue, Seconds(1), 2, FiveMinutes);

    /// <summary>After a success the longest pause follows, after failures growing ones.</summary>
    public RetryPolicy RefreshCatalogRetries { get; init; } = new(int.MaxValue, Seconds(1), 2, FiveMinutes);

    public RetryPolicy SubscriptionIntroPricingEligibilityRetries { get; init; } = new(2, Seconds(5), 2, Seconds(10));

    /// <summary>For a purchase that opens, whose player waits meanwhile.</summary>
    public RetryPolicy OpenPurchaseRetries { get; init; } = new(0, Seconds(2), 2, Seconds(2));

    /// <summary>For telling the back end of a purchase.</summary>
    public RetryPolicy TransactionRetries { get; init; } = new(100, Seconds(60), 2, FiveMinutes);

    /// <summary>For telling the app of it.</summary>
    public RetryPolicy CompleteTransactionRetries { get; init; } =
        new(10, TimeSpan.FromMilliseconds(60), 2, Seconds(1));

    public string InitialWebCurrency { get; init; } = "USD";

    public string InitialWebLocale { get; init; } = "en_US";

    public string InitialWebCountry { get; init; } = "US";

    public ISimulatorStoreController SimulatorStoreController { get; init; } = new SimulatorStoreControllerDefault();

    public IAppleStoreAdapter AppleStoreAdapter { get; init; } = new AppleStoreAdapter();

    public ThreadDispatcherBase? ThreadDispatcher { get; init; }

    public virtual Store Store =>
        AndroidStoreOverride switch
        {
            AndroidStore.GooglePlay => Store.GooglePlay,
            AndroidStore.Amazon => Store.Amazon,
            AndroidStore.Stripe => Store.StripeAndroid,
            _ => Platform == Platform.Amazon ? Store.Amazon : Store.GooglePlay,
        };

    public string ActiveStoreName => Stores[Store].Name;

    public bool IsActiveStoreMobile => Stores[Store].IsMobile;

    /// <summary>Whether the back end is told what belongs to a purchase once, when it begins, and not with the receipt.</summary>
    public bool SendMetadataOnlyInInitialize => Store is Store.Apple or Store.AppleMac or Store.GooglePlay;

    public string GameSku => ActiveStoreName.ToUpperInvariant() + (GameSkuLabel.Length == 0 ? "" : $"-{GameSkuLabel}");

    public string CatalogFile => $"{GameSku}.json";

    public string CatalogUrl =>
        (CatalogHost.Contains("://", StringComparison.Ordinal) ? CatalogHost.TrimEnd('/') : $"https://{CatalogHost}")
        + Environment switch
        {
            Environment.Production or Environment.Local => "",
            Environment.Staging or Environment.Staging2 => "/staging",
            _ => "/smoke",
        }
        + $"/catalog/{BriskoAppId}/{CatalogFile}";

    /// <summary>What the paths of the purchase back end begin with.</summary>
    public string ServiceName =>
        Environment switch
        {
            Environment.Production or Environment.Local => "iap",
            Environment.Staging => "iap-staging",
            Environment.Staging2 => "iap-staging-2",
            Environment.Smoke => "iap-smoke",
            Environment.Dev => DevEnvironmentSlice == 1 ? "iap-dev" : $"iap-dev-{DevEnvironmentSlice}",
            _ => $"iap-smoke-{Environment - Environment.Smoke + 1}",
        };

    internal string CachedCatalogFilePath => Path.Combine(Folder, "IAP", "cachedCatalog.json");

    internal string ScreenResultCacheFilePath => Path.Combine(Folder, "screen.json");

    private static TimeSpan Seconds(int count) => TimeSpan.FromSeconds(count);
}
