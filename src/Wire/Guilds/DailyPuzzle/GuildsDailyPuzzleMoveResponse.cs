/*
 * Wraps a single move under the key data; when it is null the key is left out and an empty object
 * remains.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>Letters that aren't in the word.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildsDailyPuzzleMoveResponse
{
    public GuildsDailyPuzzleMoveData? Data { get; set; }
}
