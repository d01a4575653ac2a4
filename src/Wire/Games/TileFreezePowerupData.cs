/*
 * Carries two plain numbers as num_turns and num_uses; neither is nullable, so a missing key reads
 * as 0.
 */
using Lexaloo.Simulation.Record;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class TileFreezePowerupData : ITileFreezePowerupData
{
    public int NumTurns { get; set; }
    public int NumUses { get; set; }
}
