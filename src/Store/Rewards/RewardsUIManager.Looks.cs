/*
 * Resolves the icon and name of a prize from its product id, and the preview of what a box can
 * roll. A tile style still being collected counts as a piece, so the same id can give another icon
 * and name once the style is complete.
 */
namespace Lexaloo.Store;

// What prizes look like, and what boxes may hold.
public sealed partial class RewardsUIManager
{
    /// <summary>
    /// The first source that has an icon wins, from the prize's own down to the thumbnail of a box
    /// package; null when none has one.
    /// </summary>
    public IAssetRef<object>? GetRewardIcon(MysteryBoxNormalReward reward)
    {
        var look = _rows.GetDataByTypeAndId<ProtoCoinProductDefinition>(reward.ProductIdentifier);
        return AssetRef.Of(reward.Icon)
            ?? GetPieceIcon(reward.ProductIdentifier)
            ?? look?.RewardIconRef
            ?? look?.IconRef
            ?? _economy.GetCoinProductModel(reward.ProductIdentifier)?.ClientDefinition?.IconRef
            ?? (
                MysteryBoxManager.IsMysteryBoxPackageId(reward.ProductIdentifier)
                && LookOf(reward.ProductIdentifier) is { } box
                    ? _boxes.GetIconAsset(box)
                    : null
            );
    }

    public string GetRewardName(MysteryBoxNormalReward reward)
    {
        // Coins are named first, whatever the style. A null or empty name ends as an empty string.
        var style = _tiles.GetStaticData(reward.ProductIdentifier);
        var name =
            _economy.IsProductCoinType(reward.ProductIdentifier) ? $"{LocMain.Noun("object.Coin", reward.GrantedCount)}"
            : style is null ? _economy.GetOrAddCoinProduct(reward.ProductIdentifier).GetLocalizedProductName()
            : IsPiece(reward.ProductIdentifier) ? style.GetDooberNameForTileset()
            : style.GetNameForTileset();
        // The name of a collection's tokens stands in sentences too.
        return name is [var first, ..] ? char.ToUpperInvariant(first) + name[1..] : "";
    }

    /// <param name="experiment">The one in which the feature that gives the box describes it, if any.</param>
    public IReadOnlyList<PreviewItem> GetRollPreview(PackageModel package, ExvoResult? experiment) =>
        (
            experiment is null
                ? package.FirstProduct?.RollPreview
                : _boxes.GetRollPreviewDataForMysteryBoxPackageId(package.PackageIdentifier, experiment)
        ) ?? [];

    /// <summary>
    /// Null for a complete style or one with zero progress, so GetRewardIcon falls through to the
    /// icons of the rows.
    /// </summary>
    private ExternalTextureRef? GetPieceIcon(string id) =>
        IsPiece(id) ? CustomTileExtensions.GetDooberAssetId(id) : null;

    /// <summary>The tile style is still incomplete.</summary>
    private bool IsPiece(string id) =>
        _tiles.TryGetUserDataForTileset(id, out var style) && style is { Completed: false, CollectionProgress: > 0 };
}
