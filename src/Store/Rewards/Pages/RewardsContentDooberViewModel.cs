/*
 * Shows one reward with its picture, name and count. The name is empty where the economy has no
 * coin product for the identifier.
 */
namespace Lexaloo.Store;

public sealed class RewardsContentDooberViewModel : RewardsContentViewModelBase<RewardDooberModel>
{
    public IAssetRef<object>? Icon => ModelRoot.RewardsUIManager.GetRewardIcon(Content.Reward);

    /// <summary>As "3 word clues".</summary>
    public string RewardName =>
        ModelRoot.EconomyManager.GetCoinProductModel(Content.Reward.ProductIdentifier) is { } product
            ? StoreManager.GetLocalizedStoreProductNameWithQuantity(Content.Reward.GrantedCount, product)
            : "";

    public override bool ShowBody => Content.DynamicBodyKey is not null || base.ShowBody;

    /// <summary>
    /// Holds either a LocKey or the template's key as a string, hence the type.
    /// </summary>
    public object? Body => Content.DynamicBodyKey ?? (object?)BodyKey;

    public bool ShouldDisplayClaimRibbon => Content.ShouldDisplayClaimRibbon;
}
