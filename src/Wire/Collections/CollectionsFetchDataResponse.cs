using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A collection, and how far the player has come with it. Times are in seconds of Unix time.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class CollectionsFetchDataResponse
{
    /// <summary>By edition of the game, as JSON inside a text.</summary>
    public string? MinVersions { get; set; }

    /// <summary>A <see cref="CollectionClientConfig"/>, as JSON inside a text.</summary>
    public string? ClientConfigs { get; set; }

    public long StartedAt { get; set; }

    public long ExpiryAt { get; set; }

    /// <summary>What it is paid with, by the tokens' ids.</summary>
    public Dictionary<string, CollectionBaseCoinProductResponse>? CollectionCoins { get; set; }

    public Dictionary<string, CollectionItemCoinProductResponse>? Items { get; set; }

    /// <summary>The final piece.</summary>
    public Dictionary<string, CollectionItemCoinProductResponse>? Capstone { get; set; }
}
