using Brisko.EventBus.Interfaces;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Game;

/// <summary>Something was played in the game on the board.</summary>
public sealed record SimulationChangedEvent(GameSimulation Simulation, SimulationUpdateReason SimulationUpdateReason)
    : IEvent
{
    /// <summary>The player has done something within his turn, and is still to play.</summary>
    public bool IsPartialMove =>
        SimulationUpdateReason == SimulationUpdateReason.PlayerMadeMove
        && Simulation is { IsLocalPlayersTurn: true, LastMoveHistory.MoveType: var type }
        && MoveUtils.IsPartialMove(type);

    /// <summary>The player has other tiles, and is still to play.</summary>
    public bool HasSwappedInTurn =>
        SimulationUpdateReason == SimulationUpdateReason.PlayerMadeMove
        && Simulation is { IsLocalPlayersTurn: true, LastMoveHistory.MoveType: MoveType.SwapPlus };
}
