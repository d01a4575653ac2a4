using System.Numerics;

namespace Lightbox;

/// <summary>A part of a texture that is shown as one picture. All its measures are in the texture's pixels.</summary>
public sealed class Sprite(string name, Texture texture, Area source, Edges border = default, Edges insets = default)
    : StageItem
{
    public Sprite(Texture texture)
        : this(texture.Name, texture, new(0, 0, texture.Width, texture.Height), texture.Border) { }

    public override string Name { get; set; } = name;
    public Texture Texture => texture;

    /// <summary>From the texture's lower left corner.</summary>
    public Area Source => source;

    /// <summary>What keeps its size when the picture is stretched.</summary>
    public Edges Border => border;

    /// <summary>Transparent margins that were cut off before the picture went into the texture.</summary>
    public Edges Insets => insets;

    public float PixelsPerUnit { get; init; } = 100;

    /// <summary>With the margins that were cut off.</summary>
    public Vector2 Size => source.Size + new Vector2(insets.Left + insets.Right, insets.Top + insets.Bottom);
    public bool HasBorder => border != default;

    /// <summary>The part of the border that lies within the source.</summary>
    internal Edges SourceBorder =>
        new(
            MathF.Max(border.Left - insets.Left, 0),
            MathF.Max(border.Top - insets.Top, 0),
            MathF.Max(border.Right - insets.Right, 0),
            MathF.Max(border.Bottom - insets.Bottom, 0)
        );

    public override void Destroy() => IsDestroyed = true;
}
