namespace Lexaloo.Store;

/// <summary>
/// Packages that share a card, in their order. What another feature shows in the store has none. Cards with the same
/// packages are equal, wherever they stand.
/// </summary>
public sealed record StorePackageSectionModel(
    string StoreSubTabId,
    StorePackageSectionType SectionType,
    params IReadOnlyList<PackageModel> Packages
)
{
    /// <summary>It stands among the best ones.</summary>
    public bool IsBestOffer { get; init; }

    /// <summary>What the card is about.</summary>
    public PackageModel? PrimaryPackage =>
        Packages.FirstOrDefault(package =>
            SectionType == StorePackageSectionType.Subscription && package.IsSubscription
        ) ?? Packages.FirstOrDefault();

    public bool Equals(StorePackageSectionModel? other) =>
        other is not null
        && (StoreSubTabId, SectionType) == (other.StoreSubTabId, other.SectionType)
        && Packages.SequenceEqual(other.Packages);

    public override int GetHashCode() => HashCode.Combine(StoreSubTabId, SectionType, PrimaryPackage);

    /// <summary>By which experiments name it.</summary>
    public string OfferCode =>
        SectionType switch
        {
            StorePackageSectionType.Subscription => "subscriptions",
            StorePackageSectionType.QStore => "qstore",
            StorePackageSectionType.TapjoyOfferwall => "tapjoy_offerwall",
            StorePackageSectionType.Offer => PrimaryPackage?.PackageIdentifier switch
            {
                EconomyManager.NoAdsBundlePackageId => "ads_free_bundle",
                EconomyManager.PowerUpBundlePackageId => "power_up_bundle",
                _ when HasTileStyle(PrimaryPackage) => "tile_style_bundle",
                _ => "welcome_bundle",
            },
            _ => "none",
        };

    private static bool HasTileStyle(PackageModel? package) =>
        package?.PackageProducts.Any(static line =>
            line is { Quantity: > 0, Product.ProductType.Value: CoinProductType.Tileset }
        ) == true;
}
