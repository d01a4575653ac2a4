using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A player buys something with coins of a club.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PurchaseCoinProductRequest
{
    public string? ItemIdentifier { get; set; }

    /// <summary>The document that offered it.</summary>
    public string? StoreConfigUrl { get; set; }
}
