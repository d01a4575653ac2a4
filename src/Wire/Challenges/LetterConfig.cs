using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>How often a letter is in the bag.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class LetterConfig
{
    public int Count { get; set; }
    public string? Text { get; set; }
}
