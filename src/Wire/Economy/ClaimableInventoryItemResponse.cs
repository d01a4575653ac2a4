/*
 * Pairs the id of a waiting reward with its data; CurrentUserInventoryResponse lists these as
 * ClaimableItems.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class ClaimableInventoryItemResponse
{
    public long Id { get; set; }
    public ClaimableInventoryItemData? Data { get; set; }
}
