namespace Lexaloo.Goals;

/// <summary>The season ends soon, and something waits there.</summary>
public sealed class RewardsPassBundlesDialogViewModel : SeasonDialogViewModelBase
{
    public long TimeRemaining => Pass.TimeLeftInCurrentSeason;

    public int Level => Pass.CurrentRewardsPassDooberChallenge?.DisplayedLevel ?? 1;

    public int PrizesCount => Pass.Claimables.Count;

    public bool HasPrizes => PrizesCount > 0;

    /// <summary>Nobody gets further than to the last level.</summary>
    public LocKey NewsWithoutPrizes =>
        LocMain.Key(
            Pass.CurrentRewardsPassDooberChallenge is { LevelTarget: 0 } ? "season_all_levels" : "season_ends_further"
        );

    private static RewardsPassManager Pass => ModelRoot.RewardsPassManager;

    public void HandleCtaClick()
    {
        RewardsPassTaxonomy.TrackDialogClick("ending_soon", "check_it_out");
        Close();
        ModelRoot.RewardsPassUIManager.ShowPrizes();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        RewardsPassTaxonomy.TrackDialogViewed("ending_soon");
        NotifyEverything();
    }
}
