using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>Where a club stands in its league.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildMetaLeaderboard
{
    public string? LeaderboardTemplateName { get; set; }
    public string? MemberLeaderboardTemplateName { get; set; }
    public string? Tier { get; set; }
    public long LifetimeTrophy { get; set; }
    public long LastEvaluationPeriod { get; set; }

    [JsonProperty("lastEvaluationTimestamp")]
    public long LastEvaluationTimestampSeconds { get; set; }
    public string? PreviousLeaderboardTemplateName { get; set; }
    public string? PreviousMemberLeaderboardTemplateName { get; set; }
    public StringEnum<GuildRolloverEvaluationSummary> LastEvaluationSummary { get; set; }

    /// <summary>The accounts of those who were in the club when the last week ended.</summary>
    public List<string>? MembersAtRollover { get; set; }
}
