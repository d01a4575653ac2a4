using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>Which share of the runs of the game sends what a logger says.</summary>
/// <param name="LoggerName">".*" for all that aren't named.</param>
/// <param name="Level">"Info", "Warn" or "Error".</param>
/// <param name="SampleRate">From 0 to 1.</param>
public sealed record SampleRateOverride(
    [property: JsonProperty("loggerName")] string? LoggerName,
    [property: JsonProperty("level")] string? Level,
    [property: JsonProperty("sampleRate")] double SampleRate
);
