/*
 * Answers with energies by type, beside a single energy with its own times; each of them can be
 * null.
 */
using Lexaloo.Common.Json.Converters;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public class EnergyFetchEnergyResponse
{
    public Dictionary<EnergyType, Energy>? Energies { get; set; }
    public int? Energy { get; set; }

    /// <summary>
    /// The converter is set for this property alone; the one of the same name in Energy is a plain
    /// number.
    /// </summary>
    [JsonConverter(typeof(UnixTimestampConverter))]
    public long? EnergyRegenTime { get; set; }

    [JsonConverter(typeof(UnixTimestampConverter))]
    public long? EnergyLastUpdate { get; set; }
}
