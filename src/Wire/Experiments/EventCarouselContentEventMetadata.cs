using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>For how long a section is marked as new, and as about to end. None for the usual time.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class EventCarouselContentEventMetadata
{
    public long? NewDurationOverrideSeconds { get; set; }
    public long? EndingSoonDurationOverrideSeconds { get; set; }
}
