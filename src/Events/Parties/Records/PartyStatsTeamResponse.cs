/*
 * Results of one team, as a whole and by member; medals compare the members.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Events;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PartyStatsTeamResponse
{
    public PartyStatsResponse? Team { get; set; }

    public List<PartyStatsResponse>? Members { get; set; }
}
