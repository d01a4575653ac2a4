using Lexaloo.Simulation.Moves;

namespace Lexaloo.Events;

/// <summary>The player has made a move on the board of a match.</summary>
public sealed record PartySendMove(MoveData MoveData) : IEvent;
