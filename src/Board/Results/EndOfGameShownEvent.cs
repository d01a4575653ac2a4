using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>The player sees for the first time how his game has ended.</summary>
public sealed record EndOfGameShownEvent(GameSimulation Simulation) : IEvent;
