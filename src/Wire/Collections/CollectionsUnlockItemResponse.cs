using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What a player has got for his tokens. With the last item the final piece comes too.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class CollectionsUnlockItemResponse
{
    public string? CollectionId { get; set; }

    /// <summary>What is left, by the tokens' ids.</summary>
    public Dictionary<string, int>? CollectionCoinBalance { get; set; }

    public List<string>? ItemsUnlocked { get; set; }
}
