/*
 * Answers a purchase paid with a currency product: what was bought, how many, and which currency
 * paid, with its balance.
 */
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PurchaseCoinProductResponse
{
    public string? ProductIdentifier { get; set; }
    public StringEnum<CoinProductType> ProductType { get; set; }
    public int Quantity { get; set; }
    public string? CurrencyProductIdentifier { get; set; }

    /// <summary>After the purchase.</summary>
    public int CurrencyBalance { get; set; }
    public string? Thumbnail { get; set; }

    /// <summary>
    /// Named by hand, because the property is singular and the strategy would give package_product.
    /// </summary>
    [JsonProperty("package_products")]
    public List<PackageProductResponse>? PackageProduct { get; set; }
}
