namespace Lexaloo.Goals;

/// <summary>Who was late has bought all levels that were offered, and is as far as the season.</summary>
public sealed class RewardsPassLevelCaughtUpDialogViewModel : SeasonDialogViewModelBase
{
    public int LevelToShow => ModelRoot.RewardsPassManager.CurrentRewardsPassDooberChallenge?.DisplayedLevel ?? 1;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        RewardsPassTaxonomy.TrackDialogViewed("level_caught_up");
        NotifyEverything();
    }
}
