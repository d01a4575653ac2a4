/*
 * Describes one product of a leaderboard's reward, with its type and quantity.
 * LeaderboardRewardResponse holds these in two lists, and null texts are left out of the JSON.
 */
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class LeaderboardPackageProduct
{
    public string? ProductName { get; set; }
    public string? ProductIdentifier { get; set; }
    public StringEnum<CoinProductType> ProductType { get; set; }
    public string? UpdatedAt { get; set; }
    public int Quantity { get; set; }
}
