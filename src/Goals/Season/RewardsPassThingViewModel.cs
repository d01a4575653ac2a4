/*
 * Backs a dialog that shows one prize and lets the player put it on at once or leave it for later.
 * A subclass supplies the product and its icon, and the product's type decides whether it counts
 * as a frame, a tile style or a plain picture. Either button reports the choice and closes the
 * dialog.
 */
using Lexaloo.People;

namespace Lexaloo.Goals;

/// <summary>A prize in a dialog. A frame lies round the player's own face; frames and tile styles can be put on.</summary>
public abstract class RewardsPassThingViewModel : DialogViewModelBase
{
    public abstract AssetRef<object>? Icon { get; }

    public UserModel? User => ModelRoot.UserManager.CurrentUser;

    public AssetRef<object>? ProfileFrame => IsFrame ? Icon : null;

    public bool HasProfileFrame => IsFrame;

    /// <summary>
    /// Without a product this and IsTileStyle are both false, so the prize counts as a picture.
    /// </summary>
    public bool IsFrame => Product?.ProductType.Value == CoinProductType.ProfileFrame;

    public bool IsTileStyle => Product?.ProductType.Value == CoinProductType.Tileset;

    /// <summary>It shows as it is.</summary>
    public bool IsPicture => !IsFrame && !IsTileStyle;

    /// <summary>
    /// True only for what is owned and not yet worn. The type checks run first, so Product isn't
    /// null where its identifier is read.
    /// </summary>
    public bool CanPutOn =>
        IsFrame
            ? ModelRoot.EconomyManager.HasProduct(Product!.ProductIdentifier)
                && ModelRoot.ProfileFramesManager.ProfileFrameId != Product.ProductIdentifier
            : IsTileStyle
                && ModelRoot.CustomTilesManager.IsTilesetOwned(Product!.ProductIdentifier)
                && !ModelRoot.CustomTilesManager.IsTileEquipped(Product.ProductIdentifier, gameId: null);

    /// <summary>The tile shows the first one of its style's name.</summary>
    public string Letter =>
        Product?.GetLocalizedProductName() is { Length: > 0 } name ? name[..1].ToUpperInvariant() : "";

    public IAssetRef<Sprite>? TilesetAssetId => Look.Face;

    public Color? LetterLabelColor => Look.Letters;

    public Color? PointsLabelColor => Look.Letters;

    protected abstract CoinProductModel? Product { get; }

    /// <summary>
    /// Worked out anew at each read, so face and label colours follow the current Product.
    /// </summary>
    private TileStyleLook Look =>
        TileStyleLook.Of(ModelRoot.CustomTilesManager.GetStaticData(Product?.ProductIdentifier));

    public void OnEquipButtonPressed()
    {
        RewardsPassTaxonomy.TrackRewardClaimEquip(Product!.ProductIdentifier, isNow: true);
        // Whatever isn't a frame goes to the tiles manager, a plain picture too.
        var putting = IsFrame
            ? ModelRoot.ProfileFramesManager.EquipProfileFrameAsync(Product.ProductIdentifier, "season_pass_dialog")
            : ModelRoot.CustomTilesManager.EquipCustomTileSetAsync(
                new(Product.ProductIdentifier, GameId: null, "season_pass")
            );
        // The dialog closes without waiting for the result.
        putting.DoNotAwait(Log<RewardsPassThingViewModel>.Instance);
        Close();
    }

    public void OnNotNowButtonPressed()
    {
        RewardsPassTaxonomy.TrackRewardClaimEquip(Product!.ProductIdentifier, isNow: false);
        Close();
    }
}
