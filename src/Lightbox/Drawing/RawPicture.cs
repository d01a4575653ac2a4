namespace Lightbox;

/// <summary>Shows a texture, or a part of it that may be larger than the whole: then it repeats.</summary>
public sealed class RawPicture : Graphic
{
    [Set]
    public Texture? Texture
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The part shown, as shares of the texture.</summary>
    [Set]
    public Area UvArea
    {
        get;
        set => Change(ref field, value);
    } = new(0, 0, 1, 1);

    /// <summary>Shows the disc in it alone, where the whole texture shows.</summary>
    [Set]
    public bool Round
    {
        get;
        set => Change(ref field, value);
    }

    public override Texture? MainTexture => Texture;

    internal override Area Reach => IsMesh ? base.Reach : Box?.Area ?? default;
    internal override int Cost => IsMesh ? base.Cost : 0;
    internal override bool IsSharp => IsMesh && base.IsSharp;

    private bool IsMesh => UvArea != new Area(0, 0, 1, 1) || IsAltered;

    protected override void Build(MeshBuilder mesh) => mesh.AddQuad(Box?.Area ?? default, UvArea, Color);

    internal override void Draw(Painter painter)
    {
        if (IsMesh)
            base.Draw(painter);
        else if ((Texture ?? (Round ? Texture.White : null)) is { } texture)
            painter.Image(texture, new(0, 0, texture.Width, texture.Height), Box?.Area ?? default, Color, Round);
        else
            painter.Fill(Box?.Area ?? default, Color);
    }
}
