/*
 * Adds the name of a board, which may be null, to the bot configuration it inherits.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class SoloChallengeGameConfigData : GameDataBotConfig
{
    public string? CustomGameboardName { get; set; }
}
