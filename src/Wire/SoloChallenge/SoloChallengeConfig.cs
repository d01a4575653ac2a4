using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class SoloChallengeConfig
{
    public int BotId { get; set; }

    /// <summary>"mini_ladders" or "flash".</summary>
    public string? SequenceType { get; set; }
    public string? ThemeKey { get; set; }
    public string? BotProfileFrameId { get; set; }

    /// <summary>By the names that goals give.</summary>
    public Dictionary<string, SoloChallengeGameboardData>? CustomGameboardData { get; set; }
}
