using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Events;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PartyParticipantResponse
{
    public HqxId Id { get; set; }

    /// <summary>The game on this player's own board; none before it begins.</summary>
    public long? GameId { get; set; }
}
