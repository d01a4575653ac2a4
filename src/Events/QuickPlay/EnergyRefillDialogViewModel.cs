/*
 * Sells a refill of quick play tickets. Balance, cost and countdown are read from the energy
 * manager each time, so an EnergyUpdatedEvent only has to make the view read again. A press passes
 * CanBuy and goes into Buy, which holds _isBuying while the purchase is awaited, then counts the
 * verdict and shows it in a dialog.
 */
using Brisko.Plenk.Services.Common;

namespace Lexaloo.Events;

/// <summary>Tells when the next ticket for quick play comes, and fills them up for coins.</summary>
public sealed class EnergyRefillDialogViewModel : DialogViewModelBase, IEventSubscriber<EnergyUpdatedEvent>
{
    private const EnergyType Tickets = QuickPlayEventsManager.Tickets;

    private string _taxonomyFrom = "";

    /// <summary>One purchase at a time.</summary>
    private bool _isBuying;

    public int RefillEnergyCost => Energy.GetEnergyRefillCoinCost(Tickets);

    public int GetEnergy => Energy.GetEnergy(Tickets);

    public int GetMaxEnergy => Energy.MaxEnergy(Tickets);

    /// <summary>In seconds.</summary>
    public long GetEnergyCountdownTimer => Energy.GetEnergyCountdown(Tickets) ?? 0;

    public bool IsEnergyFull => Energy.IsEnergyFull(Tickets);

    public bool CanBuy => !_isBuying && !IsEnergyFull;

    private static EnergyManager Energy => ModelRoot.EnergyManager;

    public void BuyEnergyClicked()
    {
        if (CanBuy)
            Buy().DoNotAwait(Log<EnergyRefillDialogViewModel>.Instance);
    }

    public void OnCloseButtonClicked()
    {
        QuickPlayEventsTaxonomy.TrackRefillClose(_taxonomyFrom, RefillEnergyCost);
        Close();
    }

    public void OnEvent(EnergyUpdatedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // The opener has to say where it comes from, as the lobby does with "ticket_button".
        // Without that the dialog skips its set-up and listens to no events.
        if (!ValidateArguments(data, out _taxonomyFrom))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<EnergyUpdatedEvent>(this);
        NotifyEverything();
    }

    private async Task Buy()
    {
        // Read once before the wait, so that the price offered and the price counted are the same
        // even if it changes meanwhile.
        var cost = RefillEnergyCost;
        _isBuying = true;
        NotifyEverything();
        var verdict = await Energy.PurchaseEnergy(Tickets, new Price(cost, "quick_play"));
        _isBuying = false;
        QuickPlayEventsTaxonomy.TrackRefill(_taxonomyFrom, verdict == Verdict.Taken, cost);
        ModelRoot.DialogManager.SpawnVerdictDialog(verdict);
        // The dialog may be gone by the time the purchase is answered. The verdict is counted and
        // shown all the same, but only a living view is told to read again.
        if (this.IsAlive())
            NotifyEverything();
    }
}
