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

    /// <summary>The club in which something was done, as it is then. None for who isn't in it.</summary>
    public GuildFullData? Club { get; set; }
}
