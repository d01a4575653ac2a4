using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class AchievementDefinitionFetchResponse
{
    public List<AchievementDefinitionResponse>? Achievements { get; set; }
}
