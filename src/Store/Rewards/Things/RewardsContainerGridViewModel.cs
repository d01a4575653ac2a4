namespace Lexaloo.Store;

/// <summary>Things that stand together on a page.</summary>
public sealed class RewardsContainerGridViewModel : ViewModelBase
{
    private IReadOnlyList<MysteryBoxNormalReward> _rewards = [];

    public IReadOnlyList<MysteryBoxNormalReward> Rewards => _rewards;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _rewards, out int _))
            base.InitializeInternal(parent, data);
    }
}
