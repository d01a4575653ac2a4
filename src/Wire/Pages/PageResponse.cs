using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A page that the game shows itself, such as its terms. It is data, so that no text on it can do anything.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PageResponse
{
    public List<PageBlock?>? Blocks { get; set; }
}
