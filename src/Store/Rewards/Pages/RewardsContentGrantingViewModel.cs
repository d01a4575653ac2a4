/*
 * Looks up the picture of the won box by its name.
 */
namespace Lexaloo.Store;

public sealed class RewardsContentGrantingViewModel : RewardsContentViewModelBase<RewardContentGrantingModel>
{
    public IAssetRef<object>? Icon => ModelRoot.MysteryBoxManager.GetIconAsset(Content.MysteryBoxAssetName);
}
