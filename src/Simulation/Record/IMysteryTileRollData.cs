using Lexaloo.Simulation.Board;

namespace Lexaloo.Simulation.Record;

public interface IMysteryTileRollData
{
    int CoordX { get; }
    int CoordY { get; }
    BoardBonusTileType Result { get; }
}
