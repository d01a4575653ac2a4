/*
 * The match after a move; without it PartyManager cancels.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Events;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PartyMoveResponse
{
    public PartyResponse? Party { get; set; }
}
