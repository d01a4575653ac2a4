using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Colours a text, or another graphic, from one colour to a second; diagonally between four.</summary>
public sealed class UIGradientTxt : MeshEffect
{
    public enum GradientDirection
    {
        Horizontal,
        Vertical,
        Angle,
        Diagonal,
    }

    /// <summary>What the colours are stretched over.</summary>
    public enum Style
    {
        /// <summary>The graphic's box.</summary>
        Rect,

        /// <summary>All that shows.</summary>
        Fit,

        /// <summary>Each letter by itself.</summary>
        Split,
    }

    /// <summary>In which way the colours are given, where that isn't how they are shown.</summary>
    public enum Space
    {
        Unset = -1,
        Gamma,
        Linear,
    }

    // The corners of a letter, in the order in which a mesh has them.
    private static readonly Vector2[] Corners = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];

    [Set]
    public GradientDirection Direction
    {
        get;
        set => Change(ref field, value);
    }

    [Set]
    public Color Color1
    {
        get;
        set => Change(ref field, value);
    } = Color.White;

    [Set]
    public Color Color2
    {
        get;
        set => Change(ref field, value);
    } = Color.White;

    [Set]
    public Color Color3
    {
        get;
        set => Change(ref field, value);
    } = Color.White;

    [Set]
    public Color Color4
    {
        get;
        set => Change(ref field, value);
    } = Color.White;

    /// <summary>Degrees; only an angle and a diagonal have their own.</summary>
    [Set]
    public float Rotation
    {
        get =>
            Direction switch
            {
                GradientDirection.Horizontal => -90,
                GradientDirection.Vertical => 0,
                _ => field,
            };
        set => Change(ref field, value);
    }

    /// <summary>Moves the colours, across and along.</summary>
    [Set]
    public Vector2 Offset2
    {
        get;
        set => Change(ref field, value);
    }

    [Set]
    public Style GradientStyle
    {
        get;
        set => Change(ref field, value);
    }

    [Set]
    public Space ColorSpace
    {
        get;
        set => Change(ref field, value);
    } = Space.Unset;

    /// <summary>An angle counts in the stretched area, so that 45 degrees run from corner to corner.</summary>
    [Set]
    public bool IgnoreAspectRatio
    {
        get;
        set => Change(ref field, value);
    } = true;

    public override void ModifyMesh(MeshBuilder mesh)
    {
        var area = GradientStyle switch
        {
            Style.Rect => Box?.Area ?? default,
            Style.Split => new Area(0, 0, 1, 1),
            _ => AreaOf(mesh.Vertices),
        };
        if (area.Width == 0 || area.Height == 0)
            return;
        var direction = DirectionIn(area);
        var index = 0;
        foreach (ref var vertex in mesh.Vertices)
        {
            var place = GradientStyle == Style.Split ? Corners[index++ % 4] : new(vertex.Position.X, vertex.Position.Y);
            var at = (place - area.Corner) / area.Size - new Vector2(0.5f);
            at = new Vector2(at.X * direction.X - at.Y * direction.Y, at.X * direction.Y + at.Y * direction.X);
            vertex.Color *= Convert(ColorAt(at + new Vector2(0.5f) + Offset2));
        }
    }

    private static Area AreaOf(ReadOnlySpan<MeshVertex> vertices)
    {
        var (lower, upper) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var vertex in vertices)
        {
            var place = new Vector2(vertex.Position.X, vertex.Position.Y);
            (lower, upper) = (Vector2.Min(lower, place), Vector2.Max(upper, place));
        }
        return Area.Between(lower, upper);
    }

    private Vector2 DirectionIn(Area area)
    {
        var (sin, cos) = MathF.SinCos(Rotation * MathF.PI / 180);
        if (IgnoreAspectRatio || Direction is not (GradientDirection.Angle or GradientDirection.Diagonal))
            return new(cos, sin);
        return Vector2.Normalize(new(cos * area.Height / area.Width, sin));
    }

    private Color Convert(Color color)
    {
        if (ColorSpace == Space.Unset)
            return color;
        var power = ColorSpace == Space.Linear ? 2.2f : 1 / 2.2f;
        return new(Channel(color.R), Channel(color.G), Channel(color.B), color.A);

        byte Channel(byte value) => (byte)MathF.Round(MathF.Pow(value / 255f, power) * 255);
    }

    private Color ColorAt(Vector2 at) =>
        Direction == GradientDirection.Diagonal
            ? Color.Lerp(Color.Lerp(Color1, Color2, at.X), Color.Lerp(Color3, Color4, at.X), at.Y)
            : Color.Lerp(Color2, Color1, at.Y);
}
