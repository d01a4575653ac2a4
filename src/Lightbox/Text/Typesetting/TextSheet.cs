using System.Numerics;
using SkiaSharp;

namespace Lightbox.Typesetting;

/// <summary>A text as a texture, and the triangles that show each character's part of it.</summary>
internal sealed class TextSheet
{
    private const int PictureSide = 128;

    private readonly SKRectI _area;

    /// <param name="color">Of the letters that have none of their own; they are white in the texture.</param>
    public TextSheet(TextLayout layout, Color color)
    {
        (Layout, Color) = (layout, color);
        _area = SKRectI.Ceiling(SKRect.Inflate(layout.Picture.Bounds, 1, 1), outwards: true);
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(SKRect.Create(_area.Width, _area.Height));
        canvas.Translate(-_area.Left, -_area.Top);
        layout.Picture.FillWhite(canvas, color);
        foreach (var (picture, place) in layout.Picture.Pictures)
        {
            using var image = picture.Render(new(0, 0, picture.Width, picture.Height), PictureSide, PictureSide);
            canvas.DrawImage(image, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        var drawing = new VectorDrawing(recorder.EndRecording(), new Vector2(_area.Width, _area.Height), default);
        Texture = new Texture("text", drawing);
    }

    public TextLayout Layout { get; }
    public Color Color { get; }
    public Texture Texture { get; }

    /// <param name="corner">Where the layout's upper left corner lies.</param>
    public void AddTo(MeshBuilder mesh, Vector2 corner, Color color)
    {
        for (var i = 0; i < Layout.Lines.Length; i++)
            foreach (var placed in Layout.Lines[i].Pieces.OrderBy(placed => placed.Piece.Start))
            {
                // The first and the last line have the room above and below to themselves.
                var top = i == 0 ? _area.Top : Layout.Lines[i].Top;
                var bottom = i == Layout.Lines.Length - 1 ? _area.Bottom : Layout.Lines[i].Bottom;
                // Letters with a colour of their own have it in the texture.
                var tint = placed.Piece.Style.Color is null ? color : Color.White with { A = color.A };
                foreach (var (left, right) in placed.Cells(Layout.Text))
                    Add(mesh, new SKRect(left, top, right, bottom), corner, tint);
            }
    }

    private void Add(MeshBuilder mesh, SKRect cell, Vector2 corner, Color color)
    {
        var size = new Vector2(_area.Width, _area.Height);
        var lower = new Vector2(cell.Left, -cell.Bottom);
        var upper = new Vector2(cell.Right, -cell.Top);
        var origin = new Vector2(_area.Left, -_area.Bottom);
        mesh.AddQuad(
            Area.Between(corner + lower, corner + upper),
            Area.Between((lower - origin) / size, (upper - origin) / size),
            color
        );
    }
}
