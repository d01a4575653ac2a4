using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>One section of the events on the home screen; an experiment puts them in order.</summary>
public sealed record EventCarouselContentData(
    [property: JsonProperty("id")] string? Id,
    [property: JsonProperty("metadata", NullValueHandling = NullValueHandling.Ignore)]
        EventCarouselContentEventMetadata? Metadata = null
);
