/*
 * Keeps the offers that the experiment sets and tells whether the player can have one now.
 * ReadOffers builds _offers from the config and ends in TellChange, which sets an alarm for the
 * next start or end and tells the store and the carousels. IsPackageAnInvalidOffer gathers the
 * rules on time, purchase, features and content, and the carousel list builds on it. The model
 * remembers which versions were bought and shown. A purchase, an unlocked feature or a new
 * language announces a change without reading the config again.
 */
using Brisko.Schedulers;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;

namespace Lexaloo.Store;

/// <summary>Knows which packages are offers now, and which of them the player has had.</summary>
public sealed class OffersManager
    : InjectableBaseWithModel<OffersManagerModel>,
        IFeatureCarouselFeature,
        IEventSubscriber<PostPurchasePackageSuccess>,
        IEventSubscriber<FeatureMilestoneUpdatedEvent>,
        IEventSubscriber<ExvoExperimentsFetchedEvent>
{
    private readonly ConfigManager _config;
    private readonly CustomTilesManager _tiles;
    private readonly EconomyManager _economy;
    private readonly IExvoManager _experiments;
    private readonly LocalizationManager _languages;
    private readonly FeatureProgressionManager _features;
    private readonly Alarm _nextChange;
    private readonly RepeatedRequest _fetching;
    /// <summary>
    /// Replaced as a whole by ReadOffers; empty before the first reading and after
    /// deinitialization.
    /// </summary>
    private Dictionary<string, OfferModel> _offers = [];

    public OffersManager(
        ConfigManager config,
        CustomTilesManager tiles,
        EconomyManager economy,
        ExvoManager experiments,
        LocalizationManager languages,
        FeatureProgressionManager features,
        Scheduler scheduler,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_config, _tiles, _economy, _experiments) = (config, tiles, economy, experiments);
        (_languages, _features, _nextChange) = (languages, features, new Alarm(scheduler));
        _fetching = Own(new RepeatedRequest(isOnline, experiments.FetchOffersExperiment));
        Init(config, tiles, economy, experiments, features);
    }

    public int MaxBestOffersToShow => Optimization?.GetOrDefaultVariable("max_best_offers_to_surface", 2) ?? 2;

    public int MaxPremiumOffersToShow => Optimization?.GetOrDefaultVariable("max_premium_offers_to_surface", 2) ?? 2;

    /// <summary>The offers above the games list, the most important first.</summary>
    public IReadOnlyList<string> ActiveFeatureCarouselPackageIds =>
        IsFeatureEnabled && Optimization is { } optimization
            ?
            [
                .. (optimization.GetJSONVariable<string[]>("priority_feature_carousel") ?? [])
                    .Where(ShouldShowInFeatureCarousel)
                    .Take(optimization.GetOrDefaultVariable("max_visible_carousel_cells", 1)),
            ]
            : [];

    public FeatureCarouselSection SectionName => FeatureCarouselSection.Offers;

    public int CardCount => ActiveFeatureCarouselPackageIds.Count;

    /// <summary>
    /// The list is built anew at each access, so it can change between CardCount and this call. An
    /// index past its end gives null.
    /// </summary>
    public string? GetBundleId(int card) => ActiveFeatureCarouselPackageIds.ElementAtOrDefault(card);

    public Task WhenReady => WhenPriced();

    /// <summary>Before, an offer may only be missing.</summary>
    public Task WhenOffersKnown =>
        Task.WhenAll(
            WhenInitialized,
            _features.IsFeatureProgressionReadyObservable.WhenValueIsTrueAsync(),
            _economy.HasFetchedPackages.WhenValueIsTrueAsync()
        );

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.Offers);

    /// <summary>
    /// False until initialization is done, and until then every package on the allow list counts as
    /// an invalid offer.
    /// </summary>
    private bool IsFeatureEnabled => IsInitialized.Value && LocUtils.IsEnglishLocale() && Optimization.IsOn();

    /// <summary>The offers in the store and in dialogs, the most important first.</summary>
    public IReadOnlyList<string> PriorityForStore => Optimization?.GetJSONVariable<string[]>("priority_store") ?? [];

    /// <summary>
    /// The allow list decides what an offer is, not the experiment. A listed package that the
    /// experiment leaves out is an invalid offer, while one that isn't listed is never invalid, as
    /// it is no offer at all.
    /// </summary>
    public bool IsPackageAnOffer(string packageId) =>
        _config.CurrentConfiguration.OffersPackageAllowList.Contains(packageId);

    /// <summary>
    /// Also finds offers that haven't begun, have ended or were bought; IsPackageAnInvalidOffer
    /// tells whether one can be had.
    /// </summary>
    public OfferModel? GetOffer(string packageId) => _offers.GetValueOrDefault(packageId);

    /// <summary>The moving tiles that the offer brings; none with most.</summary>
    public CustomTileModel? GetDeluxeTileStyle(OfferModel? offer) =>
        _tiles.GetStaticData(
            EconomyManager.GetDeluxeTileStyleProductIdFromPackage(_economy.GetPackageModel(offer?.PackageIdentifier))
        );

    public bool DoesOfferHaveDeluxeTileStyle(OfferModel offer) =>
        EconomyManager.GetDeluxeTileStyleProductIdFromPackage(_economy.GetPackageModel(offer.PackageIdentifier))
            is not null;

    /// <returns>-1 for one that isn't in the store.</returns>
    public int GetStoreIndexForOffer(string packageId) => Array.IndexOf([.. PriorityForStore], packageId);

    /// <summary>Whether the player can't have an offer now.</summary>
    public bool IsPackageAnInvalidOffer(string packageId) =>
        IsPackageAnOffer(packageId)
        && !(
            IsFeatureEnabled
            && _features.IsFeatureUnlocked(MilestoneFeatureNames.Offers)
            && GetStoreIndexForOffer(packageId) >= 0
            && GetOffer(packageId) is { } offer
            && offer.IsActive()
            && !IsAlreadyPurchased(offer)
            && IsOfferPackageValid(packageId)
        );

    /// <summary>
    /// An offer that is unknown or has no title is named by the text whose key is the package id.
    /// </summary>
    public string GetNameForOffer(string packageId) =>
        GetOffer(packageId)?.StoreTitle is { Length: > 0 } title ? title : LocMain.Text(packageId);

    public void OnEvent(PostPurchasePackageSuccess eventData)
    {
        if (GetOffer(eventData.Package.PackageIdentifier) is not { } offer)
            return;
        // Has to be asked before the purchase is noted. Afterwards the offer counts as bought and
        // drops out of the list, so this would be false and the carousels wouldn't be told to
        // remove it.
        var wasInCarousel = ActiveFeatureCarouselPackageIds.Contains(offer.PackageIdentifier);
        Model.PurchasedOfferVersions[offer.PackageIdentifier] = offer.Version;
        Save();
        GameEventBus.Instance.Dispatch(OffersUpdatedEvent.Instance);
        if (!wasInCarousel)
            return;
        UpdateCarousels();
        GameEventBus.Instance.Dispatch(new InboxUpdateMessagesOnScreenEvent());
    }

    public void OnEvent(FeatureMilestoneUpdatedEvent eventData)
    {
        // Deluxe tiles matter too, because CanUse refuses a deluxe tileset until that feature is
        // unlocked, and with it the offer that contains one.
        if (
            eventData.UnlockedFeatureNames.Any(static name =>
                name is MilestoneFeatureNames.Offers or MilestoneFeatureNames.DeluxeTiles
            )
        )
            TellChange();
    }

    public void OnEvent(ExvoExperimentsFetchedEvent eventData)
    {
        // FetchOffers doesn't handle a result itself. The offers are read again only when this
        // event names their experiment.
        if (eventData.ExperimentNames.Contains(ExvoOptimizations.Offers.Name))
            ReadOffers();
    }

    protected override void InitializeAfterHydrate()
    {
        Events.Add<PostPurchasePackageSuccess>(this);
        Events.Add<FeatureMilestoneUpdatedEvent>(this);
        Events.Add<ExvoExperimentsFetchedEvent>(this);
        Events.Add<OffersOpenedHubletEvent>(FetchOffers);
        Events.Add<LineReturnedEvent>(FetchOffers);
        Events.Add(HandleLanguage, _languages.IsReloading);
        Events.Add(TellChange, _features.IsFeatureProgressionReadyObservable);
        // The experiment may have been fetched before the subscription above, so the first reading
        // doesn't wait for an event.
        ReadOffers();
    }

    protected override void DeInitializeBeforeModelReset()
    {
        // Without this the alarm could still go off after the shutdown, announce a change and set
        // itself again.
        _nextChange.Cancel();
        _offers = [];
    }

    private static void UpdateCarousels()
    {
        GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
        GameEventBus.Instance.Dispatch(EventCarouselNeedsUpdateEvent.Instance);
    }

    /// <summary>There are offers in English only.</summary>
    private void HandleLanguage()
    {
        // The flag changes at the start of a reload and at its end. Only at the end is the new
        // language in place, and IsFeatureEnabled depends on it.
        if (!_languages.IsReloading.Value)
            TellChange();
    }

    private void FetchOffers() => _fetching.Begin().DoNotAwait(Log<OffersManager>.Instance);

    private void ReadOffers()
    {
        // Without the experiment, the offers read last and the saved purchases stay as they are.
        if (Optimization is not { } optimization)
            return;
        // In another trial the player has bought nothing yet.
        if ((optimization.Variant ?? "") != Model.SavedBucketId)
        {
            // Saved in the same form in which it is compared above, so a missing variant doesn't
            // look like a new trial at each reading. Only the purchases are cleared; the shown
            // versions stay.
            Model.SavedBucketId = optimization.Variant ?? "";
            Model.PurchasedOfferVersions.Clear();
            Save();
        }
        // If a package is listed twice, the first entry counts. Without DistinctBy, ToDictionary
        // would throw on the second.
        _offers = (optimization.GetJSONVariable<OffersConfigData>("config_data")?.Packages ?? [])
            .DistinctBy(static data => data.PackageIdentifier)
            .ToDictionary(static data => data.PackageIdentifier, static data => new OfferModel(data));
        // Comes before TellChange, so that whoever listens already finds the returned offers
        // marked as unseen.
        ShowNewVersions();
        TellChange();
    }

    /// <summary>An offer that comes again is new to the player again.</summary>
    private void ShowNewVersions()
    {
        // An offer whose package isn't known yet is passed over. Its shown version stays as it
        // was, and a later reading can still mark it as unseen.
        foreach (
            var offer in _offers.Values.Where(offer => _economy.GetPackageModel(offer.PackageIdentifier) is not null)
        )
        {
            // An offer met for the first time gets its own version as the default, so nothing is
            // reset. With 1 saved and 2 offered, the package becomes unseen and 2 is saved. With 2
            // saved and 1 offered, 1 is saved without a reset.
            var shown = Model.ShownOfferVersions.GetValueOrDefault(offer.PackageIdentifier, offer.Version);
            if (shown < offer.Version)
                _economy.SetPackageIsSeen(offer.PackageIdentifier, isSeen: false);
            Model.ShownOfferVersions[offer.PackageIdentifier] = offer.Version;
        }
        Save();
    }

    /// <summary>Tells that other offers can be had, and will do so when the next one begins or ends.</summary>
    private void TellChange()
    {
        // Done at each change, since new offers or the passing of time may have made another
        // moment the next one.
        AwaitNextChange();
        GameEventBus.Instance.Dispatch(OffersUpdatedEvent.Instance);
        UpdateCarousels();
    }

    private void AwaitNextChange()
    {
        // If no change lies ahead, the method returns below, and an alarm from earlier offers must
        // not be left behind.
        _nextChange.Cancel();
        var now = TimeUtils.ServerDateTime();
        var changes = _offers.Values.SelectMany(static offer => (DateTime?[])[offer.StartTime, offer.EndTime]);
        // A null time fails the comparison and drops out, and Min over no times is null here
        // instead of throwing. At 12:00, with changes at 11:00, 13:00 and 15:00, next is 13:00.
        if (changes.Where(time => time >= now).Min() is not { } next)
            return;
        // A moment later it has begun or ended for sure.
        _nextChange.SetFor(TimeUtils.DateTimeToTimestampMS(next) + 1, () =>
        {
            // Also sets the alarm for the change after this one, which keeps the chain going. By
            // now next lies in the past, so it isn't picked again.
            TellChange();
            // Only the back end knows when it comes again. While the device slept it may have begun and ended.
            if (_offers.Values.Any(offer => offer.EndTime >= next && offer.EndTime <= TimeUtils.ServerDateTime()))
                FetchOffers();
        });
    }

    /// <summary>
    /// Buying a version covers the earlier ones too: after version 2, versions 1 and 2 count as
    /// bought, and 3 can be sold again.
    /// </summary>
    private bool IsAlreadyPurchased(OfferModel offer) =>
        Model.PurchasedOfferVersions.TryGetValue(offer.PackageIdentifier, out var bought) && bought >= offer.Version;

    private async Task WhenPriced()
    {
        // Before this _offers may be empty and the packages missing, and the wait for prices would
        // end at once without any.
        await WhenOffersKnown;
        // Only offers that the carousel could show are waited for. One whose package is unknown
        // counts as done, so it doesn't hold up the others.
        await Task.WhenAll(
            from offer in _offers.Values
            where offer.IsValidForFeatureCarousel
            select _economy.GetPackageModel(offer.PackageIdentifier)?.WhenLocalizedCost ?? Task.CompletedTask
        );
    }

    /// <summary>
    /// A package that isn't on the allow list passes the first test, as it is no invalid offer. It
    /// still needs an offer from the experiment with all three carousel texts, and a price.
    /// </summary>
    private bool ShouldShowInFeatureCarousel(string packageId) =>
        !IsPackageAnInvalidOffer(packageId)
        && GetOffer(packageId)?.IsValidForFeatureCarousel == true
        && !string.IsNullOrWhiteSpace(_economy.GetPackageModel(packageId)?.LocalizedCost);

    /// <summary>Nobody is sold what he has, or what this version of the game doesn't know.</summary>
    private bool IsOfferPackageValid(string packageId) =>
        _economy.GetPackageModel(packageId) is { } package
        && package.PackageProducts.All(line =>
            line.Quantity == 0
            || _economy.IsProductSupported(line.ProductIdentifier)
                && !(EconomyManager.IsProductNoAds(line.ProductIdentifier) && _economy.HasNoAds())
                && !(line.Product.IsCosmetic && _economy.HasProduct(line.ProductIdentifier))
                && (!EconomyManager.IsProductCustomTile(line.ProductIdentifier) || CanUse(line.ProductIdentifier))
        );

    /// <summary>It is one that the game has, and the player not yet.</summary>
    private bool CanUse(string tilesetId) =>
        _tiles.IsCustomTilesExvoEnabled
        && (
            !CustomTileExtensions.IsDeluxeTileset(tilesetId)
            || _tiles.IsDeluxeTilesEnabled && _features.IsFeatureUnlocked(MilestoneFeatureNames.DeluxeTiles)
        )
        && _tiles.GetStaticData(tilesetId) is not null
        && !_tiles.IsTilesetOwned(tilesetId);
}
