/*
 * Lists members with the id of their club; MemberCount is stored by itself and doesn't follow the
 * length of the list.
 */
using Brisko.Core.Util;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildMembersData
{
    public List<GuildMemberData>? Members { get; set; }
    public GuildId GuildId { get; set; }
    public int MemberCount { get; set; }
}
