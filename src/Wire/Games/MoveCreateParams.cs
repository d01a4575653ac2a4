using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A move that is sent to the back end.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class MoveCreateParams
{
    public string? GameType { get; set; }
    public MoveParams? Move { get; set; }
}
