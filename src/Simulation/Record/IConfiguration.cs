namespace Lexaloo.Simulation.Record;

/// <summary>What the special squares and the super ability of a super-score game give.</summary>
public interface IConfiguration
{
    IBonusTileConfiguration? PointsPlus { get; }
    IBonusTileConfiguration? PowerfulTile { get; }
    IBonusTileConfiguration? SuperAbility { get; }
    IFireTileConfiguration? FireTile { get; }
}
