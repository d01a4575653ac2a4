using Brisko.EventBus.Interfaces;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Game;

/// <param name="WasPending">Whether the move waits in the game until the back end has taken it.</param>
public sealed record MoveSendSuccessfulEvent(GameModel Game, MoveData Move, bool WasPending) : IEvent;
