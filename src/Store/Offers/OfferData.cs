using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Store;

/// <summary>When a package is an offer, and what is said of it.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record OfferData
{
    public string PackageIdentifier { get; init; } = "";

    /// <summary>Who has bought the offer can buy it again when this rises.</summary>
    public int Version { get; init; }

    public string? StartDate { get; init; }

    public string? EndDate { get; init; }

    [JsonProperty("config")]
    public LocaleMap<LocalizedOfferConfigData>? Texts { get; init; }
}
