using Lexaloo.App;

namespace Lexaloo.Store;

public sealed class RewardsContentTimedPowerupViewModel : RewardsContentViewModelBase<RewardTimedPowerupModel>
{
    public IAssetRef<object>? Icon => ModelRoot.RewardsUIManager.GetRewardIcon(Content.Reward);

    public int DurationSeconds => Content.Reward.GrantedCount;

    public string BodyTextLocKey => $"{Content.Reward.ProductIdentifier}_description";
}
