/*
 * Maps an entry of UserDataResponse's granted_drav_w2e_impressions list; a grant_time left out
 * reads as 0.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class DRAVWatch2EarnResponse
{
    public long GrantTime { get; set; }
    public string? ImpressionId { get; set; }
}
