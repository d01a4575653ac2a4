/*
 * Holds bonus tile settings and is its own configuration: Configuration returns this same object.
 */
namespace Lexaloo.Simulation.Record.Plain;

public sealed class SuperScoreData : IVadevIdeveData, IConfiguration
{
    public BonusTile? PointsPlus { get; init; }
    public BonusTile? PowerfulTile { get; init; }
    public BonusTile? SuperAbility { get; init; }
    public BonusTile? FireTile { get; init; }

    IConfiguration IVadevIdeveData.Configuration => this;
    /// <summary>
    /// An interface property must match in type exactly, so each BonusTile is passed on explicitly,
    /// null included.
    /// </summary>
    IBonusTileConfiguration? IConfiguration.PointsPlus => PointsPlus;
    IBonusTileConfiguration? IConfiguration.PowerfulTile => PowerfulTile;
    IBonusTileConfiguration? IConfiguration.SuperAbility => SuperAbility;
    IFireTileConfiguration? IConfiguration.FireTile => FireTile;
}
