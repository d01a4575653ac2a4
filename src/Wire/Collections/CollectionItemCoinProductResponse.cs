using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>Something in a collection, and whether it is the player's.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class CollectionItemCoinProductResponse : CollectionBaseCoinProductResponse
{
    public bool Unlocked { get; set; }

    /// <summary>In seconds of Unix time; 0 for what isn't his.</summary>
    public long OwnedSince { get; set; }

    /// <summary>By the tokens' ids.</summary>
    public Dictionary<string, int>? Cost { get; set; }
}
