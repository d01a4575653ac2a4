using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What the left-over tokens of a collection shall become.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class CollectionsExchangeTokensRequest
{
    public string? CollectionId { get; set; }

    public List<CollectionExchangeTokensRequestConversion>? Conversions { get; set; }
}
