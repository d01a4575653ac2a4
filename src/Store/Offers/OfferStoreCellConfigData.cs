using Newtonsoft.Json;

namespace Lexaloo.Store;

/// <param name="BadgeText">Stands on its corner.</param>
public sealed record OfferStoreCellConfigData(
    [property: JsonProperty("title")] string? Title,
    [property: JsonProperty("icon_image")] string? IconImageName,
    [property: JsonProperty("badge_text")] string? BadgeText
);
