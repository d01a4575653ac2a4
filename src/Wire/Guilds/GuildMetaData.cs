using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What the game keeps of a club, in parts that change by themselves.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildMetaData
{
    public GuildMetaProfile? GuildProfile { get; set; }
    public GuildMetaLeaderboard? GuildLeaderboard { get; set; }
    public GuildMetaTrophyBoost? GuildTrophyBoost { get; set; }

    [JsonProperty("guildsOneWord")]
    public GuildMetaOneWord? GuildOneWord { get; set; }

    /// <summary>Takes over the parts that the other has.</summary>
    public void Update(GuildMetaData other)
    {
        if (other.GuildLeaderboard is { } board && GuildLeaderboard is { } before)
        {
            // These two are told only when a week ends.
            if (!board.LastEvaluationSummary.IsValid)
                board.LastEvaluationSummary = before.LastEvaluationSummary;
            board.MembersAtRollover ??= before.MembersAtRollover;
        }
        Told<GuildMetaData>.TakeOver(other, this);
    }
}
