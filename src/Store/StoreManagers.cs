/*
 * Registers factories for the managers of the store, its offers, subscriptions, tile styles and
 * ads in a ManagerTable, and gives ModelRoot short names for some of them. AddStore enters a
 * message topic and then chains the factories, with AddAds called in the middle of the chain. A
 * factory receives the root and asks it for whatever its manager needs, so the managers find each
 * other through the root. Some factories ask for managers that are added further down, so the
 * chain is not sorted by dependency.
 */
using Brisko.Ads.Engine;
using Lexaloo.Board;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Store;

public static class StoreManagers
{
    /// <summary>
    /// The properties keep nothing here: each read calls Get again. GetWayTo walks through Managers
    /// in their order, asks those that are an IThingSource and stops at the first answer that is
    /// not null. With the answers null, A and B it returns A, and the third source is not asked.
    /// Null means that no source knows a way to the product.
    /// </summary>
    extension(ModelRoot root)
    {
        public OffersManager OffersManager => root.Get<OffersManager>();
        public StoreManager StoreManager => root.Get<StoreManager>();
        // Its factory stands in AddAds. AddStore calls that without arguments, so consent and
        // device are null there.
        public AdsManager AdsManager => root.Get<AdsManager>();
        // Its factory takes AdsManager and RewardsUIManager as finished objects, so neither of
        // their factories may ask for this one, or the three would form a circle.
        public WatchToEarnUIManager WatchToEarnUIManager => root.Get<WatchToEarnUIManager>();
        // Gets the after-ad offers as a function over root.Managers. The managers are therefore
        // looked through when that function is called, not while this one is being built.
        public AfterAdOffersUIManager AfterAdOffersUIManager => root.Get<AfterAdOffersUIManager>();
        public NewUserAdsFreePackageUIManager NewUserAdsFreePackageUIManager =>
            root.Get<NewUserAdsFreePackageUIManager>();
        public EnableBannerAdsForCoinsManager EnableBannerAdsForCoinsManager =>
            root.Get<EnableBannerAdsForCoinsManager>();
        // Added last, yet the factories of EnableBannerAdsForCoinsManager and WatchToEarnUIManager
        // further up take it as a finished object. Its own factory must not ask for either of
        // them.
        public RewardsUIManager RewardsUIManager => root.Get<RewardsUIManager>();
        // StoreManager receives this one as the uncalled method root.Get<SubscriptionsManager>, so
        // it can be built without asking for it first.
        public SubscriptionsManager SubscriptionsManager => root.Get<SubscriptionsManager>();
        // Needs a finished StoreManager, but gets the store features as a function. A manager that
        // is an IStoreFeature may thus depend on this one without closing a circle.
        public StoreUIManager StoreUIManager => root.Get<StoreUIManager>();
        public CustomTilesUIManager CustomTilesUIManager => root.Get<CustomTilesUIManager>();

        /// <summary>To where the player can get it.</summary>
        public Action? GetWayTo(string productId) =>
            root
                .Managers.OfType<IThingSource>()
                .Select(source => source.GetWayTo(productId))
                .FirstOrDefault(static way => way is not null);
    }

    /// <summary>
    /// In these factories a property or a called Get hands over a finished manager, while Get or
    /// Find without parentheses hands over a function to be called later. Keep the second form
    /// where it stands: a direct argument would have the other manager built first, which can close
    /// a circle. The table comes back at the end, so the caller can go on chaining.
    /// </summary>
    public static ManagerTable AddStore(this ManagerTable table)
    {
        // Happens as soon as AddStore is called, and goes into HubletTopics instead of the table.
        // The JSON of the message is not read: whatever it holds, the result is a new
        // OffersOpenedHubletEvent.
        HubletTopics.Add("hqx|offers", static (JObject _) => new OffersOpenedHubletEvent());
        // These lambdas are static and can't capture anything, so the root is their way to other
        // managers. The one in AddAds can't be static, because it holds on to consent and device.
        return table
            .Add(static root => new OffersManager(
                root.ConfigManager,
                root.CustomTilesManager,
                root.EconomyManager,
                root.ExvoManager,
                root.Plenk.Get<LocalizationManager>(),
                root.FeatureProgressionManager,
                root.RealtimeScheduler,
                root.IsOnline
            ))
            .Add(static root => new AdsFreePackageManager(root.EconomyManager, root.ExvoManager))
            .Add(static root => new NewUserAdsFreePackageUIManager(
                root.RemoteStorageManager,
                root.ExvoManager,
                root.GamesManager,
                root.EconomyManager,
                root.StoreManager,
                root.DialogManager
            ))
            .Add(static root => new AfterAdOffersUIManager(
                root.ExvoManager,
                root.EconomyManager,
                root.StoreManager,
                root.DialogManager,
                root.GameboardManager,
                () => root.Managers.OfType<IAfterAdOffer>()
            ))
            .Add(static root => new EnableBannerAdsForCoinsManager(
                root.EconomyManager,
                root.ExvoManager,
                root.DialogManager,
                root.RewardsUIManager,
                root.InboxManager
            ))
            .Add(static root => new SubscriptionsManager(root.EconomyManager, root.ExvoManager, root.UserManager))
            .Add(static root => new QStoreManager(
                root.Plenk.Get<IAPPurchaseService>(),
                root.ConfigManager,
                root.LoginManager,
                root.EconomyManager,
                root.ExvoManager,
                root.FeatureProgressionManager,
                root.Plenk.Get<IProtoDatabase>()
            ))
            .Add(static root => new QStoreUIManager(
                root.Get<QStoreManager>(),
                root.RemoteStorageManager,
                root.ConfigManager,
                root.UserManager,
                root.EconomyManager,
                root.DialogManager,
                root.NavigationManager
            ))
            .Add(static root => new TapjoyOfferwallManager(
                null,
                root.ExvoManager,
                root.UserManager,
                root.SettingsManager,
                root.FeatureProgressionManager
            ))
            .Add(static root => new TapjoyOfferwallUIManager(
                root.Get<TapjoyOfferwallManager>(),
                root.ExvoManager,
                root.UserManager,
                root.EconomyManager,
                root.ConfigManager,
                root.DialogManager,
                root.DeepLinkManager,
                root.RemoteStorageManager,
                root.Plenk.Get<AppInfo>()
            ))
            .Add(static root => new StoreManager(
                root.Get<AdsFreePackageManager>(),
                root.DialogManager,
                root.EconomyManager,
                root.ExvoManager,
                root.NavigationManager,
                root.OffersManager,
                root.CustomTilesManager,
                root.Get<SubscriptionsManager>,
                root.Get<TapjoyOfferwallUIManager>,
                root.Get<QStoreManager>,
                root.Find<IInventoryUIManager>,
                root.Find<IRewardsPassManager>,
                root.IsOnline
            ))
            .Add(static root => new StoreUIManager(
                root.StoreManager,
                root.DialogManager,
                root.NavigationManager,
                root.EconomyManager,
                root.DeepLinkManager,
                root.EnableBannerAdsForCoinsManager,
                () => root.Managers.OfType<IStoreFeature>()
            ))
            .Add(static root => new CustomTilesUIManager(
                root.CustomTilesManager,
                root.EconomyManager,
                root.GamesManager,
                root.DialogManager,
                root.DeepLinkManager
            ))
            .Add(static root => new AdsThrottlingManager(
                root.ExvoManager,
                root.GamesManager,
                root.EconomyManager,
                root.ChallengesManager
            ))
            .AddAds()
            .Add(static root => new WatchToEarnUIManager(
                root.AdsManager,
                root.ConfigManager,
                root.ExvoManager,
                root.EconomyManager,
                root.DialogManager,
                root.RewardsUIManager,
                root.RewardsManager,
                root.RemoteStorageManager,
                new RewardedAdsService(root.Plenk.Get<IQSRService>()),
                root.Find<ICompliancePortal>,
                root.Get<TapjoyOfferwallUIManager>,
                root.Find<PopupEventsTriggersManager>,
                root.RealtimeScheduler
            ))
            .Add(static root => new WatchToEarnPowerupsUIManager(
                root.WatchToEarnUIManager,
                root.ExvoManager,
                root.GameboardManager,
                root.WordClueManager,
                root.PowerupManager,
                root.Plenk.Get<IProtoDatabase>()
            ))
            .Add(static root => new RewardsUIManager(
                root.DialogManager,
                root.EconomyManager,
                root.MysteryBoxManager,
                root.RewardsManager,
                root.CustomTilesManager,
                root.Plenk.Get<IProtoDatabase>(),
                root.Get<Outbox>()
            ));
    }

    /// <param name="consent">None where nobody else learns of players.</param>
    public static ManagerTable AddAds(
        this ManagerTable table,
        IConsentPlatform? consent = null,
        INativeAdLayer? device = null
    ) =>
        table.Add(root => new AdsManager(
            AdStart.Create(root, consent, device),
            () => AdStart.Describe(root),
            root.ConfigManager,
            root.EconomyManager,
            root.ExvoManager,
            root.Get<AdsThrottlingManager>,
            root.Plenk.Get<IProtoDatabase>(),
            root.IsOnline
        ));
}
