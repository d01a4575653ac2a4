using Lexaloo.Common.Enumerations;

namespace Lexaloo.Goals;

// What collections and their things look like and are called.
public sealed partial class CollectionsUIManager
{
    /// <summary>In the theme's words; before it is there, in those of the back end.</summary>
    public string GetName(CollectionModel? collection) =>
        collection is null ? ""
        : _looks().HasTheme(collection.Id) ? GetText(collection, "collection_name")
        : LocUtils.ChooseFromLocaleMap(collection.ClientConfigs.Localizations)?.CollectionName ?? "";

    /// <summary>As "pearls"; before the theme is there, as in all of them.</summary>
    public string GetNameOfTokens(CollectionModel? collection) =>
        collection is not null && _looks().HasTheme(collection.Id)
            ? GetText(collection, "collection_tokens")
            : $"{LocMain.Noun("object.CollectionToken", 2)}";

    /// <summary>What the theme itself says.</summary>
    public static string GetText(CollectionModel? collection, string key) =>
        collection?.ThemeKey is { } theme ? LocUtils.Packages?.Translator.T(theme, key) ?? "" : "";

    public PresetColorTheme GetColorThemeForCollection(string collectionId) => _looks().GetColorTheme(collectionId);

    /// <summary>The text that the product has, or the tile style's name.</summary>
    public string GetTitle(CollectionItemModel? item) =>
        item is null ? ""
        : item.ProductType == CoinProductType.Tileset
            ? _tiles.GetStaticData(item.ProductIdentifier)?.GetNameForTileset() ?? LocMain.Text(item.ProductIdentifier)
        : _economy.GetOrAddCoinProduct(item.ProductIdentifier).GetLocalizedProductName();

    public IAssetRef<object>? GetIcon(CollectionItemModel? item) =>
        item is null ? null : _economy.GetOrAddCoinProduct(item.ProductIdentifier).ClientDefinition?.IconRef;

    /// <summary>As "profile_frame", in the keys of texts.</summary>
    public static string KindOf(CollectionItemModel? item) =>
        item?.ProductType switch
        {
            CoinProductType.ProfileFrame => "profile_frame",
            CoinProductType.Tileset => "tileset",
            _ => "sticker",
        };

    /// <summary>Of one kind, the dearest first.</summary>
    public static IReadOnlyList<CollectionItemModel> GetItems(CollectionModel? collection, CoinProductType type) =>
        [
            .. (collection?.Items ?? [])
                .Where(item => item.ProductType == type)
                .OrderByDescending(static item => item.Cost),
        ];

    /// <summary>Of what left-over tokens can become.</summary>
    public IAssetRef<object>? GetIcon(CollectionExcessTokensRewardModel? reward) =>
        reward?.RewardType switch
        {
            null => null,
            CollectionExcessTokensRewardType.Paint => CustomTileExtensions.GetDooberAssetId(
                _tiles.InProgressTilesets.FirstOrDefault()?.TilesetId
            ),
            { } type => _rows
                .GetDataByTypeAndId<ProtoCollectionsExcessRewardDefinition>(
                    $"collection_prize_{type.GetEnumStringValue()}"
                )
                ?.IconRef,
        };
}
