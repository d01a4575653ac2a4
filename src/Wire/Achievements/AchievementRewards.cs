/*
 * Lists the rewards to claim by their 64-bit ids, under claimable_ids.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class AchievementRewards
{
    public List<long>? ClaimableIds { get; set; }
}
