namespace Lexaloo.Simulation.Record;

public interface IPowerupData
{
    /// <summary>The points that the tile boost adds to a tile.</summary>
    int? TileBoostPowerupBonusAmount { get; }

    ITileFreezePowerupData? TileFreezePowerupData { get; }
}
