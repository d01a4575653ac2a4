namespace Lexaloo.Goals;

/// <summary>What a prize is, and when it comes.</summary>
public sealed class RewardsPassPrizeDialogViewModel : DialogViewModelBase
{
    private RewardsPassRewardModel _reward = null!;

    public AssetRef<object>? Icon => _reward.Icon;

    public string PrizeName => _reward.Quantity > 1 ? $"{_reward.Quantity} {_reward.Name}" : _reward.Name;

    public int Level => _reward.Level + 1;

    public bool IsLocked => ModelRoot.RewardsPassManager.GetState(_reward) == RewardsPassRewardState.Locked;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _reward))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
