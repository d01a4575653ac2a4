namespace Lexaloo.Simulation.Board;

/// <summary>A board sent by the back end.</summary>
public interface IBoardLayout
{
    /// <summary>Rows of <see cref="BoardBonusTileType"/> numbers.</summary>
    int[][] Layout { get; }
}
