/*
 * Fills exvo_inputs of DiscoverRequest, whose rule of leaving out nulls does not reach the members
 * in here.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class DiscoverExvoInputs
{
    public int NumActiveGames { get; set; }
    public bool FbConnect { get; set; }
    public string? LastDiscoverMatch { get; set; }
}
