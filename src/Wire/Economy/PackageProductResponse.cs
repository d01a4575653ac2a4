/*
 * Names one product and its quantity, and is shared by grants, purchases and store packages. Nulls
 * are left out of the JSON.
 */
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A line of a package: a product, and how many of it.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class PackageProductResponse
{
    public string? ProductIdentifier { get; set; }
    public StringEnum<CoinProductType> ProductType { get; set; }
    public string? ProductName { get; set; }
    public int Quantity { get; set; }
    public List<Badge>? Badges { get; set; }
    public List<PreviewItem>? RollPreview { get; set; }
    /// <summary>
    /// Nullable, so 0 and no version stay apart: 0 is written, null is left out.
    /// </summary>
    public int? AssetBundleVersion { get; set; }
}
