using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A club has won trophies.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed class HubletHqxGuildsTrophiesResponse
{
    public string? GuildId { get; set; }
    public StringEnum<GuildsTrophiesMessageType> Type { get; set; }

    /// <summary>All of this week.</summary>
    public long Trophies { get; set; }
}
