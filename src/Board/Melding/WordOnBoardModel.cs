using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>A word, from its first square to its last.</summary>
public sealed record WordOnBoardModel(string Word, Coord Begin, Coord End);
