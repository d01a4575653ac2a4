/*
 * Carries the answer to an energy refill, read from snake_case JSON. EnergyRegenTime passes
 * through UnixTimestampConverter, while PremiumRpRefillTime has no converter of its own.
 */
using Lexaloo.Common.Json.Converters;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class EnergyRefillEnergyResponse
{
    public int UpdatedEnergy { get; set; }

    [JsonConverter(typeof(UnixTimestampConverter))]
    public long EnergyRegenTime { get; set; }
    public int? CoinBalance { get; set; }
    public long? PremiumRpRefillTime { get; set; }
}
