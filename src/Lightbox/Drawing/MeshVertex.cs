using System.Numerics;

namespace Lightbox;

/// <summary>A corner of a triangle; <see cref="Uv"/> is a place in the texture, as shares from its lower left corner.</summary>
public struct MeshVertex(Vector3 position, Color color, Vector2 uv, Vector2 uv1 = default)
{
    public Vector3 Position = position;
    public Color Color = color;
    public Vector2 Uv = uv;
    public Vector2 Uv1 = uv1;
}
