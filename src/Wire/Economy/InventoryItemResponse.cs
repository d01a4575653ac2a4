/*
 * Gives the uses and times of an owned item for CurrentUserInventoryResponse. The times are text
 * and are not parsed here.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class InventoryItemResponse
{
    public int Uses { get; set; }
    public string? Expires { get; set; }
    public string? CreatedAt { get; set; }
    public string? ExpiresIn { get; set; }
}
