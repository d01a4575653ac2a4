/*
 * Sets up the tickets of the solo ladders from an experiment and decides which hints about full
 * tickets are shown. ConfigureEnergy hands the experiment's values to the energy manager, which is
 * later asked about the balance. Whether a hint was seen is kept in the remote model; an
 * EnergyUpdatedEvent takes back the mark for the maximum once the balance is no longer there.
 */
namespace Lexaloo.Solo;

// The tickets that games against harder opponents cost.
public sealed partial class SoloChallengeManager : IEventSubscriber<EnergyUpdatedEvent>
{
    private static readonly EnergySettings NoTickets = new(0, 0, 0, 0);

    public bool IsSoloSeriesEnergyEnabled => EnergyExperimentModel?.Enabled == true;

    /// <summary>In seconds.</summary>
    public int TicketRefillAutoPromptCooldown => EnergyExperimentModel?.RefillAutoPromptCooldown ?? 0;

    /// <summary>Tickets can be had for a scene.</summary>
    public bool EnergyRefillWatchToEarnEnabled => EnergyExperimentModel?.W2eRefillEnabled == true;

    /// <summary>
    /// The variable has the same name in both experiments; the switch for multiple challenges
    /// selects which one is read.
    /// </summary>
    private SoloChallengeEnergyExperimentModel? EnergyExperimentModel =>
        Json<SoloChallengeEnergyExperimentModel>(
            IsMultipleSoloChallengeEnabled
                ? ExvoOptimizations.MultipleSoloChallenge
                : ExvoOptimizations.SoloSeriesLadders,
            "energy"
        );

    /// <summary>A prize has brought more tickets than come by themselves, for the first time.</summary>
    public bool ShouldShowOverCapFTUETooltip() =>
        _energy.IsEnergyOverTheCap(EnergyType.SoloSeriesEnergy)
        && !_remote.Model.HasSeenSoloChallengeOverTheCapTooltipFTUE.Value;

    /// <summary>No prize can bring more tickets.</summary>
    public bool ShouldShowSoloChallengeMaxCapTooltip() =>
        _energy.IsEnergyAtMaxCap(EnergyType.SoloSeriesEnergy) && !_remote.Model.HasSeenSoloChallengeMaxCapTooltip.Value;

    public void SetHasSeenSoloChallengeOverTheCapTooltipFTUE(bool hasSeen) =>
        _remote.Model.HasSeenSoloChallengeOverTheCapTooltipFTUE.Value = hasSeen;

    public void SetHasSeenSoloChallengeMaxCapTooltip(bool hasSeen) =>
        _remote.Model.HasSeenSoloChallengeMaxCapTooltip.Value = hasSeen;

    /// <summary>Full tickets are worth telling of again the next time.</summary>
    public void OnEvent(EnergyUpdatedEvent eventData)
    {
        // Only a mark that is set gets cleared, so further updates away from the maximum cause no
        // write.
        if (
            _remote.Model.HasSeenSoloChallengeMaxCapTooltip.Value
            && !_energy.IsEnergyAtMaxCap(EnergyType.SoloSeriesEnergy)
        )
            SetHasSeenSoloChallengeMaxCapTooltip(false);
    }

    private void ConfigureEnergy()
    {
        // Without a model the settings made before stay. A model that is turned off brings in
        // NoTickets, and a recharge amount of 0 or less is raised to 1.
        if (EnergyExperimentModel is { } energy)
            _energy.Configure(
                EnergyType.SoloSeriesEnergy,
                energy.Enabled
                    ? new(
                        energy.MaxEnergyBalance,
                        energy.EnergyRechargeRate,
                        energy.CoinCost,
                        energy.InvisibleMaxEnergyBalance,
                        Math.Max(energy.EnergyRechargeAmount, 1)
                    )
                    : NoTickets
            );
    }
}
