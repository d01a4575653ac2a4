using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What the player bought in the web store.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class TransactionHistoryResponse
{
    public List<TransactionHistory>? TransactionHistory { get; set; }
}
