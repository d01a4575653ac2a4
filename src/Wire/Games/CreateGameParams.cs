/*
 * Holds the request for a new game. Members left null are dropped from the JSON, so the back end
 * sees just what was set.
 */
using Lexaloo.Common.Identifiers;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class CreateGameParams
{
    public string? CreateType { get; set; }
    public HqxId? OpponentId { get; set; }
    public string? CreateSubType { get; set; }
    public int? RandomSeed { get; set; }
    public bool? SwapCreator { get; set; }
    public long? PreviousGameId { get; set; }

    /// <summary>
    /// Named by hand, as the naming strategy would make "timestamp_ms" of it.
    /// </summary>
    [JsonProperty("ts")]
    public long? TimestampMS { get; set; }
    public GameParams? Game { get; set; }

    /// <summary>What the game begins with.</summary>
    [JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
    public sealed record GameParams(GameDataModel? GameData);
}
