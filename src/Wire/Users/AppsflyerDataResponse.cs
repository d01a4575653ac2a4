/*
 * Maps the appsflyer_id and os keys, each null when the JSON leaves it out.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class AppsflyerDataResponse
{
    public string? AppsflyerId { get; set; }
    public string? Os { get; set; }
}
