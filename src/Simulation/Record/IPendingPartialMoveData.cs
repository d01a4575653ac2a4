using Lexaloo.Simulation.Moves;

namespace Lexaloo.Simulation.Record;

public interface IPendingPartialMoveData
{
    int MoveIndex { get; }
    PartialMoveData PartialMoveData { get; }
}
