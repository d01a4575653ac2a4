using Lexaloo.Simulation.Board;

namespace Lexaloo.Simulation.Record.Rules;

/// <summary>Squares that a player froze for some turns.</summary>
public interface ITileFreezeInfo
{
    int StartTurn { get; }

    /// <summary>Pairs of column and row.</summary>
    IReadOnlyList<int[]>? CoordinateList { get; }

    /// <summary>What is no pair stands for the first square.</summary>
    IReadOnlyList<Coord> Coordinates =>
        [.. (CoordinateList ?? []).Select(pair => pair is [var x, var y] ? new Coord(x, y) : default)];
}
