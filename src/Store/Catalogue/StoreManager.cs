namespace Lexaloo.Store;

/// <summary>Knows what the player can buy now and where it stands in the store, and leads him through a purchase.</summary>
public sealed partial class StoreManager
    : InjectableBase,
        IEventSubscriber<PackagesUpdatedEvent>,
        IEventSubscriber<CoinProductsUpdatedEvent>,
        IEventSubscriber<OffersUpdatedEvent>,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<IapPackagesValidatedEvent>,
        IEventSubscriber<InstantBuyEvent>,
        IEventSubscriber<PurchaseArrivedEvent>,
        IEventSubscriber<JudgedLateEvent>
{
    private readonly DialogManager _dialogs;
    private readonly EconomyManager _economy;
    private readonly IExvoManager _experiments;
    private readonly NavigationManager _navigation;
    private readonly AdsFreePackageManager _adsFree;
    private readonly OffersManager _offers;
    private readonly Func<SubscriptionsManager> _subscriptions;
    private readonly Func<TapjoyOfferwallUIManager> _offerwall;
    private readonly Func<QStoreManager> _webStore;
    private readonly Func<IInventoryUIManager?> _inventory;
    private readonly EventSubscriptions _events = new();

    public StoreManager(
        AdsFreePackageManager adsFree,
        DialogManager dialogs,
        EconomyManager economy,
        ExvoManager experiments,
        NavigationManager navigation,
        OffersManager offers,
        Func<SubscriptionsManager> subscriptions,
        Func<TapjoyOfferwallUIManager> offerwall,
        Func<QStoreManager> webStore,
        Func<IInventoryUIManager?> inventory
    )
    {
        (_dialogs, _economy, _experiments, _navigation) = (dialogs, economy, experiments, navigation);
        (_adsFree, _offers, _subscriptions, _offerwall) = (adsFree, offers, subscriptions, offerwall);
        (_webStore, _inventory) = (webStore, inventory);
        Init(adsFree, dialogs, economy, experiments, navigation, offers);
    }

    /// <summary>What has a price and may be sold to this player, wherever it shows.</summary>
    public IReadOnlyList<PackageModel> StorePackages { get; private set; } = [];

    public bool IsPackageInStore(PackageModel package) => StorePackages.Contains(package);

    public void OnEvent(PackagesUpdatedEvent eventData) => Update();

    public void OnEvent(CoinProductsUpdatedEvent eventData) => Update();

    public void OnEvent(OffersUpdatedEvent eventData) => Update();

    public void OnEvent(IapPackagesValidatedEvent eventData) => Update();

    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        if (eventData.HasChanged)
            Update();
    }

    protected override void InitializeInternal()
    {
        _events.Add<PackagesUpdatedEvent>(this);
        _events.Add<CoinProductsUpdatedEvent>(this);
        _events.Add<OffersUpdatedEvent>(this);
        _events.Add<InventoryUpdatedEvent>(this);
        _events.Add<IapPackagesValidatedEvent>(this);
        _events.Add<InstantBuyEvent>(this);
        _events.Add<PurchaseArrivedEvent>(this);
        _events.Add<JudgedLateEvent>(this);
        Update();
    }

    protected override void DeInitializeInternal()
    {
        _events.End();
        StorePackages = [];
    }

    private void Update()
    {
        StorePackages = [.. _economy.PackageMap.Values.Where(HasPrice).Where(IsPackageValidForStore)];
        GameEventBus.Instance.Dispatch(StoreUpdatedEvent.Instance);
    }

    /// <summary>What costs money can be bought once the device's store has named its price.</summary>
    private static bool HasPrice(PackageModel package) =>
        package.IsIap ? !string.IsNullOrEmpty(package.LocalizedCost) : package.CoinCost > 0;

    private bool IsPackageValidForStore(PackageModel package) =>
        package.PackageProducts.Any(static line => line.Quantity > 0)
        && package.PackageProducts.All(line => _economy.IsProductSupported(line.ProductIdentifier))
        && !_adsFree.IsDisabledAdsFreePackage(package.PackageIdentifier)
        && !_offers.IsPackageAnInvalidOffer(package.PackageIdentifier)
        && (
            !_offers.IsPackageAnOffer(package.PackageIdentifier)
            || _offers.GetOffer(package.PackageIdentifier)?.IsValidForStore == true
        )
        && !_subscriptions().IsPackageAnInvalidSubscription(package)
        && !(
            package.PackageIdentifier.StartsWith(EconomyManager.ProfileFrameIdentifier, StringComparison.Ordinal)
            && _inventory()?.IsV2Enabled == true
        );
}
