using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>What the card of the store in the browser says in one language. The game has its own words for what is missing.</summary>
/// <param name="Url">Where its button leads.</param>
public sealed record QStoreContentConfigModel(
    [property: JsonProperty("title")] string? Title,
    [property: JsonProperty("body")] string? Body,
    [property: JsonProperty("imageurl")] string? ImageUrl,
    [property: JsonProperty("url")] string? Url,
    [property: JsonProperty("cta")] string? Cta
);
