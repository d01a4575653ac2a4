using Newtonsoft.Json;

namespace Lexaloo.Store;

/// <summary>An offer above the games list.</summary>
public sealed record OfferFeatureCarouselConfigData(
    [property: JsonProperty("header")] string? Header,
    [property: JsonProperty("title")] string? Title,
    [property: JsonProperty("subtitle")] string? Subtitle,
    [property: JsonProperty("background_image")] string? BackgroundImageName
);
