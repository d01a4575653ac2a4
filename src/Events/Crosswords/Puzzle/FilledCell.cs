using Lexaloo.Simulation.Board;

namespace Lexaloo.Events;

public sealed record FilledCell(string Letter, CellLetterState State, Coord Identifier);
