namespace Lexaloo.Goals;

/// <summary>The last level is reached, and only bonus levels lie ahead.</summary>
public sealed class RewardsPassLevelUnlockDialogViewModel : SeasonDialogViewModelBase
{
    public int LevelToShow => ModelRoot.RewardsPassManager.CurrentRewardsPassDooberChallenge?.DisplayedLevel ?? 1;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
