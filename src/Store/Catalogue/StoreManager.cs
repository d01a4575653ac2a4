/*
 * Filters the economy's packages down to StorePackages, from which the sections and the small
 * store are built. Events about packages, products, offers, inventory and tile styles lead to
 * Update, which renews the list and AreCoinPacksKnown and then dispatches StoreUpdatedEvent.
 * CanBeSold is the test for the list, and IsPackageInStore adds the season's word for links.
 * InitializeInternal subscribes and fills the list for the first time; DeInitializeInternal
 * empties it.
 */
using Lexaloo.Board;
using Lexaloo.Common.Observables;

namespace Lexaloo.Store;

/// <summary>Knows what the player can buy now and where it stands in the store, and leads him through a purchase.</summary>
public sealed partial class StoreManager
    : InjectableBase,
        IEventSubscriber<PackagesUpdatedEvent>,
        IEventSubscriber<CoinProductsUpdatedEvent>,
        IEventSubscriber<OffersUpdatedEvent>,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<IapPackagesValidatedEvent>,
        IEventSubscriber<TileStylesToldEvent>,
        IEventSubscriber<InstantBuyEvent>,
        IEventSubscriber<PurchaseArrivedEvent>,
        IEventSubscriber<PurchaseRefusedEvent>,
        IEventSubscriber<JudgedLateEvent>
{
    private readonly DialogManager _dialogs;
    private readonly EconomyManager _economy;
    private readonly ExvoManager _experiments;
    private readonly NavigationManager _navigation;
    private readonly AdsFreePackageManager _adsFree;
    private readonly OffersManager _offers;
    private readonly CustomTilesManager _tiles;
    /// <summary>
    /// The managers behind these functions are asked for at each use, not in the constructor. The
    /// last two may be null: without an inventory manager profile frames stay for sale, and without
    /// a season nothing more keeps a link from selling.
    /// </summary>
    private readonly Func<SubscriptionsManager> _subscriptions;
    private readonly Func<TapjoyOfferwallUIManager> _offerwall;
    private readonly Func<QStoreManager> _webStore;
    private readonly Func<IInventoryUIManager?> _inventory;
    private readonly Func<IRewardsPassManager?> _season;

    public StoreManager(
        AdsFreePackageManager adsFree,
        DialogManager dialogs,
        EconomyManager economy,
        ExvoManager experiments,
        NavigationManager navigation,
        OffersManager offers,
        CustomTilesManager tiles,
        Func<SubscriptionsManager> subscriptions,
        Func<TapjoyOfferwallUIManager> offerwall,
        Func<QStoreManager> webStore,
        Func<IInventoryUIManager?> inventory,
        Func<IRewardsPassManager?> season,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_dialogs, _economy, _experiments, _navigation) = (dialogs, economy, experiments, navigation);
        (_adsFree, _offers, _subscriptions, _offerwall) = (adsFree, offers, subscriptions, offerwall);
        (_webStore, _inventory, _season, _tiles) = (webStore, inventory, season, tiles);
        // Made before Init, because Update, which InitializeInternal calls, writes to it.
        AreCoinPacksKnown = Own(new Knowledge(isOnline));
        Init(adsFree, dialogs, economy, experiments, navigation, offers, tiles);
    }

    /// <summary>What has a price and may be sold to this player, wherever it shows.</summary>
    public IReadOnlyList<PackageModel> StorePackages { get; private set; } = [];

    /// <summary>What coins cost. A new player may need some before it has been told.</summary>
    public Knowledge AreCoinPacksKnown { get; }

    /// <summary>Whether a link may sell it.</summary>
    public bool IsPackageInStore(PackageModel package) =>
        CanBeSold(package) && _season()?.IsForSale(package.PackageIdentifier) != false;

    /// <summary>Ends when everything has come that decides whether a link may sell a package.</summary>
    public async Task WhenKnown(string? packageId)
    {
        await Task.WhenAll(
            _offers.WhenOffersKnown,
            _experiments.WhenNetworkDataAvailable,
            _economy.HasFetchedInventorySinceColdLaunch.WhenValueIsTrueAsync(),
            _season()?.WhenSeasonKnown ?? Task.CompletedTask
        );
        // Looked up only after the first wait. A package for real money passes HasPrice only with
        // a localized cost, so that is awaited too; for one that costs coins, or isn't found, the
        // task ends here.
        if (_economy.GetPackageModel(packageId) is { IsIap: true } package)
            await package.WhenLocalizedCost;
    }

    public void OnEvent(PackagesUpdatedEvent eventData) => Update();

    public void OnEvent(CoinProductsUpdatedEvent eventData) => Update();

    /// <summary>
    /// AdsFreePackageManager sends this too when its experiment has come, since its answer about
    /// the bundle may then be another.
    /// </summary>
    public void OnEvent(OffersUpdatedEvent eventData) => Update();

    public void OnEvent(IapPackagesValidatedEvent eventData) => Update();

    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        // Without a change the list isn't rebuilt, and listeners get no StoreUpdatedEvent.
        if (eventData.HasChanged)
            Update();
    }

    /// <summary>The last piece takes those that are for sale along, and a style the offers with it.</summary>
    public void OnEvent(TileStylesToldEvent eventData)
    {
        // Tests the packages now listed and rebuilds only if one of them has to go. An empty list
        // passes, so nothing happens then.
        if (!StorePackages.All(CanBeSold))
            Update();
    }

    protected override void InitializeInternal()
    {
        Events.Add<PackagesUpdatedEvent>(this);
        Events.Add<CoinProductsUpdatedEvent>(this);
        Events.Add<OffersUpdatedEvent>(this);
        Events.Add<InventoryUpdatedEvent>(this);
        Events.Add<IapPackagesValidatedEvent>(this);
        Events.Add<TileStylesToldEvent>(this);
        Events.Add<InstantBuyEvent>(this);
        Events.Add<PurchaseArrivedEvent>(this);
        Events.Add<PurchaseRefusedEvent>(this);
        Events.Add<JudgedLateEvent>(this);
        // Packages may be there already; without this the list would stay empty until the next
        // event.
        Update();
    }

    protected override void DeInitializeInternal()
    {
        StorePackages = [];
        _arrivals.Clear();
        // Update can only turn this on, so it has to be turned off here.
        AreCoinPacksKnown.Value = false;
    }

    private void Update()
    {
        // The list has to come first, as GetMiniStorePackages reads it through the sections, and
        // the event last, so that listeners find both values renewed.
        StorePackages = [.. _economy.PackageMap.Values.Where(CanBeSold)];
        // Stays true once there has been a pack, even if a later list has none.
        AreCoinPacksKnown.Value |= GetMiniStorePackages().Count > 0;
        GameEventBus.Instance.Dispatch(StoreUpdatedEvent.Instance);
    }

    private bool CanBeSold(PackageModel package) => HasPrice(package) && IsPackageValidForStore(package);

    /// <summary>What costs money can be bought once the device's store has named its price.</summary>
    private static bool HasPrice(PackageModel package) =>
        package.IsIap ? !string.IsNullOrEmpty(package.LocalizedCost) : package.CoinCost > 0;

    /// <summary>
    /// Each line must be of a supported product, even one with quantity 0, and at least one needs a
    /// quantity above 0. An offer has to pass twice: it must not be an invalid one, and GetOffer
    /// must find it with IsValidForStore set. Packages whose id starts like a profile frame's are
    /// left out while the inventory's V2 is enabled.
    /// </summary>
    private bool IsPackageValidForStore(PackageModel package) =>
        package.PackageProducts.Any(static line => line.Quantity > 0)
        && package.PackageProducts.All(line => _economy.IsProductSupported(line.ProductIdentifier))
        && !IsOfNoUse(package)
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

    /// <summary>Pieces for any style, or a frame, and the player has all of them.</summary>
    private bool IsOfNoUse(PackageModel package) =>
        package.PackageProducts is [{ ProductIdentifier: var product }]
        && (
            product == CustomTilesManager.AnyPiece
                ? _tiles.HasAllPieces
                : EconomyManager.IsProductCustomProfileFrame(product) && _economy.HasProduct(product)
        );
}
