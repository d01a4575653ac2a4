using System.Numerics;

namespace Lightbox;

/// <summary>A value of a material; it has one of the three.</summary>
public sealed record MaterialValue
{
    [Set]
    public string Name { get; set; } = "";

    [Set]
    public Color? Color { get; set; }

    [Set]
    public Vector4? Numbers { get; set; }

    [Set]
    public Texture? Texture { get; set; }
}
