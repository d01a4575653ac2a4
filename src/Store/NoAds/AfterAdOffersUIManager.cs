/*
 * Brings up at most one offer after an interstitial ad, while the local player isn't to move.
 * OnEvent remembers the game and turn in which the ad closed. The popup then asks FindOffer, which
 * needs that turn to be still current and takes the first offer whose schedule, daily limit and
 * dialog allow it. ShowNextOfferDialog opens it, and MarkShown saves the times that hold back the
 * next one. Purchase buys the package of an offer and counts the click and the result.
 */
using Brisko.Ads.Engine;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;

namespace Lexaloo.Store;

/// <summary>Offers something after a card between two turns, now and then: days without ads, or what a feature has.</summary>
public sealed class AfterAdOffersUIManager
    : InjectableBaseWithModel<AfterAdOffersModel>,
        IPopupSource,
        IEventSubscriber<AdNotice>
{
    private const string Context = "after_ad_offers";
    private const int DefaultCooldownSeconds = 3600;

    private readonly ExvoManager _experiments;
    private readonly EconomyManager _economy;
    private readonly StoreManager _store;
    private readonly DialogManager _dialogs;
    private readonly GameboardManager _gameboard;
    /// <summary>
    /// A function rather than a list, so the features are looked up at each search and not at
    /// construction.
    /// </summary>
    private readonly Func<IEnumerable<IAfterAdOffer>> _others;

    /// <summary>When a card was closed after which nothing has been offered yet.</summary>
    private (GameSimulation?, int?)? _turnOfCard;

    /// <param name="others">Those of features.</param>
    public AfterAdOffersUIManager(
        ExvoManager experiments,
        EconomyManager economy,
        StoreManager store,
        DialogManager dialogs,
        GameboardManager gameboard,
        Func<IEnumerable<IAfterAdOffer>> others
    )
    {
        (_experiments, _economy, _store, _others) = (experiments, economy, store, others);
        (_dialogs, _gameboard) = (dialogs, gameboard);
        Init(experiments, economy, store, gameboard);
    }

    /// <summary>
    /// FindOffer runs once to tell whether the popup is due and again when it opens, so an offer
    /// that has lapsed in between gives no dialog.
    /// </summary>
    public IEnumerable<PopupConfig> Popups =>
        [new("AfterAdOffers", () => FindOffer() is not null, ShowNextOfferDialog)];

    /// <summary>
    /// Without a game both parts are null, and two such pairs are equal, so FindOffer has to check
    /// the board as well.
    /// </summary>
    private (GameSimulation?, int?) Turn => (_gameboard.GameSimulation, _gameboard.GameSimulation?.LastTurnIndex);

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.AfterAdOffers);

    public void OnEvent(AdNotice eventData)
    {
        if (eventData is { Kind: AdSlotType.Interstitial, Moment: AdMoment.Dismissed or AdMoment.Skipped })
            _turnOfCard = Turn;
    }

    public async Task Purchase(string offerId, PackageModel package)
    {
        AfterAdOffersTaxonomy.TrackAfterAdOfferClick(offerId, package.PackageIdentifier);
        // The click is counted before the store is asked, so a purchase that isn't completed
        // leaves a click alone.
        if (await _store.PurchasePackage(package, Context) == PurchaseOutcome.Completed)
            AfterAdOffersTaxonomy.TrackAfterAdOfferPurchase(offerId, package.PackageIdentifier);
    }

    protected override void InitializeAfterHydrate() => Events.Add<AdNotice>(this);

    protected override void DeInitializeBeforeModelReset() => _turnOfCard = null;

    private void MarkShown(string offerId)
    {
        var now = TimeUtils.ServerDateTime();
        var cooldowns = Optimization?.GetJSONVariable<Dictionary<string, int>>("dd_cooldowns");
        Model.LastDisplayedOffers[offerId] = now;
        // The cooldown is that of the offer just shown, but it holds back all offers. With {a:
        // 600}, showing a blocks the next one for ten minutes, and showing b, which isn't listed,
        // for the default hour.
        Model.NextDisplayableOfferTime = now.AddSeconds(
            cooldowns?.GetValueOrDefault(offerId, DefaultCooldownSeconds) ?? DefaultCooldownSeconds
        );
        Save();
        // Uses up the ad: FindOffer returns null until another one has closed.
        _turnOfCard = null;
    }

    private DialogController? ShowNextOfferDialog()
    {
        // Marked only once a dialog has really come up. If show returns null, neither the cooldown
        // nor the offer's turn for today is spent.
        if (FindOffer() is not var (offerId, show) || show() is not { } dialog)
            return null;
        MarkShown(offerId);
        return dialog;
    }

    /// <summary>The first one in the order of the experiment that can be shown.</summary>
    private (string OfferId, Func<DialogController?> Show)? FindOffer()
    {
        var now = TimeUtils.ServerDateTime();
        if (
            // After a later move nobody would know why it comes.
            _turnOfCard is not { } turn
            || turn != Turn
            || Optimization is not { } optimization
            || !optimization.IsOn()
            || _economy.HasNoAds()
            || now < Model.NextDisplayableOfferTime
            || _gameboard.GameboardState is not { GameType: not GameType.DailyChallenge } board
            || board.Simulation.IsLocalPlayersTurn
        )
            return null;
        var offers = optimization.GetJSONVariable<List<AfterAdOfferConfig>>("offers") ?? [];
        // A list in dd_prediction wins, even an empty one. Without it the offers keep their own
        // order if prediction is on; otherwise the order is empty and nothing is offered.
        var order = optimization.GetJSONVariable<List<string>>("dd_prediction")
            ?? (
                optimization.IsOn("dd_prediction_enabled")
                    ? offers.ConvertAll(static offer => offer.Identifier ?? "")
                    : []
            );
        foreach (var id in order)
        {
            // An offer comes once a day at most, however short its cooldown is.
            var isShownToday = Model.LastDisplayedOffers.TryGetValue(id, out var last) && TimeUtils.IsToday(last);
            if (
                !isShownToday
                && offers.Find(offer => offer.Identifier == id) is { } offer
                && !(now < offer.ScheduleStart || now > offer.ScheduleFinish)
                && FindDialog(offer) is { } show
            )
                return (id, show);
        }
        return null;
    }

    /// <summary>
    /// Returns a way to open the dialog instead of opening it, so that FindOffer can test an offer
    /// without showing it. Null means it can't be shown: no package has a price, no feature handles
    /// the type, or the feature refuses.
    /// </summary>
    private Func<DialogController?>? FindDialog(AfterAdOfferConfig offer)
    {
        if (offer.OfferType is null or "iap")
            return FindPackage(offer) is { } package
                ? () => _dialogs.SpawnDialogWithData<AfterAdOffersInAppPurchaseViewModel>(offer.Identifier, package)
                : null;
        var other = _others().FirstOrDefault(one => one.OfferType == offer.OfferType);
        return other?.CanShow(offer) == true ? () => other.Show(offer) : null;
    }

    /// <summary>
    /// The first package with a price wins: for the ids a and b, where a has no localized cost, b
    /// is sold.
    /// </summary>
    private PackageModel? FindPackage(AfterAdOfferConfig offer) =>
        offer
            .IapOfferConfig?.PackageIds?.Select(id => _economy.GetPackageModel(id))
            .FirstOrDefault(static package => package is { LocalizedCost: not (null or "") });
}
