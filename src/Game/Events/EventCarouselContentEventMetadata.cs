/*
 * Carries optional limits in seconds, per event, for marking its card as new or ending soon.
 */
using Newtonsoft.Json;

namespace Lexaloo.Game;

public sealed class EventCarouselContentEventMetadata
{
    /// <summary>How long a card is new.</summary>
    [JsonProperty("new_duration_override_seconds")]
    public long? NewSeconds { get; set; }

    [JsonProperty("ending_soon_duration_override_seconds")]
    public long? EndingSoonSeconds { get; set; }
}
