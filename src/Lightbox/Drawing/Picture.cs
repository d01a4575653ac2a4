using System.Numerics;

namespace Lightbox;

/// <summary>Shows a sprite, or a plain area without one.</summary>
public sealed class Picture : Graphic, IMeasured, IHitFilter
{
    [Set]
    public Sprite? Sprite
    {
        get;
        set
        {
            if (field == value)
                return;
            Change(ref field, value);
            if (Object?.Box is { } box)
                LayoutPass.Mark(box);
        }
    }

    [Set]
    public PictureShape Shape
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The share of a filled or sliced picture that shows, from 0 to 1.</summary>
    [Set]
    public float Fill
    {
        get;
        set => Change(ref field, Math.Clamp(value, 0, 1));
    } = 1;

    [Set]
    public FillFrom FillFrom
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Shows as much of the box as the sprite's proportions allow, in its middle.</summary>
    [Set]
    public bool KeepAspect
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Makes the borders of a sliced picture that many times smaller.</summary>
    [Set]
    public float BorderScale
    {
        get;
        set => Change(ref field, Math.Max(value, 0.01f));
    } = 1;

    /// <summary>
    /// Above 0, touches go through wherever less of the sprite shows: beyond its filled share, and where it is clearer.
    /// </summary>
    [Set]
    public float AlphaHitTestMinimumThreshold { get; set; }

    public override Texture? MainTexture => Sprite?.Texture;

    /// <summary>The sprite's size in units; of a sliced one, that of its borders.</summary>
    public Vector2 PreferredSize =>
        Sprite is not { } sprite ? default
        : IsSliced
            ? new Vector2(sprite.Border.Left + sprite.Border.Right, sprite.Border.Top + sprite.Border.Bottom)
                * PixelSize
        : sprite.Size * PixelSize;

    public Measure Measure(int axis) => Sprite is null ? default : new(Preferred: PreferredSize[axis]);

    public bool IsRaycastLocationValid(Vector2 screenPoint, Camera? eventCamera) =>
        AlphaHitTestMinimumThreshold <= 0
        || AlphaHitTestMinimumThreshold <= 1
            && (
                Sprite is not { } sprite
                || Box!.TryLocalPoint(screenPoint, eventCamera, out var point)
                    && Mesh.UvsAt(point).Any(uv => sprite.Texture.Sample(uv).A >= AlphaHitTestMinimumThreshold * 255)
            );

    private bool IsSliced => Shape == PictureShape.Sliced && Sprite is { HasBorder: true };

    // How many units one pixel of the sprite is wide.
    private float PixelSize =>
        (Object.Above<Canvas>()?.PixelsPerUnit ?? 100) / Sprite!.PixelsPerUnit / (IsSliced ? BorderScale : 1);

    // Where the sprite's source goes: the whole box, but for the margins that were cut off.
    private Area Target
    {
        get
        {
            var area = Box?.Area ?? default;
            if (Sprite is not { } sprite || area.Width <= 0 || area.Height <= 0)
                return area;
            if (KeepAspect && !IsSliced)
            {
                var size = sprite.Size * Math.Min(area.Width / sprite.Size.X, area.Height / sprite.Size.Y);
                // What is left over is shared out as the pivot shares the box.
                area = new(area.Corner + (area.Size - size) * Box!.Pivot, size);
            }
            var pixel = IsSliced ? new Vector2(PixelSize) : area.Size / sprite.Size;
            var (left, top, right, bottom) = sprite.Insets;
            return Area.Between(
                area.Corner + new Vector2(left, bottom) * pixel,
                area.Corner + area.Size - new Vector2(right, top) * pixel
            );
        }
    }

    internal override Area Reach => IsMesh ? base.Reach : Target;
    internal override int Cost => IsMesh ? base.Cost : 0;
    internal override bool IsSharp => IsMesh && base.IsSharp;
    internal override bool IsOpaque => Sprite is null && Color.A == 255 && !IsMesh;
    internal override bool IsClear => Color.A == 0 && !IsAltered;

    // Triangles are needed where no picture can be copied.
    private bool IsMesh => Shape == PictureShape.Filled && FillFrom >= FillFrom.Clockwise || IsAltered;

    protected override void Build(MeshBuilder mesh)
    {
        if (Sprite is null)
            mesh.AddQuad(Target, new(0, 0, 1, 1), Color);
        else if (IsSliced)
            PictureMesh.AddSlices(mesh, Sprite, PixelSize, Target, Color, SlicedShare);
        else if (Shape == PictureShape.Simple || Fill >= 1)
            mesh.AddQuad(Target, PictureMesh.UvOf(Sprite), Color);
        else if (Fill > 0)
            PictureMesh.AddShare(mesh, Target, PictureMesh.UvOf(Sprite), Color, FillFrom, Fill);
    }

    internal override void Draw(Painter painter)
    {
        if (IsMesh)
            base.Draw(painter);
        else if (Sprite is null)
            painter.Fill(Target, Color);
        else if (Shape == PictureShape.Simple || Fill >= 1)
            DrawAll(painter);
        else if (Fill > 0)
            DrawShare(painter);
    }

    // Its borders keep their form, and a round end appears little by little.
    private Area SlicedShare => Fill >= 1 ? Target : PictureMesh.ShareOf(Target, FillFrom, Fill);

    private void DrawAll(Painter painter)
    {
        if (IsSliced)
            painter.Sliced(Sprite!, PixelSize, Target, Color);
        else
            painter.Image(Sprite!.Texture, Sprite.Source, Target, Color);
    }

    private void DrawShare(Painter painter)
    {
        var saved = painter.Canvas.Save();
        painter.Clip(PictureMesh.ShareOf(Target, FillFrom, Fill));
        DrawAll(painter);
        painter.Canvas.RestoreToCount(saved);
    }
}
