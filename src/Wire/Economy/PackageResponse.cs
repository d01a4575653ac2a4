/*
 * Describes a package for the store: its contents, price, place, picture and sale. ShippedPackage
 * joins one with its grant and rolls. Nulls are left out of the JSON, while an unset boolean or
 * plain number goes out as false or 0.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>Something that is sold or given as a whole.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public class PackageResponse
{
    public string? PackageIdentifier { get; set; }
    /// <summary>
    /// Null means that no coin price is given, which a reader can tell from a price of 0.
    /// </summary>
    public int? CoinCost { get; set; }
    public bool IsNew { get; set; }
    public int StorePriority { get; set; }

    /// <summary>
    /// Named by hand, since the naming strategy would make it store_sub_tab.
    /// </summary>
    [JsonProperty("store_subtab")]
    public string? StoreSubTab { get; set; }
    public string? StoreTab { get; set; }

    /// <summary>The address of its picture.</summary>
    public string? ThumbnailImage { get; set; }

    /// <summary>What the device's store calls it, if it costs money.</summary>
    public string? MtxIdentifier { get; set; }
    public bool Purchased { get; set; }
    public List<PackageProductResponse>? PackageProducts { get; set; }
    public string? UsdCost { get; set; }
    public bool IsSubscription { get; set; }
    /// <summary>
    /// Typed as StickerSetConfig, so settings of a package of another Type are read into that class
    /// too.
    /// </summary>
    public StickerSetConfig? ClientConfigs { get; set; }
    public long UpdatedAt { get; set; }
    public string? PackageName { get; set; }
    public bool OnSale { get; set; }
    public int? OnSaleCost { get; set; }
    /// <summary>
    /// The bounds of the sale are text, unlike UpdatedAt, and need parsing before they are compared
    /// with a time.
    /// </summary>
    public string? OnSaleStart { get; set; }
    public string? OnSaleUntil { get; set; }
    public bool? PackageNameLoc { get; set; }
    public bool? ThumbnailImageLoc { get; set; }
    public bool? DescriptionLoc { get; set; }
    public bool? DescriptionImageLoc { get; set; }
    public bool OneBuy { get; set; }
    public string? RestrictToController { get; set; }
}
