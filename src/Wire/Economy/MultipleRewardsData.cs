using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>Everything that one success has brought.</summary>
[JsonObject(ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class MultipleRewardsData
{
    [JsonProperty("package_products")]
    public List<PackageProductResponse>? PackageProducts { get; set; }

    [JsonIgnore]
    public bool IsEmpty => PackageProducts is not { Count: > 0 };
}
