using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>How a product is shown.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class CoinProductClientConfig
{
    public string? ImageUrl { get; set; }

    /// <summary>By language.</summary>
    public Dictionary<string, string>? NameLocalizations { get; set; }
    public bool? Legacy { get; set; }

    /// <summary>The feature through which it is earned or sold.</summary>
    public string? FeatureSource { get; set; }
    public float? MinDeluxeTileClientVersion { get; set; }
}
