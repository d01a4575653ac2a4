using Brisko.EventBus.Interfaces;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Game;

/// <summary>Comes after each try that failed.</summary>
/// <param name="WasPending">Whether the move waits in the game until the back end has taken it.</param>
public sealed record MoveSendFailedEvent(GameModel Game, MoveData Move, bool WasPending) : IEvent;
