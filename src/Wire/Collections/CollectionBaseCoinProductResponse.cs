/*
 * Describes a product of a collection; CollectionItemCoinProductResponse adds ownership and cost.
 * Null properties are left out of the JSON.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public class CollectionBaseCoinProductResponse
{
    public CoinProductClientConfig? ClientConfigs { get; set; }

    public string? ProductName { get; set; }

    /// <summary>
    /// Writes the type as text instead of its number.
    /// </summary>
    [JsonConverter(typeof(StringEnumConverter))]
    public CoinProductType? ProductType { get; set; }
}
