namespace Lexaloo.Store;

/// <summary>Offers coins to whoever has bought quiet for good, if he lets banners back.</summary>
public sealed class EnableBannerAdsForCoinsManager
    : InjectableBase,
        IStoreFeature,
        IEventSubscriber<InventoryUpdatedEvent>
{
    private const string PackageId = EconomyManager.EnableBannerAdsForPermanentNoAdsPackageId;

    private static readonly StoreSectionPackagesModel Section = new(
        StoreSectionType.EnableBannerAdsForCoins,
        [new StorePackageSectionModel("enable_banner_ads_for_coins", StorePackageSectionType.Default)]
    );

    private readonly EconomyManager _economy;
    private readonly ExvoManager _experiments;
    private readonly DialogManager _dialogs;
    private readonly RewardsUIManager _rewards;
    private readonly EventSubscriptions _events = new();

    public EnableBannerAdsForCoinsManager(
        EconomyManager economy,
        ExvoManager experiments,
        DialogManager dialogs,
        RewardsUIManager rewards
    )
    {
        (_economy, _experiments, _dialogs, _rewards) = (economy, experiments, dialogs, rewards);
        _events.Add<InventoryUpdatedEvent>(this);
        Init(economy, experiments, dialogs, rewards);
    }

    public int CoinAmount => Optimization?.GetOrDefaultVariable("offer_value", 0) ?? 0;

    public IEnumerable<StoreSectionPackagesModel> StoreSections => CanShowOffer ? [Section] : [];

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.EnableBannerAdsForCoins);

    private bool CanShowOffer =>
        Optimization?.GetOrDefaultVariable("offer_enabled", false) == true
        && CoinAmount > 0
        && _economy.HasPermanentNoAds()
        && _economy.HasNoBannerAds()
        && _economy.GetPackageModel(PackageId) is not null;

    public void ShowOfferDialog()
    {
        if (!CanShowOffer)
            return;
        EnableBannerAdsForCoinsTaxonomy.Track("view", CoinAmount);
        _dialogs.SpawnStandardDialog(
            "EnableBannerAdsForCoinsDialog",
            () => GrantReward().DoNotAwait(Log<EnableBannerAdsForCoinsManager>.Instance),
            onCloseCallback: () => EnableBannerAdsForCoinsTaxonomy.Track("dismiss", CoinAmount)
        );
    }

    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        if (eventData.HasChanged)
            GameEventBus.Instance.Dispatch(StoreUpdatedEvent.Instance);
    }

    protected override void Dispose(bool disposing)
    {
        _events.End();
        base.Dispose(disposing);
    }

    private async Task GrantReward()
    {
        EnableBannerAdsForCoinsTaxonomy.Track("enable", CoinAmount);
        await _rewards.ShowClaimRewardDialog(PackageId, new() { ShowOnlySummary = true });
        await _economy.FetchCurrentUserInventory();
    }
}
