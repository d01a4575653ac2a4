using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class WordSearchPuzzleData
{
    public string? Id { get; set; }

    /// <summary>What its words have in common.</summary>
    public string? Category { get; set; }

    public List<string>? Words { get; set; }

    /// <summary>Line by line, each letter by itself.</summary>
    public List<List<string>>? Board { get; set; }
}
