using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public class EnergyFetchEnergyResponse
{
    public Dictionary<EnergyType, Energy>? Energies { get; set; }
    public int? Energy { get; set; }
    public long? EnergyRegenTime { get; set; }
    public long? EnergyLastUpdate { get; set; }
}
