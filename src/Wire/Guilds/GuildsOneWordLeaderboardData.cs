using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildsOneWordLeaderboardData
{
    /// <summary>The player's account.</summary>
    public long Id { get; set; }
    public string? WordPlayed { get; set; }
    public int Score { get; set; }
    public long StartTime { get; set; }

    /// <summary>0 while the player is at it.</summary>
    public long EndTime { get; set; }
}
