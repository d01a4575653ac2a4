using System.Numerics;

namespace Lightbox;

/// <summary>An upright rectangle; y grows upward, so <see cref="Y"/> is its lower edge.</summary>
[Written("four numbers: x, y, width, height")]
public readonly record struct Area(float X, float Y, float Width, float Height)
{
    public Area(Vector2 corner, Vector2 size)
        : this(corner.X, corner.Y, size.X, size.Y) { }

    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Corner => new(X, Y);
    public Vector2 Size => new(Width, Height);
    public Vector2 Center => new(X + Width / 2, Y + Height / 2);

    /// <summary>The left and lower edges belong to the area, the right and upper ones don't.</summary>
    public bool Contains(Vector2 point) => point.X >= X && point.X < Right && point.Y >= Y && point.Y < Top;

    public bool Overlaps(Area other) => other.X < Right && X < other.Right && other.Y < Top && Y < other.Top;

    /// <summary>The part that lies in the other one too; without size when there is none.</summary>
    public Area Within(Area other)
    {
        var (lower, upper) = (Vector2.Max(Corner, other.Corner), Vector2.Min(Corner + Size, other.Corner + other.Size));
        return Between(lower, Vector2.Max(lower, upper));
    }

    public static Area Between(Vector2 lower, Vector2 upper) => new(lower, upper - lower);
}
