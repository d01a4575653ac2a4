/*
 * Holds the format number nested under "metadata" in an alphabet document, 0 when absent.
 */
using Newtonsoft.Json;

namespace Lexaloo.Simulation.Words;

public sealed class AlphabetMetadata
{
    [JsonProperty("format")]
    public int Format { get; set; }
}
