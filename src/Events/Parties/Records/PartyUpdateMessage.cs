using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Events;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PartyUpdateMessage
{
    public PartyResponse? Party { get; set; }

    /// <summary>The last one, if the message is about a move.</summary>
    public PartyMove? Move { get; set; }
}
