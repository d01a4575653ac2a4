namespace Lexaloo.Store;

/// <summary>Says what the store's screen shows, opens the small store, and takes the wishes of their cards.</summary>
public sealed partial class StoreUIManager : InjectableBase, IMiniStore, IDeepLinkHandler
{
    private readonly StoreManager _store;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly EconomyManager _economy;
    private readonly EnableBannerAdsForCoinsManager _banners;
    private readonly Func<IEnumerable<IStoreFeature>> _features;
    private (DialogController Dialog, string Context, string Source)? _miniStore;

    /// <param name="features">What else stands in the store.</param>
    public StoreUIManager(
        StoreManager store,
        DialogManager dialogs,
        NavigationManager navigation,
        EconomyManager economy,
        DeepLinkManager links,
        EnableBannerAdsForCoinsManager banners,
        Func<IEnumerable<IStoreFeature>> features
    )
    {
        (_store, _dialogs, _navigation, _economy, _features) = (store, dialogs, navigation, economy, features);
        _banners = banners;
        links.RegisterDeepLinkHandler(DeepLinkHandler.StoreUIManager, this);
        Init(store, dialogs, navigation, economy, links, banners);
    }

    private static int CoinPacksInRow => Display.IsTablet ? 4 : 3;

    private (DialogController Dialog, string Context, string Source)? OpenMiniStore =>
        _miniStore is { Dialog.IsClosed: false } open ? open : null;

    /// <summary>What the player hasn't seen in the store yet.</summary>
    public static IEnumerable<PackageModel> NewPackagesIn(IEnumerable<StoreSectionPackagesModel> sections) =>
        sections
            .SelectMany(static section => section.Data)
            .SelectMany(static section => section.Packages)
            .Where(static package => package is { IsNew: true, IsSeen: false });

    /// <summary>What waits in the store, in a word.</summary>
    public string? TabText =>
        _features().Select(static feature => feature.TabText).FirstOrDefault(text => text != null);

    public IReadOnlyList<StoreSectionPackagesModel> GetSectionsInOrder()
    {
        var (best, others) = _store.GetPremiumSections();
        StoreSectionPackagesModel[] all =
        [
            new(StoreSectionType.BestOffers, best),
            new(StoreSectionType.PremiumOffers, others),
            new(
                StoreSectionType.CoinPacks,
                [.. _store.GetPackageSectionsForTab(StoreTabType.Coins).SelectMany(ToRows)],
                ShouldShowInfo: true
            ),
            new(StoreSectionType.PowerupsInGame, [new StorePackageSectionModel("", StorePackageSectionType.Default)]),
            .. _features().SelectMany(static feature => feature.StoreSections),
        ];
        return
        [
            .. _store
                .SingleListSectionSort.Select(name => Array.Find(all, section => section.Name == name))
                .OfType<StoreSectionPackagesModel>()
                .Where(static section => section.Data.Count > 0),
        ];
    }

    /// <summary>Sells coins above whatever the player is doing.</summary>
    /// <param name="context">What he wanted to do.</param>
    /// <param name="source">Why he can't, as in "out_of_coins".</param>
    /// <param name="productKey">What he lacks; only coins are sold here.</param>
    /// <returns>None as long as it isn't known what they cost, for which the player waits.</returns>
    public DialogController? ShowMiniStore(
        string context,
        string source,
        string productKey,
        bool shouldShowFullStoreButton
    )
    {
        if (OpenMiniStore is { } open)
            return open.Dialog;
        var packages = productKey == EconomyManager.StoreCoinProductId ? _store.GetMiniStorePackages() : [];
        if (packages.Count == 0 && _store.AreCoinPacksKnown.IsAwaited)
        {
            ShowOnceKnown().DoNotAwait(Log<StoreUIManager>.Instance);
            return null;
        }
        if (packages.Count == 0)
        {
            Log<StoreUIManager>.Error("No packages available for product {0}, {1} in {2}", productKey, source, context);
            return _dialogs.SpawnStandardDialog("MiniStoreErrorDialog");
        }
        var dialog = _dialogs.SpawnDialogWithData<MiniStoreViewModel>(
            packages,
            shouldShowFullStoreButton,
            context,
            source
        );
        _miniStore = dialog is null ? null : (dialog, context, source);
        return dialog;

        async Task ShowOnceKnown()
        {
            await _store.AreCoinPacksKnown.WhenNotAwaited().WrapWithLoadingPage(_dialogs);
            ShowMiniStore(context, source, productKey, shouldShowFullStoreButton);
        }
    }

    /// <summary>Whether the player has so many coins. If not, he can buy some first.</summary>
    public async Task<bool> CanPay(Price price)
    {
        if (await _economy.CanPay(price))
            return true;
        await (OpenMiniStore?.Dialog).UntilClosed();
        return _economy.CoinBalance >= price.Count;
    }

    void IMiniStore.Show(string context, string source, string productKey, bool shouldShowFullStoreButton) =>
        ShowMiniStore(context, source, productKey, shouldShowFullStoreButton);

    /// <summary>For the cards of both stores. The small one closes when the player has what he came for.</summary>
    public async Task<PurchaseOutcome> PurchasePackage(PackageModel package, string context)
    {
        if (OpenMiniStore is not { } miniStore)
            return await _store.PurchasePackage(package, context, () =>
                _economy.ShowMore(new Price(package.CoinCost, context) { LeadsToStore = false })
            );
        TrackMiniStorePurchase(package, miniStore.Context);
        var outcome = await _store.PurchasePackage(package, miniStore.Source);
        if (outcome == PurchaseOutcome.Completed)
            miniStore.Dialog.Close();
        return outcome;
    }

    /// <summary>Whoever starts the game by a link is here before the answers that tell what is for sale.</summary>
    public Task WhenKnown(DeepLinkParameters parameters) => _store.WhenKnown(parameters.LxPackageID);

    /// <summary>Offers the package that a link names. The link has been followed then, whatever the player does.</summary>
    public Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        // What is offered for banners stands in a dialog of its own.
        if (parameters.LxPackageID != EnableBannerAdsForCoinsManager.PackageId)
            _navigation.NavigateTo(NavigationRoute.Store);
        if (parameters.LxPackageID == EnableBannerAdsForCoinsManager.PackageId)
        {
            _banners.ShowOfferDialog(
                parameters.LxInboxMessageID is null ? EnableBannerAdsOfferSource.IAD : EnableBannerAdsOfferSource.Inbox
            );
        }
        else if (_economy.GetPackageModel(parameters.LxPackageID) is { } package && _store.IsPackageInStore(package))
        {
            PurchaseLinked(package).DoNotAwait(Log<StoreUIManager>.Instance);
        }
        else
        {
            Log<StoreUIManager>.Warn("A link leads to {0}, which nobody sells", parameters.LxPackageID);
            _dialogs.SpawnStandardDialog("DeepLinkPurchaseFailDialog");
        }
        return Task.CompletedTask;
    }

    protected override void InitializeDefaults() => _miniStore = null;

    private async Task PurchaseLinked(PackageModel package)
    {
        if (await PurchasePackage(package, "deeplink") == PurchaseOutcome.Completed)
            StoreTaxonomy.TrackLinkedOfferBuy(package.PackageIdentifier);
    }

    /// <summary>All rows have as many packs as the last one, if that can be, so that all are equally wide.</summary>
    private static IEnumerable<StorePackageSectionModel> ToRows(StorePackageSectionModel section)
    {
        var rows = (section.Packages.Count + CoinPacksInRow - 1) / CoinPacksInRow;
        return section
            .Packages.Chunk((section.Packages.Count + rows - 1) / rows)
            .Select(row => section with { Packages = row });
    }

    private void TrackMiniStorePurchase(PackageModel package, string context)
    {
        var isCoinPack = StoreManager.GetTabTypeForTabId(package.StoreTab) == StoreTabType.Coins;
        var coins = package
            .PackageProducts.FirstOrDefault(static line => line.ProductIdentifier == EconomyManager.StoreCoinProductId)
            ?.Quantity
            ?? 0;
        StoreTaxonomy.TrackCoinMinistoreBuyClick(
            isCoinPack ? "coin_pack" : "bundle_offer",
            _store.GetNameForPackage(package),
            coins
        );
        if (isCoinPack)
            StoreTaxonomy.TrackMinistoreBuyClicked(EconomyManager.StoreCoinProductId, coins, context);
    }
}
