using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>A level on the map, with its book and its prize.</summary>
public sealed class AchievementsMapGenreSectionModel(
    ProtoAchievementsMapGenreSection row,
    ProtoAchievementsMapGenre genre,
    string? emblem,
    PackageModel? prize,
    bool isTopOfGenre
)
{
    public int LevelNumber => row.Level;

    public string Title => LocMain.Text(row.TitleKey);

    public string Author => LocMain.Text(row.AuthorKey);

    public string Excerpt => LocMain.Text(row.ExcerptKey);

    public string Genre => LocMain.Text(genre.TitleKey!);

    /// <summary>Where the kind of the books below is named.</summary>
    public bool IsTopOfGenre => isTopOfGenre;

    public AssetRef<object>? BookImage => row.BookIconRef;

    public AssetRef<object>? ClosedBookImage => row.ClosedBookIconRef;

    public AssetRef<object>? BackgroundImage => row.BackgroundImageRef;

    /// <summary>What lies nearer than the land.</summary>
    public AssetRef<object>? NearImage => AssetRef.Of(genre.HeaderParallaxImage?.Replace("-top", "-near"));

    /// <summary>Behind the genre's name.</summary>
    public AssetRef<object>? TopImage => genre.HeaderImageRef;

    public AssetRef<object>? Emblem => AssetRef.Of(emblem);

    /// <summary>None for a level that brings nothing.</summary>
    public string? RewardId => prize?.PackageProducts.FirstOrDefault()?.ProductIdentifier;

    public AssetRef<object>? RewardImage => prize?.PackageProducts.FirstOrDefault()?.Product.ClientDefinition?.IconRef;

    public string RewardName =>
        prize?.PackageProducts.FirstOrDefault() is not { } line ? ""
        : line.Quantity > 1 ? StoreManager.GetLocalizedStoreProductNameWithQuantity(line.Quantity, line.Product)
        : line.Product.GetLocalizedProductName();

    public bool IsRewardProfileFrame => RewardId is { } id && EconomyManager.IsProductCustomProfileFrame(id);
}
