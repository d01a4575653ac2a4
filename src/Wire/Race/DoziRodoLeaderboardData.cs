/*
 * Carries the state of one race and its runners, whose order in the list is their rank;
 * DoziRodoUserGoalData holds the player's latest.
 */
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class DoziRodoLeaderboardData
{
    public long Id { get; set; }
    public int Tier { get; set; }
    public StringEnum<DoziRodoLeaderboardStatus> Status { get; set; }

    /// <summary>The first leads.</summary>
    public List<DoziRodoLeaderboardRankingData> Rankings { get; set; } = [];
}
