/*
 * Holds a game's power-up settings, null where the JSON gave none, and shows them to the
 * simulation through IPowerupData.
 */
using Lexaloo.Simulation.Record;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class PowerupData : IPowerupData
{
    public bool? TileBoostPowerupEnabled { get; set; }
    public int? TileBoostPowerupBonusAmount { get; set; }
    public int? TileBoostPowerupNumTiles { get; set; }
    public TileFreezePowerupData? TileFreezePowerupData { get; set; }

    /// <summary>
    /// Forwards the concrete object, as the serializer needs a type it can create.
    /// </summary>
    ITileFreezePowerupData? IPowerupData.TileFreezePowerupData => TileFreezePowerupData;
}
