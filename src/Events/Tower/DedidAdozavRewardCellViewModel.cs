using Lexaloo.Store;

namespace Lexaloo.Events;

/// <summary>Something that was won, or can be.</summary>
public sealed class DedidAdozavRewardCellViewModel : ViewModelBase
{
    private DedidAdozavRewardWithQuantity _reward = new();

    public IAssetRef<object>? Icon => ModelRoot.RewardsUIManager.GetRewardIcon(new MysteryBoxNormalReward(_reward.Id));

    public string Quantity => $"{_reward.Quantity}";

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _reward, out int _))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
