/*
 * Carries what a new club starts with, as camelCase JSON without nulls; the two plain numbers are
 * written even at 0.
 */
using Brisko.Core.Util;
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class CreateGuildRequest
{
    /// <summary>
    /// Camel case alone would write additionalMaxMembers, so the key in small letters has to be
    /// named.
    /// </summary>
    [JsonProperty("additionalmaxmembers")]
    public int AdditionalMaxMembers { get; set; }
    public Pid CreatorPlayerId { get; set; }
    public string? Description { get; set; }
    public GuildExtendedAttributesData? ExtendedAttributes { get; set; }
    public StringEnum<GuildInviteStatus> InviteStatus { get; set; }
    public GuildMetaData? Meta { get; set; }
    public string? Name { get; set; }
    public int Version { get; set; }
}
