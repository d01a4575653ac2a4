using Newtonsoft.Json;

namespace Lexaloo.Store;

/// <param name="BadgeText">Stands on its corner.</param>
public sealed record OfferStoreCellConfigData(
    [property: JsonProperty("title")] string? Title,
    [property: JsonProperty("badge_text")] string? BadgeText
);
