/*
 * Answers a sent move with its MoveData, which may be null, and tells whether to show an ad.
 */
using Lexaloo.Simulation.Moves;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class MoveCreateResponse
{
    /// <summary>An ad is due.</summary>
    public bool Interstitial { get; set; }
    public MoveData? Move { get; set; }
}
