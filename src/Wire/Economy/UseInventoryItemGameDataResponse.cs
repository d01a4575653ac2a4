/*
 * Describes the game in which an item was used, and goes as GameData inside
 * UseInventoryItemResponse.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class UseInventoryItemGameDataResponse
{
    public string? GameCreateType { get; set; }
    public long GameId { get; set; }
    public string? GameLang { get; set; }
    public int GameVersion { get; set; }
    public IntermediateStateModel? IntermediateState { get; set; }
    public VadevIdeveData? VadevIdeveData { get; set; }
    /// <summary>
    /// Raw JSON, so its shape is not fixed here and a reader must check the token's kind first.
    /// </summary>
    public JToken? Inventory { get; set; }
}
