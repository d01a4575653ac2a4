using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class AchievementDefinitionResponse
{
    public int Id { get; set; }
    public string? Image { get; set; }
    public StringEnum<AchievementCategory> Category { get; set; }
    public int Priority { get; set; }
    public AchievementStatus Status { get; set; }
    public List<AchievementDefinitionTierResponse> Tiers { get; set; } = [];
}
