/*
 * Serves both as a square's position and as a step between squares, so adding Right or Down walks
 * along a word. Nothing here checks bounds; GameboardUtils does that.
 */
namespace Lexaloo.Simulation.Board;

/// <summary>A square: x is the column from the left, y the row from the top.</summary>
public readonly record struct Coord(int X, int Y) : IFormattable
{
    public static readonly Coord Up = new(0, -1);
    public static readonly Coord Down = new(0, 1);
    public static readonly Coord Left = new(-1, 0);
    public static readonly Coord Right = new(1, 0);

    /// <summary>
    /// Row by row: (3, 2) on a board 15 wide gives 33. X must be below the width, or the index
    /// falls in another row: (15, 0) gives 15, the same as (0, 1).
    /// </summary>
    public int ToIndex(int width) => X + Y * width;

    public int Manhattan() => Math.Abs(X) + Math.Abs(Y);

    /// <summary>
    /// Different squares may share a hash, as (1, 0) and (5, 1) both give 1; the record's equality
    /// still compares both components.
    /// </summary>
    public override int GetHashCode() => X ^ (Y << 2);

    public override string ToString() => ToString(null, null);

    public string ToString(string? format, IFormatProvider? provider) =>
        $"({X.ToString(format, provider)}, {Y.ToString(format, provider)})";

    public static Coord operator +(Coord left, Coord right) => new(left.X + right.X, left.Y + right.Y);

    public static Coord operator -(Coord left, Coord right) => new(left.X - right.X, left.Y - right.Y);

    public static Coord operator -(Coord coord) => new(-coord.X, -coord.Y);

    // A partial order: each holds only when it holds for both components.
    public static bool operator <(Coord left, Coord right) => left.X < right.X && left.Y < right.Y;

    public static bool operator >(Coord left, Coord right) => left.X > right.X && left.Y > right.Y;

    /// <summary>
    /// Not the same as "less or equal to": (1, 2) &lt;= (1, 3) holds, though neither &lt; nor ==
    /// does.
    /// </summary>
    public static bool operator <=(Coord left, Coord right) => left.X <= right.X && left.Y <= right.Y;

    public static bool operator >=(Coord left, Coord right) => left.X >= right.X && left.Y >= right.Y;
}
