using Lexaloo.Simulation.Board;

namespace Lexaloo.Events;

/// <param name="Key">The same when it is asked for again, so that it is paid once.</param>
/// <param name="Cells">Those that it will fill.</param>
public sealed record PendingCrosswordHelp(string PuzzleId, string Powerup, string Key, List<Coord> Cells);
