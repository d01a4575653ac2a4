using Lexaloo.People;

namespace Lexaloo.Goals;

/// <summary>A prize in a dialog. A frame lies round the player's own face, and can be put on.</summary>
public abstract class RewardsPassThingViewModel : DialogViewModelBase
{
    public abstract AssetRef<object>? Icon { get; }

    public UserModel? User => ModelRoot.UserManager.CurrentUser;

    public AssetRef<object>? ProfileFrame => IsFrame ? Icon : null;

    public bool HasProfileFrame => IsFrame;

    public bool IsFrame => Product?.ProductType.Value == CoinProductType.ProfileFrame;

    public bool CanPutOn =>
        IsFrame
        && ModelRoot.EconomyManager.HasProduct(Product!.ProductIdentifier)
        && ModelRoot.ProfileFramesManager.ProfileFrameId != Product.ProductIdentifier;

    protected abstract CoinProductModel? Product { get; }

    public void OnEquipButtonPressed()
    {
        RewardsPassTaxonomy.TrackRewardClaimEquip(Product!.ProductIdentifier, isNow: true);
        ModelRoot
            .ProfileFramesManager.EquipProfileFrameAsync(Product.ProductIdentifier)
            .DoNotAwait(Log<RewardsPassThingViewModel>.Instance);
        Close();
    }

    public void OnNotNowButtonPressed()
    {
        RewardsPassTaxonomy.TrackRewardClaimEquip(Product!.ProductIdentifier, isNow: false);
        Close();
    }
}
