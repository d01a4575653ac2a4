/*
 * Carries the settings for these moves as read from JSON; without its key, the list of costs is
 * empty, not null.
 */
using Newtonsoft.Json;

namespace Lexaloo.Solo;

/// <summary>Further extra moves in the same game.</summary>
public sealed class SoloChallengeAdditionalDesperateBuyExperimentModel
{
    [JsonProperty("db_extra_enabled")]
    public bool Enabled { get; set; }

    [JsonProperty("extra_db_max_per_match")]
    public int ExtraDBMaxPerMatch { get; set; }

    [JsonProperty("extra_db_coin_cost")]
    public int[] ExtraDBCoinCost { get; set; } = [];
}
