using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json.Converters;
using Lexaloo.Simulation.Moves;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GameResponse
{
    public long? Id { get; set; }
    public string? CreateType { get; set; }

    [JsonConverter(typeof(UnixTimestampConverter))]
    [JsonProperty("created_at")]
    public long? CreatedAtTimestamp { get; set; }

    public HqxId CreatedByUserId { get; set; }

    /// <summary>In seconds of Unix time: the time for the next move has begun anew then. 0 if it never did.</summary>
    public long RestedUntil { get; set; }

    /// <summary>
    /// Since which day it is the asking player's match of the day, in seconds of Unix time, also where the other one has begun
    /// it earlier. None when it isn't.
    /// </summary>
    public long? OwnMatchSince { get; set; }

    /// <summary>None when nobody is to move.</summary>
    public HqxId? CurrentMoveUserId { get; set; }

    public bool IsMatchmaking { get; set; }
    public int MovesCount { get; set; }
    public long RandomSeed { get; set; }

    /// <summary>The asking player's and the other's, with what the last tiles changed. None before the end.</summary>
    public int[]? FinalScores { get; set; }
    public bool WasMatchmaking { get; set; }
    public List<MoveData>? Moves { get; set; }
    public List<UserResponse>? Users { get; set; }
    public GameDataResponse? GameData { get; set; }
}
