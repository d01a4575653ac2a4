/*
 * Turns the picture's address into an asset reference for the view.
 */
namespace Lexaloo.Store;

public sealed class RewardsContentIntroViewModel : RewardsContentViewModelBase<RewardContentIntroModel>
{
    public IAssetRef<object>? BrandImage => AssetRef.Of(Content.BrandImage);
}
