using Newtonsoft.Json;

namespace Lexaloo.Solo;

/// <summary>From when to when a guest is here.</summary>
public sealed class CelebribotEnabledDateRange
{
    [JsonProperty("from")]
    public string? From { get; set; }

    [JsonProperty("to")]
    public string? To { get; set; }
}
