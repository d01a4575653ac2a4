/*
 * One side of a match; its Id is the key to its scores and results.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Events;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PartyTeamResponse
{
    public long Id { get; set; }

    public string? Name { get; set; }

    public List<PartyParticipantResponse>? Members { get; set; }
}
