/*
 * Holds the public values of a club as camelCase JSON. The numbers are nullable, so a member count
 * or level that isn't set is left out instead of being sent as 0.
 */
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What everybody sees of a club.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildAttributesData
{
    public string? Name { get; set; }
    public string? Description { get; set; }
    public StringEnum<GuildInviteStatus> InviteStatus { get; set; }
    public int? MemberCount { get; set; }
    public int? AdditionalMaxMembers { get; set; }
    public int? Level { get; set; }
}
