/*
 * Shows how many tickets the player has and answers a tap on them. The numbers are read from the
 * energy manager at each access; only the ladder, the source for counting and the tooltip are kept
 * here. Initialization subscribes to energy updates, tooltip requests and the moment when tickets
 * become known. A tap waits for that moment, is counted, and ends in a tooltip or in the refill
 * dialog.
 */
namespace Lexaloo.Solo;

/// <summary>The player's tickets for solo games.</summary>
public sealed class EnergyWalletViewModel
    : ViewModelBase,
        IEventSubscriber<EnergyUpdatedEvent>,
        IEventSubscriber<SoloChallengeEnergyTooltipEvent>
{
    private const EnergyType Tickets = EnergyType.SoloSeriesEnergy;

    private SoloChallenge? _soloChallenge;

    [Set]
    public string TaxonomySource { get; set; } = "ladder";

    public int GetEnergy => Energy.GetEnergy(Tickets);
    public int GetMaxEnergy => Energy.MaxEnergy(Tickets);

    /// <summary>As "4 / 5"; the number alone of more than usual, and none before one is told.</summary>
    public string Count =>
        Energy.AreTicketsKnown.IsAwaited ? ""
        : Energy.IsEnergyOverTheCap(Tickets) ? $"{GetEnergy}"
        : $"{GetEnergy} / {GetMaxEnergy}";
    public bool ShowEnergyRefillTimer => EnergyState == EnergyState.Timer && !Energy.AreTicketsKnown.IsAwaited;

    /// <summary>In seconds, until the next one comes for nothing.</summary>
    public long GetEnergyCountdownTimer => Energy.GetEnergyCountdown(Tickets) ?? 0;
    /// <summary>
    /// The first case that holds wins, so the order matters: MaxCap hides OverTheCap, and Full is
    /// told only when neither of them holds.
    /// </summary>
    public EnergyState EnergyState =>
        Energy.IsEnergyAtMaxCap(Tickets) ? EnergyState.MaxCap
        : Energy.IsEnergyOverTheCap(Tickets) ? EnergyState.OverTheCap
        : Energy.IsEnergyFull(Tickets) ? EnergyState.Full
        : EnergyState.Timer;

    public TooltipData TooltipState { get; private set; } = TooltipData.Hide;
    public string TooltipTextKey { get; private set; } = "";
    public IReadOnlyDictionary<string, object?> TooltipReplacements =>
        new Dictionary<string, object?> { ["energy"] = GetEnergy, ["maxEnergy"] = GetMaxEnergy };

    private static EnergyManager Energy => ModelRoot.EnergyManager;

    /// <summary>Says what tickets are while there are enough, else offers some.</summary>
    public void OnEnergyWalletClicked() => ExplainOrOffer().DoNotAwait(Log<EnergyWalletViewModel>.Instance);

    public void OnTooltipDismiss(SceneObject hint)
    {
        TooltipState = TooltipData.Hide;
        GameEventBus.Instance.Dispatch(EnergyWalletTooltipDismissedEvent.Instance);
    }

    public void OnEvent(EnergyUpdatedEvent eventData) => NotifyEverything();

    public void OnEvent(SoloChallengeEnergyTooltipEvent eventData) => ShowTooltip(eventData.Ftue);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out SoloChallengeSequence sequence))
            return;
        // Taken once per initialization: a ladder that is unlocked later isn't offered until the
        // model is initialized again.
        _soloChallenge = sequence.LatestUnlockedLadder;
        base.InitializeInternal(parent, data);
        // Keeps a repeated initialization, which brings another sequence, from subscribing a
        // second time.
        if (!IsInitialized)
        {
            Events.Add<EnergyUpdatedEvent>(this);
            Events.Add<SoloChallengeEnergyTooltipEvent>(this);
            Events.Add(NotifyEverything, Energy.AreTicketsKnown);
        }
        NotifyEverything();
    }

    private async Task ExplainOrOffer()
    {
        // Without this wait the count and the choice below would rest on numbers that aren't known
        // yet. The wallet may be gone by the time it ends, hence the check after it.
        await Energy.AreTicketsKnown.WhenNotAwaited().WrapWithLoadingPage(ModelRoot.DialogManager);
        if (!this.IsAlive())
            return;
        EnergyTaxonomy.TrackTicketButtonClicked(
            GetEnergy,
            TaxonomySource,
            EnergyState switch
            {
                EnergyState.MaxCap => "max_cap",
                EnergyState.OverTheCap => "over_cap",
                _ => "under_cap",
            }
        );
        // The dialog needs a ladder, so without one even a player who is short of tickets gets the
        // tooltip.
        if (Energy.IsEnergyFull(Tickets) || _soloChallenge is null)
            ShowTooltip(ftue: false);
        else
            ModelRoot.SoloChallengeUIManager.OpenSoloSeriesEnergyRefillDialog(_soloChallenge, TaxonomySource, 0);
    }

    private void ShowTooltip(bool ftue)
    {
        TooltipState = TooltipData.Show();
        // The first-time text goes before those for the state. The key has to be set before the
        // notification, which names only TooltipState.
        TooltipTextKey =
            ftue ? "k3_solo_series_energy_wallet_over_cap_tooltip_ftue"
            : EnergyState == EnergyState.MaxCap ? "k3_solo_series_energy_wallet_max_cap_tooltip"
            : EnergyState == EnergyState.OverTheCap ? "k3_solo_series_energy_wallet_over_cap_tooltip"
            : "k3_solo_series_energy_wallet_tooltip";
        NotifyPropertyChanged(nameof(TooltipState));
    }
}
