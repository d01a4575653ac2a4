using Lexaloo.Simulation.Board;

namespace Lexaloo.Events;

/// <summary>A square above the wheel.</summary>
/// <param name="IsSquare">Else the grid has a hole there.</param>
public sealed record WheelCell(Coord Place, bool IsSquare);
