/*
 * Presents the product given as first argument with its name and image, and hands the image on as
 * a profile frame when the product is one.
 */
namespace Lexaloo.Goals;

/// <summary>Something to put on. A frame lies round the player's own face.</summary>
public sealed class AchievementsRewardItemViewModel : ViewModelBase
{
    private CoinProductModel? _product;

    public string ItemName => _product?.GetLocalizedProductName() ?? "";

    public AssetRef<object>? Image => _product?.ClientDefinition?.IconRef;

    public UserModel? User => ModelRoot.UserManager.CurrentUser;

    public bool HasProfileFrame => _product?.ProductType.Value == CoinProductType.ProfileFrame;

    public AssetRef<object>? ProfileFrame => HasProfileFrame ? Image : null;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Missing or other data leaves null, which shows as an empty name and no image.
        _product = data.FirstOrDefault() as CoinProductModel;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
