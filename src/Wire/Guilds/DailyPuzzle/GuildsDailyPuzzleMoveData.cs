using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A row that was filled, or letters that were ruled out.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildsDailyPuzzleMoveData
{
    /// <summary>Among all of the day, from 0.</summary>
    public int Index { get; set; }

    public string? Data { get; set; }
    public StringEnum<GuildsDailyPuzzleMoveType> Type { get; set; }

    /// <summary>In seconds of Unix time.</summary>
    public long? Timestamp { get; set; }
}
