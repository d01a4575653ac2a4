/*
 * Sends challenges together with the opt-in status by type.
 */
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class ChallengesResponse
{
    public List<ChallengeResponse>? Challenges { get; set; }
    /// <summary>
    /// Keyed by text, so a type that ChallengeType doesn't list can stand here too.
    /// </summary>
    public Dictionary<string, StringEnum<ChallengeOptInStatus>>? ChallengeTypes { get; set; }
}
