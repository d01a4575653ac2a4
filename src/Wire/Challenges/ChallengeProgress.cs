/*
 * Carries one goal of a ChallengeResponse, with Progress to be read against GoalValue. Many fields
 * are nullable, so that "not given" differs from 0 or false. AttemptMeta and GameData are JSON
 * objects of no fixed shape, whereas GoalConfigData is a text.
 */
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>One goal of a challenge.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class ChallengeProgress
{
    public int Index { get; set; }
    public StringEnum<ChallengeGoalType> Type { get; set; }
    public string? Subtype { get; set; }
    public int Progress { get; set; }
    public int GoalValue { get; set; }
    public bool Completed { get; set; }
    public bool? Repeatable { get; set; }
    public string? Category { get; set; }
    public List<int>? StarThresholds { get; set; }
    public JObject? AttemptMeta { get; set; }
    public bool? AttemptsMayFail { get; set; }
    public bool? LastAttemptFailed { get; set; }
    public long? NextAttemptAt { get; set; }
    /// <summary>
    /// Not nullable, so a missing cost reads as 0.
    /// </summary>
    public int BypassAttemptWaitCoinCost { get; set; }
    public JObject? GameData { get; set; }
    public ChallengeRewards? Rewards { get; set; }
    public string? GoalConfigData { get; set; }
    public string? WordToSpellProgress { get; set; }

    /// <summary>
    /// The naming strategy would give w2e_bot_attempts_lost_count, so the shorter key has to be
    /// spelled out.
    /// </summary>
    [JsonProperty("w2e_bot_attempts_lost")]
    public int? W2eBotAttemptsLostCount { get; set; }

    [JsonProperty("w2e_desp_used")]
    public int? W2eDesperateBuyUsedCount { get; set; }
}
