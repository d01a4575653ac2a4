/*
 * Draws the stage into a bitmap and lets derived tests check the result by the areas the renderer
 * reports and by the colours of pixels. Draw runs a frame before it renders, so changes to objects
 * need no Frame of their own, while At and Pixels show what the last Draw left.
 */
using System.Numerics;
using Lightbox;
using SkiaSharp;

namespace Lexaloo.Tests.Drawing;

/// <summary>A surface of 100 by 100 pixels, a unit each, on whose black ground the stage is drawn.</summary>
public abstract class DrawingTest : StageTest
{
    private readonly SKBitmap _pixels = new(100, 100, SKColorType.Bgra8888, SKAlphaType.Premul);
    private readonly SKSurface _surface;
    private readonly Renderer _renderer;

    protected DrawingTest()
    {
        Stage.Display.SetSize(100, 100, fullScreen: false);
        Screen = new SceneObject("Screen");
        Screen.Add<Lightbox.Canvas>();
        // The surface paints into the bitmap itself, so At can read the result without a copy.
        _surface = _pixels.ToSurface();
        _renderer = new(Stage) { Ground = Color.Black };
    }

    private SceneObject Screen { get; }

    /// <returns>The painted areas, as left, top, right, bottom.</returns>
    protected string Draw()
    {
        Frame();
        return string.Join(
            "; ",
            _renderer
                .Draw(_surface.Canvas, default, 100, 100)
                .ToArray()
                .Select(a => $"{a.Left} {a.Top} {a.Right} {a.Bottom}")
        );
    }

    /// <summary>The colour of a pixel, counted from the lower left.</summary>
    protected Color At(int x, int y) => _pixels.GetPixel(x, 99 - y).ToColor();

    protected byte[] Pixels => _pixels.Bytes;

    /// <summary>
    /// The place is that of the lower left corner, counted from the parent's, or from the screen's
    /// when no parent is given.
    /// </summary>
    protected SceneObject Show(float x, float y, float width, float height, Color color, SceneObject? parent = null)
    {
        var item = new SceneObject("Item", parent ?? Screen);
        item.Box!.AnchorMin = item.Box.AnchorMax = item.Box.Pivot = Vector2.Zero;
        item.Box.SizeDelta = new(width, height);
        item.Box.AnchoredPosition = new(x, y);
        item.Add<Picture>().Color = color;
        return item;
    }

    public override void Dispose()
    {
        _renderer.Dispose();
        _surface.Dispose();
        _pixels.Dispose();
        base.Dispose();
    }
}
