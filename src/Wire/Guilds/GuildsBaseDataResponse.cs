using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>In this everything about clubs is answered, refusals too.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public class GuildsBaseDataResponse
{
    public StringEnum<GuildResponseStatusCode> Status { get; set; }

    /// <summary>What was done, or why it wasn't.</summary>
    public string? Code { get; set; }
    public string? Message { get; set; }
}
