/*
 * Joins the data of a club with the list of its members, as guild and members; a half that is null
 * is left out.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A club with its members.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildFullData
{
    public GuildData? Guild { get; set; }
    public GuildMembersData? Members { get; set; }
}
