/*
 * Carries a granted reward as snake_case JSON whose products can stand in either of two lists.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class DailyLoginBonusV2GrantedReward
{
    public string? RewardPackage { get; set; }

    /// <summary>What was in the package.</summary>
    public List<PackageProductResponse>? CoinProducts { get; set; }
    public List<PackageProductResponse>? PackageProducts { get; set; }

    /// <summary>
    /// An empty CoinProducts falls through to PackageProducts just as a null one does; with both
    /// null the result is an empty list.
    /// </summary>
    [JsonIgnore]
    public IReadOnlyList<PackageProductResponse> Products =>
        CoinProducts is { Count: > 0 } products ? products : PackageProducts ?? [];
}
