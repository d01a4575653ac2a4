/*
 * Offers coins to players with permanent no-ads in return for seeing banners again. CanShowOffer
 * guards both the dialog and the first inbox message. ShowOfferDialog opens the dialog, whose
 * button runs GrantReward to claim the package and fetch the inventory. When the inventory, the
 * packages, the experiment or the state of the inbox changes, Announce pushes the message or, once
 * the player has accepted, replaces it with one that is over.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.Store;

/// <summary>
/// Offers coins to whoever has bought quiet for good, if he lets banners back: in the store, and by a message in the inbox.
/// </summary>
public sealed class EnableBannerAdsForCoinsManager
    : InjectableBase,
        IStoreFeature,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<ExvoExperimentsFetchedEvent>
{
    public const string PackageId = EconomyManager.EnableBannerAdsForPermanentNoAdsPackageId;

    private const string MessageId = "EnableBannerAdsInboxMessage";

    private static readonly StoreSectionPackagesModel Section = new(
        StoreSectionType.EnableBannerAdsForCoins,
        [new StorePackageSectionModel("enable_banner_ads_for_coins", StorePackageSectionType.Default)]
    );

    private readonly EconomyManager _economy;
    private readonly ExvoManager _experiments;
    private readonly DialogManager _dialogs;
    private readonly RewardsUIManager _rewards;
    private readonly InboxManager _inbox;
    /// <summary>
    /// Limits the session count to one: Announce sets it when it first sees that the player has
    /// accepted, and deinitialization clears it.
    /// </summary>
    private bool _hasReEnabledBannerAds;

    public EnableBannerAdsForCoinsManager(
        EconomyManager economy,
        ExvoManager experiments,
        DialogManager dialogs,
        RewardsUIManager rewards,
        InboxManager inbox
    )
    {
        (_economy, _experiments, _dialogs, _rewards) = (economy, experiments, dialogs, rewards);
        _inbox = inbox;
        Init(economy, experiments, dialogs, rewards, inbox);
    }

    /// <summary>
    /// It is 0 without the experiment or its value, and CanShowOffer is then false.
    /// </summary>
    public int CoinAmount => Optimization?.GetOrDefaultVariable("offer_value", 0) ?? 0;

    /// <summary>Who has bought quiet finds it there.</summary>
    public IEnumerable<StoreSectionPackagesModel> StoreSections => HasQuietForGood ? [Section] : [];

    /// <summary>
    /// Asks for more than StoreSections does, which needs only HasQuietForGood. The section can
    /// therefore stand in the store while this is false.
    /// </summary>
    public bool CanShowOffer =>
        Optimization.IsOn("offer_enabled")
        && CoinAmount > 0
        && !_economy.HasBeenRefunded(EconomyManager.EnableBannerAdsForPermanentNoAdsProductId)
        && HasQuietForGood
        && _economy.GetPackageModel(PackageId) is not null;

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.EnableBannerAdsForCoins);

    /// <summary>
    /// Owning quiet for good isn't enough. If banners show all the same there is nothing to give
    /// back, and neither the section nor the offer appears.
    /// </summary>
    private bool HasQuietForGood => _economy.HasPermanentNoAds() && _economy.HasNoBannerAds();

    /// <summary>What the player gives up.</summary>
    private string? Price =>
        _economy.GetPackageModel(EconomyManager.NoAdsBundlePackageId) is { } quiet
            ? quiet.LocalizedCost ?? $"${quiet.UsdCost}"
            : null;

    public void ShowOfferDialog(EnableBannerAdsOfferSource source)
    {
        // Checked here too, since an inbox message or a link may lead here after the offer has
        // ended.
        if (!CanShowOffer)
            return;
        EnableBannerAdsForCoinsTaxonomy.Track("view", CoinAmount, source);
        _dialogs.SpawnStandardDialog(
            "EnableBannerAdsForCoinsDialog",
            () => GrantReward(source).DoNotAwait(Log<EnableBannerAdsForCoinsManager>.Instance),
            onCloseCallback: () => EnableBannerAdsForCoinsTaxonomy.Track("dismiss", CoinAmount, source),
            texts: [("price", Price), ("coins", CoinAmount)]
        );
    }

    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        // The store is told only of a real change, but Announce runs for each inventory event and
        // decides for itself whether a message is due.
        if (eventData.HasChanged)
            GameEventBus.Instance.Dispatch(StoreUpdatedEvent.Instance);
        Announce();
    }

    public void OnEvent(ExvoExperimentsFetchedEvent eventData)
    {
        if (!eventData.ExperimentNames.Contains(ExvoOptimizations.EnableBannerAdsForCoins.Name))
            return;
        GameEventBus.Instance.Dispatch(StoreUpdatedEvent.Instance);
        Announce();
    }

    protected override void InitializeInternal()
    {
        Events.Add<InventoryUpdatedEvent>(this);
        Events.Add<ExvoExperimentsFetchedEvent>(this);
        Events.Add<PackagesUpdatedEvent>(Announce);
        // The inbox may be switched on after the inventory and the packages have come. Without
        // this, Announce would have returned early each time and the message would wait for some
        // later event.
        Events.Add(Announce, _inbox.IsEnabledObservable);
    }

    protected override void DeInitializeInternal() => _hasReEnabledBannerAds = false;

    /// <summary>Tells of the offer in the inbox, and takes that back once the player has accepted it.</summary>
    private void Announce()
    {
        // While the inbox is off, the session count is put off along with the message.
        if (!_inbox.IsEnabledObservable.Value)
            return;
        var isKnown = _inbox.GetMessage(MessageId) is not null;
        var isAccepted = _economy.HasBannerAdsEnabledForCoins();
        if (isAccepted && !_hasReEnabledBannerAds)
            EnableBannerAdsForCoinsTaxonomy.TrackReEnabledBannerAdsSession();
        _hasReEnabledBannerAds |= isAccepted;
        // Before acceptance a message goes out only if none is there and the offer can be shown.
        // Afterwards one goes out only if a message is there, to end it: it has the same id and an
        // end 1 ms before the current time, such as 999 at 1000. A player who accepted without
        // ever getting a message gets none.
        if (isAccepted ? isKnown : !isKnown && CanShowOffer)
            _inbox.PushToInbox(MakeMessage(isAccepted)).DoNotAwait(Log<EnableBannerAdsForCoinsManager>.Instance);
    }

    /// <param name="isOver">It goes on all devices of the player.</param>
    private InboxMessageDataObject MakeMessage(bool isOver) =>
        new()
        {
            Id = MessageId,
            Title = LocFormatData.Of("banners_for_coins_message_title", CoinAmount),
            Message = LocFormatData.Of("banners_for_coins_message"),
            CtaText = LocFormatData.Of("banners_for_coins_see"),
            CtaDeeplink =
                $"?lx_action=navigate&lx_screen=purchase_dialog&lx_inbox_message_id={MessageId}&lx_package_id={PackageId}",
            MsgType = new(InboxMessageType.Deeplink),
            StartTimestamp = TimeUtils.ServerUnixMS(),
            EndTimestamp = isOver ? TimeUtils.ServerUnixMS() - 1 : 0,
            ShowExpiry = false,
            ImageAddress = "pictures/inbox/reward",
        };

    private async Task GrantReward(EnableBannerAdsOfferSource source)
    {
        // Counted as soon as the player accepts, before the claim, so it doesn't tell whether the
        // claim went through.
        EnableBannerAdsForCoinsTaxonomy.Track("enable", CoinAmount, source);
        await _rewards.ShowClaimRewardDialog(PackageId, new() { ShowOnlySummary = true });
        // Must follow the claim, so that the fetched inventory can hold what was claimed;
        // HasBannerAdsEnabledForCoins and the store depend on it.
        await _economy.FetchCurrentUserInventory();
    }
}
