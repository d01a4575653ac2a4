/*
 * Wraps the game in the answer to a nudge; Game may be null.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class NudgeGameResponse
{
    public NudgedGame? Game { get; set; }
}
