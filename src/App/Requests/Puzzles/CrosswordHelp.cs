using Lexaloo.Simulation.Board;

namespace Lexaloo.App;

/// <param name="PuzzleId">The crossword that it is for.</param>
/// <param name="Cells">Those that it fills. Without any it chooses when it comes.</param>
public sealed record CrosswordHelp(string PuzzleId, string Powerup, List<Coord> Cells);
