/*
 * Holds the switch and the limits for a desperate buy paid with a scene; ChallengeResponse carries
 * it. The keys are spelled out because they can't be derived from the property names.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class W2EDesperateBuyExvoConfigData
{
    [JsonProperty("w2e_db_feature_enabled")]
    public bool W2eDesperateBuyFeatureEnabled { get; set; }

    [JsonProperty("w2e_db_lost_matches_count")]
    public int W2eDesperateBuyLostLimitPerGoal { get; set; }

    [JsonProperty("w2e_db_last_coin_purchase")]
    public int DesperateBuyCoinPurchaseCooldown { get; set; }

    /// <summary>
    /// Per bot in the key, per goal in the name.
    /// </summary>
    [JsonProperty("w2e_db_max_per_bot")]
    public int W2eDesperateBuyLimitPerGoal { get; set; }

    [JsonProperty("w2e_db_daily_limit")]
    public int W2eDesperateBuyDailyLimit { get; set; }
}
