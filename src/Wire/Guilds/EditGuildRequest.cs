/*
 * Carries changes to a club in three parts; a part that is null is left out, so a request can name
 * just some of them.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class EditGuildRequest
{
    public GuildAttributesData? Attributes { get; set; }
    public GuildExtendedAttributesData? ExtendedAttributes { get; set; }
    public GuildMetaData? Meta { get; set; }
}
