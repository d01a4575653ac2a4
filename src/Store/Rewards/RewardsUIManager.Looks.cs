namespace Lexaloo.Store;

// What prizes look like, and what boxes may hold.
public sealed partial class RewardsUIManager
{
    public IAssetRef<object>? GetRewardIcon(MysteryBoxNormalReward reward)
    {
        var look = _rows.GetDataByTypeAndId<ProtoCoinProductDefinition>(reward.ProductIdentifier);
        return AssetRef.Of(reward.Icon)
            ?? look?.RewardIconRef
            ?? look?.IconRef
            ?? GetTileIcon(reward.ProductIdentifier)
            ?? (
                MysteryBoxManager.IsMysteryBoxPackageId(reward.ProductIdentifier)
                    ? _boxes.GetIconAsset(LookOf(reward.ProductIdentifier))
                    : null
            );
    }

    /// <param name="experiment">The one in which the feature that gives the box describes it, if any.</param>
    public IReadOnlyList<PreviewItem> GetRollPreview(PackageModel package, ExvoResult? experiment) =>
        (
            experiment is null
                ? package.FirstProduct?.RollPreview
                : _boxes.GetRollPreviewDataForMysteryBoxPackageId(package.PackageIdentifier, experiment)
        ) ?? [];

    /// <summary>A tile of a style that the player has, else a piece.</summary>
    private ExternalTextureRef? GetTileIcon(string id) =>
        !EconomyManager.IsProductCustomTile(id) ? null
        : _tiles.IsTilesetOwned(id) ? CustomTileExtensions.GetImageAssetId(id)
        : CustomTileExtensions.GetDooberAssetId(id);
}
