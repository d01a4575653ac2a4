using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildExtendedAttributesData
{
    /// <summary>"ZZ" when the club belongs to no country.</summary>
    public string? CountryCode { get; set; }
}
