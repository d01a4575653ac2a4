using Lexaloo.Simulation.Moves;
using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>Something happened in a game of the player.</summary>
public sealed class HubletHqxGameMessageResponse
{
    /// <summary>A move was played.</summary>
    public const string MoveAddEvent = "moveAdd";

    /// <summary>Somebody has begun a game with the player.</summary>
    public const string GameAddEvent = "gameAdd";

    [JsonProperty("event")]
    public string? GameEvent { get; set; }

    [JsonProperty("data")]
    public GameMessageData? Data { get; set; }

    public sealed record GameMessageData([property: JsonProperty("move")] MoveData? Move);
}
