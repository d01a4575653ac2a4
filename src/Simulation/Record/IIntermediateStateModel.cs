using Lexaloo.Simulation.Moves;

namespace Lexaloo.Simulation.Record;

public interface IIntermediateStateModel
{
    PartialMoveData[]? PartialMoves { get; }
}
