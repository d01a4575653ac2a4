using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Multiplies the colours of the graphic beside it with those of a gradient.</summary>
public sealed class UIGradient : MeshEffect
{
    /// <summary>Which way the colours run: to the right, down, both, or along an angle.</summary>
    public enum Type
    {
        Horizontal,
        Vertical,
        Diagonal,
        Angle,
    }

    // Cuts that nobody would see.
    private const float LeastDistance = 2;

    [Set]
    public Type GradientType
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Cuts the triangles where a colour stands, since each shows only what its corners say.</summary>
    [Set]
    public bool ModifyVertices
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Degrees from the right, for <see cref="Type.Angle"/>.</summary>
    [Set, ShowWhenSibling(nameof(GradientType), Type.Angle)]
    public int ColorAngle
    {
        get;
        set => Change(ref field, value);
    }

    [Set]
    public float Offset
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Stretches the gradient around its middle.</summary>
    [Set]
    public float Zoom
    {
        get;
        set => Change(ref field, value);
    } = 1;

    [Set]
    public Gradient EffectGradient
    {
        get;
        set => Change(ref field, value);
    } = new([new(0, Color.White), new(1, Color.Black)], []);

    /// <summary>Those of the gradient; its alpha stays when they change.</summary>
    public IReadOnlyList<GradientColorKey> ColorKeys
    {
        get => EffectGradient.ColorKeys;
        set => EffectGradient = new(value, EffectGradient.AlphaKeys);
    }

    public override void ModifyMesh(MeshBuilder mesh)
    {
        if (mesh.VertexCount == 0)
            return;
        var ruler = new GradientRuler(mesh.Vertices, this);
        if (ModifyVertices)
        {
            var last = float.NegativeInfinity;
            var times = ColorKeys
                .Select(static key => key.Time)
                .Concat(EffectGradient.AlphaKeys.Select(static key => key.Time));
            foreach (var time in times.Order())
            {
                if ((time - last) * ruler.Length < LeastDistance)
                    continue;
                MeshCutter.Cut(mesh, position => ruler.TimeAt(position) - time);
                last = time;
            }
        }
        foreach (ref var vertex in mesh.Vertices)
            vertex.Color *= EffectGradient.At(ruler.TimeAt(vertex.Position));
    }

    /// <summary>Measures how far along the gradient a place lies, from the edges of the mesh.</summary>
    private readonly struct GradientRuler
    {
        private readonly Vector2 _direction;
        private readonly Vector2 _center;
        private readonly float _length;
        private readonly float _start;
        private readonly float _zoom;

        public GradientRuler(ReadOnlySpan<MeshVertex> vertices, UIGradient gradient)
        {
            var (lower, upper) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            foreach (var vertex in vertices)
            {
                var place = new Vector2(vertex.Position.X, vertex.Position.Y);
                (lower, upper) = (Vector2.Min(lower, place), Vector2.Max(upper, place));
            }
            var size = Vector2.Max(upper - lower, Vector2.One);
            _center = (lower + upper) / 2;
            (_direction, _length) = gradient.GradientType switch
            {
                Type.Horizontal => (Vector2.UnitX, size.X),
                Type.Vertical => (-Vector2.UnitY, size.Y),
                Type.Diagonal => (new Vector2(1, -1), size.X + size.Y),
                _ => (DirectionOf(gradient.ColorAngle), size.X + size.Y),
            };
            _zoom = gradient.Zoom;
            var margin = (1 - 1 / _zoom) / 2;
            _start = gradient.Offset * (1 - margin) - margin;
        }

        /// <summary>Units from one end of the gradient to the other.</summary>
        public float Length => _length * _zoom;

        public float TimeAt(Vector3 position)
        {
            var way = Vector2.Dot(new Vector2(position.X, position.Y) - _center, _direction) / _length + 0.5f;
            return way / _zoom - _start;
        }

        private static Vector2 DirectionOf(int degrees)
        {
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
            return new(cos, sin);
        }
    }
}
