/*
 * Carries a leaderboard reward as JSON, with its products in two lists that Products joins for
 * readers.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What a place on a finished leaderboard has won.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class LeaderboardRewardResponse
{
    public string? RewardPackage { get; set; }
    public List<LeaderboardPackageProduct>? PackageProducts { get; set; }
    public List<LeaderboardPackageProduct>? CoinProducts { get; set; }
    public string? PackageThumbnail { get; set; }

    /// <summary>
    /// Package products come first, then coin products, and a missing list counts as empty. It
    /// stays out of the JSON because it only repeats the two lists.
    /// </summary>
    [JsonIgnore]
    public IEnumerable<LeaderboardPackageProduct> Products => (PackageProducts ?? []).Concat(CoinProducts ?? []);
}
