/*
 * Ties an event to its bot and to the key of its theme, within LegendaryLadderChallengeConfigData.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class LegendaryLadderChallengeConfig
{
    /// <summary>Who plays for all opponents.</summary>
    public int BotId { get; set; }
    public string? ThemeKey { get; set; }
}
