/*
 * Describes one entry of TransactionHistoryResponse: its identifiers, adjustments by string key,
 * store and package.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class TransactionHistory
{
    public string? TransactionIdentifier { get; set; }

    /// <summary>
    /// The JSON says product_id here, while the property of the same name in PackageResponse is
    /// mtx_identifier.
    /// </summary>
    [JsonProperty("product_id")]
    public string? MtxIdentifier { get; set; }
    public string? ProductCode { get; set; }
    public Dictionary<string, int>? Adjustments { get; set; }
    public long TransactionDate { get; set; }
    public string? Store { get; set; }
    public TransactionPackage? Package { get; set; }
}
