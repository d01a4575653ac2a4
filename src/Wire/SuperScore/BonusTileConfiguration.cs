using Lexaloo.Simulation.Record;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public class BonusTileConfiguration : IBonusTileConfiguration
{
    public int BoostedPoints { get; set; }
}
