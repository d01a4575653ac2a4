/*
 * Ties a player to the time of joining and to a list of roles, since one member can have several;
 * a null list is left out.
 */
using Brisko.Core.Util;
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildMemberData
{
    public Pid PlayerId { get; set; }

    /// <summary>In seconds of Unix time.</summary>
    public long JoinDate { get; set; }
    public List<StringEnum<GuildRole>>? Roles { get; set; }
}
