using Lexaloo.Simulation.Record;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class VadevIdeveConfiguration : IConfiguration
{
    public SuperAbilityConfiguration? SuperAbility { get; set; }
    public MysteryTileConfiguration? MysteryTile { get; set; }
    public BonusTileConfiguration? PowerfulTile { get; set; }
    public FireTileConfiguration? FireTile { get; set; }
    public BonusTileConfiguration? PointsPlus { get; set; }

    IBonusTileConfiguration? IConfiguration.PointsPlus => PointsPlus;
    IBonusTileConfiguration? IConfiguration.PowerfulTile => PowerfulTile;
    IBonusTileConfiguration? IConfiguration.SuperAbility => SuperAbility;
    IFireTileConfiguration? IConfiguration.FireTile => FireTile;
}
