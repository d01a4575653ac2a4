using Newtonsoft.Json;

namespace Lexaloo.Simulation.Opponents;

/// <summary>How an opponent eases up when a goal was lost several times.</summary>
public sealed class RetryConfig
{
    /// <summary>The losses that make one step.</summary>
    [JsonProperty("attempts")]
    public int? Attempts { get; set; }

    [JsonProperty("adjustment")]
    public int? Adjustment { get; set; }

    [JsonProperty("maximum_adjustment")]
    public int? MaximumAdjustment { get; set; }
}
