/*
 * Gives a player's level and experience; InventoryItemsExtendedClaimResponse returns it after a
 * claim, and each value can be null.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class UserLevelResponse
{
    public int? Level { get; set; }
    public int? Xp { get; set; }
    public int? XpForCurrentLevel { get; set; }
    public int? XpToNextLevel { get; set; }
}
