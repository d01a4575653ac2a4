/*
 * Answers the purchase of a package with the change in coins, the balance and what was received.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class PurchasePackageResponse
{
    public string? PackageIdentifier { get; set; }
    public int CoinAdjustment { get; set; }
    /// <summary>
    /// Null is left out of the JSON, so a reader can tell a missing balance from one of 0.
    /// </summary>
    public int? CoinBalance { get; set; }
    public int Quantity { get; set; }

    /// <summary>A product as often as the player got it.</summary>
    public List<string>? Purchased { get; set; }
    public string? Status { get; set; }
    public Dictionary<string, GuildsTrophyBoostExtraData>? ExtraData { get; set; }
}
