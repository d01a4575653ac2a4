/*
 * Runs the offer of tickets from the request to the player's answer. RefillState leads the way:
 * Refill takes taps, Refilling lasts while a purchase is under way, and then it is Filled or
 * Refill again. An energy update can also make it Filled, whether the tickets come from coins, a
 * scene or time. Play and close both end in Answer, which tells the caller and closes the dialog.
 */
using Brisko.Plenk.Services.Common;

namespace Lexaloo.Solo;

/// <summary>Offers tickets for coins, and then the game for which there were too few.</summary>
public sealed class SoloChallengeGetEnergyDialogViewModel : DialogViewModelBase, IEventSubscriber<EnergyUpdatedEvent>
{
    private const EnergyType Tickets = EnergyType.SoloSeriesEnergy;

    /// <summary>
    /// Null until InitializeInternal has run; PlayText, HasEnough and the tracking read it without
    /// a check.
    /// </summary>
    private SoloChallengeGetEnergyRequest _request = null!;

    public RefillButtonState RefillState { get; private set; } = RefillButtonState.Refill;
    public bool IsFilled => RefillState == RefillButtonState.Filled;
    public bool CanRefill => RefillState == RefillButtonState.Refill;
    public int GetEnergy => Energy.GetEnergy(Tickets);
    public int GetMaxEnergy => Energy.MaxEnergy(Tickets);
    public string MaxText => $" / {GetMaxEnergy}";
    public int RefillEnergyCost => Energy.GetEnergyRefillCoinCost(Tickets);

    /// <summary>What the coins buy.</summary>
    public int MissingTickets => Energy.GetEnergyDepleted(Tickets);
    public string RefillCoinsText =>
        MissingTickets == 1
            ? "k3_quick_play_event_get_energy_refill_for_one"
            : "k3_quick_play_event_get_energy_refill_for";

    /// <summary>In seconds, until the next one comes for nothing.</summary>
    public long GetEnergyCountdownTimer => Energy.GetEnergyCountdown(Tickets) ?? 0;
    /// <summary>
    /// An unknown countdown comes as 0 and is hidden like one that has run out.
    /// </summary>
    public bool HasCountdown => !IsFilled && GetEnergyCountdownTimer > 0;
    public string RefillTitleText =>
        IsFilled ? "k3_get_energy_refilled_title"
        : _request.LowOnTickets ? "k3_get_energy_low_title"
        : "k3_get_energy_title";
    public string PlayText =>
        _request.RequiredAmountToPlay > 0
            ? "k3_quick_play_event_get_energy_lets_play"
            : "k3_quick_play_event_get_energy_have_fun";

    /// <summary>It stays while tickets are paid for, so that nothing moves under the finger.</summary>
    public bool ShouldShowWatchToEarn =>
        !IsFilled
        && ModelRoot.SoloChallengeManager.EnergyRefillWatchToEarnEnabled
        && Scenes.IsValid(WatchToEarnSurfacingPoint.SoloChallengeEnergy);

    /// <summary>
    /// Built anew at each access, so it follows the current refill cost.
    /// </summary>
    private Price RefillPrice =>
        new(RefillEnergyCost, EconomyManager.StoreCoinProductId) { Source = "fast_solo_series" };

    private static WatchToEarnUIManager Scenes => ModelRoot.WatchToEarnUIManager;

    private static EnergyManager Energy => ModelRoot.EnergyManager;

    private string EventAndLevel => SoloChallengeManager.GetEventAndLevelString(_request.SoloChallenge.ParentSequence);

    /// <summary>
    /// What is enough depends on the request. With 4 of 5 tickets, a request for 1 is met, while a
    /// request for 0, which means filling up, still lacks one.
    /// </summary>
    private bool HasEnough =>
        _request.RequiredAmountToPlay > 0
            ? Energy.HasEnoughEnergy(Tickets, _request.RequiredAmountToPlay)
            : Energy.IsEnergyFull(Tickets);

    public void OnCoinsButtonTapped()
    {
        // Taps count only in the Refill state, so none gets through while tickets are being paid
        // for or once there are enough.
        if (!CanRefill)
            return;
        TrackPurchase("Coins");
        Refill().DoNotAwait(Log<SoloChallengeGetEnergyDialogViewModel>.Instance);
    }

    public void OnW2EButtonTapped()
    {
        if (!CanRefill)
            return;
        TrackPurchase("WatchToEarnSoloChallenge");
        // Counted before the scene starts, so this tells of taps and not of scenes watched to the
        // end. The null marks the scene as the means.
        TrackRefill(isBought: null, offersScene: true, RefillEnergyCost);
        WatchScene().DoNotAwait(Log<SoloChallengeGetEnergyDialogViewModel>.Instance);
    }

    public void OnPlayButtonTapped() => Answer(isGoingOn: true);

    public void OnCloseIconClicked()
    {
        EnergyTaxonomy.TrackGetEnergyCloseButtonClicked(
            _request.TaxonomyFrom,
            ShouldShowWatchToEarn,
            RefillEnergyCost,
            Energy.GetEnergySingleCoinCost(Tickets),
            EventAndLevel
        );
        Answer(isGoingOn: false);
    }

    public void OnEvent(EnergyUpdatedEvent eventData)
    {
        // It may come before the answer to the purchase.
        if (!IsFilled && HasEnough)
            RefillState = RefillButtonState.Filled;
        // Runs even when the state stays the same, because the balance, the cost and the countdown
        // may have changed.
        NotifyEverything();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out SoloChallengeGetEnergyRequest request))
            return;
        _request = request;
        // The request is stored first, so that it is there for whatever reads the properties from
        // here on.
        base.InitializeInternal(parent, data);
        Events.Add<EnergyUpdatedEvent>(this);
        // The surfacing is reported only if the scene is really offered in this dialog.
        if (ShouldShowWatchToEarn)
            Scenes.ReportSurfaced(WatchToEarnSurfacingPoint.SoloChallengeEnergy);
        // Only these two sources count a view; from elsewhere the dialog opens without one.
        if (request.TaxonomyFrom is "gameslist" or "atux")
            SoloChallengeTaxonomy.TrackOffer(
                "view",
                request.TaxonomyFrom == "atux" ? "no_tickets_dialog_your_atux" : "no_tickets_dialog_your_turn",
                request.SoloChallenge.ParentSequence
            );
        NotifyEverything();
    }

    private void TrackPurchase(string means) =>
        SoloChallengeTaxonomy.TrackOffer(
            "click",
            "out_of_tickets_dialog",
            _request.SoloChallenge.ParentSequence,
            means
        );

    private void TrackRefill(bool? isBought, bool offersScene, int cost) =>
        EnergyTaxonomy.TrackGetEnergyButtonClicked(
            _request.TaxonomyFrom,
            offersScene,
            isBought,
            cost,
            Energy.GetEnergySingleCoinCost(Tickets),
            EventAndLevel
        );

    /// <summary>The ticket comes from the back end, as soon as it has heard of the scene.</summary>
    private async Task WatchScene()
    {
        // Remembered before the scene, to tell afterwards whether the ticket has come by itself:
        // if 2 have become 3, nothing needs to be fetched.
        var before = GetEnergy;
        if (!await Scenes.ShowWatchToEarn(WatchToEarnSurfacingPoint.SoloChallengeEnergy, shouldShowRewardDialog: false))
            return;
        // It may be there by the time the player closes the scene.
        if (GetEnergy > before)
            return;
        // The player may close the dialog during the fetch, so nothing is shown before the check
        // that follows.
        var hasCome = await Energy.FetchEnergy().WrapWithLoadingPage(ModelRoot.DialogManager);
        if (!this.IsAlive())
            return;
        NotifyEverything();
        if (!hasCome)
            ModelRoot.DialogManager.SpawnStandardDialog("failedGrantW2ERewardDialog");
    }

    private async Task Refill()
    {
        // Asked before the state changes: a player who can't pay finds the dialog as it was, with
        // its button still working.
        if (!await ModelRoot.StoreUIManager.CanPay(RefillPrice) || !this.IsAlive())
            return;
        // Both are kept from before the purchase, since an energy update during it can lower the
        // cost, and ShouldShowWatchToEarn turns false as soon as the state is Filled.
        var (cost, offersScene) = (RefillEnergyCost, ShouldShowWatchToEarn);
        Become(RefillButtonState.Refilling);
        var verdict = await Energy.PurchaseEnergy(Tickets, RefillPrice);
        // Comes before the check for life, so a purchase is counted even if the dialog has been
        // closed meanwhile.
        TrackRefill(verdict == Verdict.Taken, offersScene, cost);
        if (!this.IsAlive())
            return;
        // The balance decides, not the verdict: a purchase that leaves too few tickets leads back
        // to Refill, and tickets that came another way make it Filled even if the purchase failed.
        Become(HasEnough ? RefillButtonState.Filled : RefillButtonState.Refill);
        ModelRoot.DialogManager.SpawnVerdictDialog(verdict, isSeen: HasEnough);
    }

    private void Become(RefillButtonState state)
    {
        RefillState = state;
        NotifyEverything();
    }

    private void Answer(bool isGoingOn)
    {
        // The caller hears the answer before the dialog closes; a request without a callback just
        // closes it.
        _request.WhenAnswered?.Invoke(isGoingOn);
        Close();
    }
}
