using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class EnergyRefillEnergyResponse
{
    public int UpdatedEnergy { get; set; }
    public long EnergyRegenTime { get; set; }
    public int? CoinBalance { get; set; }
    public long? PremiumRpRefillTime { get; set; }
}
