/*
 * Checks coordinates and converts indexes; CoordFromIndex reverses Coord.ToIndex, so 33 at width
 * 15 gives (3, 2).
 */
namespace Lexaloo.Simulation.Board;

public static class GameboardUtils
{
    /// <summary>
    /// As uint a negative number becomes huge, so one comparison rejects both ends.
    /// </summary>
    public static bool IsValidCoord(Coord coord, int width, int height) =>
        (uint)coord.X < (uint)width && (uint)coord.Y < (uint)height;

    public static Coord CoordFromIndex(int index, int width) => new(index % width, index / width);
}
