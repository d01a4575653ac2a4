/*
 * Who made a move, and the points it brought.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Events;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PartyMove
{
    public HqxId UserId { get; set; }

    public int Points { get; set; }
}
