using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Game;

/// <summary>May change what is told of a swap that keeps the turn.</summary>
public interface ISwapPlusMoveCommitProcessor
{
    bool ShouldProcess(GameSimulation simulation);

    void ModifyMoveData(PartialMoveData partialMove);
}
