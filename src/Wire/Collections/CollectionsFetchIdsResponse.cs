using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>The collections that the player has, or none when nothing has changed since he asked.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class CollectionsFetchIdsResponse
{
    public List<int>? CollectionIds { get; set; }
}
