using Lexaloo.Simulation.Record;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class FireTileConfiguration : BonusTileConfiguration, IFireTileConfiguration
{
    public int MaxTurnsBoosted { get; set; }
    public int TilesBoostedCount { get; set; }
}
