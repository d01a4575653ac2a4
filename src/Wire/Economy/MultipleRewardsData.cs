using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What was given together.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class MultipleRewardsData
{
    public List<PackageProductResponse>? PackageProducts { get; set; }

    public List<PackageProductResponse>? CoinProducts { get; set; }

    /// <summary>What the box looks like in which it comes.</summary>
    public string? PackageThumbnail { get; set; }

    [JsonIgnore]
    public bool IsEmpty => PackageProducts is not { Count: > 0 };
}
