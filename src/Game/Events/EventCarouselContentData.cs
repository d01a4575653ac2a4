using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>The place of an event among the cards.</summary>
public sealed class EventCarouselContentData
{
    [JsonProperty("id")]
    public string Id { get; set; } = "";

    [JsonProperty("metadata")]
    public EventCarouselContentEventMetadata? Metadata { get; set; }
}
