/*
 * Makes up the part of GuildMetaData that names the shield, as guildIcon; a null name is left out.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildMetaProfile
{
    /// <summary>The name of the club's shield.</summary>
    public string? GuildIcon { get; set; }
}
