/*
 * Holds the rewards of a claimed day, where either may be null; a null one is left out when this
 * is written as JSON.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class DailyLoginBonusV2ClaimResponse
{
    public DailyLoginBonusV2GrantedReward? GrantedDailyReward { get; set; }

    /// <summary>With the gift that completes the week's number.</summary>
    public DailyLoginBonusV2GrantedReward? GrantedBonusReward { get; set; }
}
