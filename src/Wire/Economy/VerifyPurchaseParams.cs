/*
 * Carries the details of a store purchase: the product and quantity, the receipt, and signed data
 * with its signature.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A purchase as the platform's store tells it.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class VerifyPurchaseParams
{
    public string? ProductIdentifier { get; set; }
    public int Quantity { get; set; }
    public string? TransactionIdentifier { get; set; }
    public string? TransactionReceipt { get; set; }
    /// <summary>
    /// Text here, while TransactionHistory has the date of a transaction as a number.
    /// </summary>
    public string? TransactionDate { get; set; }
    public string? InappSignedData { get; set; }
    public string? InappSignature { get; set; }
    /// <summary>
    /// Null stays apart from false, so that not knowing can be told from a no.
    /// </summary>
    public bool? IsFreeTrial { get; set; }
    public bool? IsReclaim { get; set; }
}
