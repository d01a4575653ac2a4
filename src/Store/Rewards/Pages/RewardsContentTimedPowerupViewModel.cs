/*
 * Shows a timed helper, whose granted count is its duration in seconds, and reports that it was
 * viewed.
 */
using Lexaloo.Board;

namespace Lexaloo.Store;

public sealed class RewardsContentTimedPowerupViewModel : RewardsContentViewModelBase<RewardTimedPowerupModel>
{
    public IAssetRef<object>? Icon => ModelRoot.RewardsUIManager.GetRewardIcon(Content.Reward);

    public int DurationSeconds => Content.Reward.GrantedCount;

    public string BodyTextLocKey => $"{Content.Reward.ProductIdentifier}_description";

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // Must follow the base call, which stores the content that both arguments read.
        TimedPowerupTaxonomy.TimedPowerupAwardedOverlayViewed(Content.Reward.ProductIdentifier, DurationSeconds);
    }
}
