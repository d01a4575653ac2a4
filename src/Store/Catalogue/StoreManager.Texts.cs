namespace Lexaloo.Store;

// What packages and products are called, and how they look.
public sealed partial class StoreManager
{
    internal const string TilePiecesDescription = "tileset_piece_description";

    /// <summary>Products whose texts know singular and plural.</summary>
    private static readonly HashSet<string> CountedProducts =
    [
        EconomyManager.StoreWordFinderProductId,
        EconomyManager.StoreHeatMapProductId,
        EconomyManager.StoreHindsightProductId,
        EconomyManager.StoreTileFreezeProductId,
        EconomyManager.StoreTileBoostPowerupProductId,
        "tileset_piece",
    ];

    /// <summary>The text that names a product. Each collection has a word of its own for its tokens besides.</summary>
    public static string GetNameKey(string productId) =>
        EconomyManager.IsProductCollectionCoin(productId) ? EconomyManager.CollectionsCoinPrefix : productId;

    /// <summary>The text that says what a product is good for.</summary>
    public static string GetDescriptionKey(string productId) =>
        productId.StartsWith(EconomyManager.StoreStickerPrefix, StringComparison.Ordinal)
            ? LocMain.Key("sticker_description").Key
        : EconomyManager.IsProductCollectionCoin(productId) ? $"{EconomyManager.CollectionsCoinPrefix}_description"
        : $"{productId}_description";

    /// <summary>Else it is called by what is in it.</summary>
    public static bool HasOwnName(PackageModel package) =>
        LocUtils.Packages?.Translator.Exists(LocMain.Package, package.PackageIdentifier) == true;

    /// <summary>Its own name; those without one are called by what they hold.</summary>
    public string GetNameForPackage(PackageModel package)
    {
        if (_offers.IsPackageAnOffer(package.PackageIdentifier))
            return _offers.GetNameForOffer(package.PackageIdentifier);
        if (package.IsSubscription)
            return LocMain.Text("subscriptions_package_title");
        if (HasOwnName(package))
            return LocMain.Text(package.PackageIdentifier);
        string[] names =
        [
            .. package
                .PackageProducts.Where(static line => line.Quantity > 0)
                .Select(static line => GetLocalizedStoreProductNameWithQuantity(line.Quantity, line.Product)),
        ];
        return names is [.. var first, var last] && first.Length > 0
            ? $"{string.Join(", ", first)} {LocMain.Text("store_screen_package_name_conjunction", last)}"
            : string.Concat(names);
    }

    /// <summary>As "5 word clues"; of what ends, as "2 hours".</summary>
    public static string GetLocalizedStoreProductNameWithQuantity(int quantity, CoinProductModel product)
    {
        var id = product.ProductIdentifier;
        if (product.ProductType.Value == CoinProductType.StackingExpiry)
            return $"{LocTimeUtils.SecondsAsFormattedString(quantity, 2)} {LocMain.Text(id)}";
        if (id is EconomyManager.StoreCoinProductId or EconomyManager.MysteryBoxCoinProductId)
            return LocMain.Text(
                "tokenized_mystery_box_coin",
                StringFormatUtility.FormatLong(quantity),
                LocMain.Noun("object.Coin", quantity)
            );
        if (CountedProducts.Contains(id))
            return LocMain.Text($"tokenized_{id}", quantity, LocMain.Noun($"object.{id}", quantity));
        if (id == EconomyManager.StoreSwapPlusProductId)
            return LocMain.Text($"tokenized_{id}", quantity);
        return $"{quantity} {product.GetLocalizedProductName()}";
    }

    /// <summary>To which tile style the pieces for any go, if that is known.</summary>
    private string GetDestination(PackageModel package)
    {
        var pieces = package
            .PackageProducts.Where(static line => line.ProductIdentifier == CustomTilesManager.AnyPiece)
            .Sum(static line => line.Quantity);
        if (pieces == 0 || _tiles.NextToGetPieces is not { } style)
            return "";
        var name = CustomTilesUIManager.NameOf(_tiles.GetStaticDataOrDefault(style.TilesetId));
        return pieces > style.DoobersToGo
            ? LocMain.Text("tile_style_gets_last_pieces", name)
            : LocMain.Text("tile_style_gets_pieces", name, style.CollectionProgress, style.CollectionTarget);
    }
}
