/*
 * Answers a claim of several items, where one id can lead to several results, and adds the
 * player's level.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class InventoryItemsExtendedClaimResponse
{
    /// <summary>By the ids that were claimed.</summary>
    public Dictionary<string, List<ClaimableItemResponse>>? ClaimableItems { get; set; }
    public UserLevelResponse? User { get; set; }
}
