using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class CurrentUserInventoryResponse
{
    public int? Coins { get; set; }
    public Dictionary<string, InventoryItemResponse>? InventoryItems { get; set; }
    public List<ClaimableInventoryItemResponse>? ClaimableItems { get; set; }
    public string? TransactionIdentifier { get; set; }

    /// <summary>Rises with every change of the player's inventory; an answer with a lower one is out of date.</summary>
    public long? InventoryVersion { get; set; }
}
