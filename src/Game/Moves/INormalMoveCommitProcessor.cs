using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Game;

/// <summary>A feature that has something to do when a word is played.</summary>
public interface INormalMoveCommitProcessor
{
    bool ShouldProcess(MoveData move, GameSimulation simulation);

    Task OnMoveSend(MoveData move, GameSimulation simulation);

    /// <summary>Whether it sends the move itself.</summary>
    bool DoesOverrideMoveSendFlow { get; }
}
