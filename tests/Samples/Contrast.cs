using System.Numerics;
using System.Runtime.InteropServices;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Gallery;

/// <summary>
/// Measures texts against their ground, as both are drawn. A text over a picture has no one ground, and one that fades or
/// lies under a veil isn't there to be read.
/// </summary>
internal sealed class Contrast : IDisposable
{
    private const double Needed = 4.5;
    private const double NeededWhenLarge = 3;

    /// <summary>As much of the area around a text must have one colour.</summary>
    private const double GroundShare = 0.25;

    /// <summary>How far the fullest pixel of a letter may be from its colour, on the way from that to the ground.</summary>
    private const float LetterBlur = 0.25f;

    /// <summary>What isn't measured, by a part of its path.</summary>
    private static readonly (string Path, string Why)[] Exceptions =
    [
        ("/MeldedLabels/", "They stand on tiles that are drawn as one."),
        ("/TileWord/Letter", "The same."),
        ("/TileStyleCellWide", "Letters have the colours of their style."),
        ("/PuzzleKey", "Letters that the word doesn't have step back."),
        ("/Edge/Name", "The game's sign stands on scenes of any colour."),
        ("/SelectAbility/", "Its ground changes from dark to light."),
        ("/TowerScreen/Screen/Sheet/Panel/Bar/", "Its ground changes from dark to light."),
    ];

    private readonly Stage _stage;
    private readonly SkiaSharp.SKBitmap _picture;

    private Contrast(Stage stage)
    {
        _stage = stage;
        _picture = Snapshot.Take(stage);
    }

    /// <summary>A line for each text that is too faint.</summary>
    public static string[] FindFaint(TestStage stage)
    {
        using var contrast = new Contrast(stage.Stage);
        return
        [
            .. stage
                .Stage.Roots.SelectMany(static root => root.Below<TextGraphic>())
                .Where(static text => text.Text != "" && !IsOff(text))
                .Where(static text => !Array.Exists(Exceptions, exception => text.Object.Path.Contains(exception.Path)))
                .Select(contrast.Describe)
                .OfType<string>()
                .Distinct(),
        ];
    }

    public void Dispose() => _picture.Dispose();

    /// <summary>Grey says that it can't be pressed, and so does a text that half shows through.</summary>
    private static bool IsOff(TextGraphic text) =>
        text.Color.A < 128
        || text.Object.Above<BasicButtonBase>() is { InteractableState: not InteractableState.Interactable };

    private bool IsCovered(TextGraphic text) =>
        _stage.Pointers.FindHit(new() { Position = StageTouch.CenterOf(text.Object) }) is { } hit
        && hit.Depth > text.Depth
        && hit.Object.Get<Graphic>() is { IsClear: false };

    private string? Describe(TextGraphic text)
    {
        if (text.Depth < 0 || IsCovered(text) || Measure(text) is not { } pair)
            return null;
        var size = text.Layout.LetterSize;
        var isLarge = size >= 19 || size >= 16 && text.ActualFont.Name.Contains("Fredoka", StringComparison.Ordinal);
        var ratio = Ratio(pair.Letters, pair.Ground);
        return ratio >= (isLarge ? NeededWhenLarge : Needed)
            ? null
            : $"{text.Object.Path} \"{text.Text}\" ({size:0.#}): {ToColor(pair.Letters)} on {ToColor(pair.Ground)} has {ratio:0.0}:1";
    }

    private (Vector3 Letters, Vector3 Ground)? Measure(TextGraphic text)
    {
        var toScreen = Composition.ToScreen(text.Object, text.Object.Above<Canvas>()?.ShownBy).Flatten();
        var reach = text.Reach;
        var area = Area.Between(
                Vector2.Transform(reach.Corner, toScreen),
                Vector2.Transform(reach.Corner + reach.Size, toScreen)
            )
            .Within(new(0, 0, _picture.Width, _picture.Height));
        if (area.Width < 1 || area.Height < 1)
            return null;
        var pixels = PixelsIn(area);
        var ink = new Vector3(text.Color.R, text.Color.G, text.Color.B);
        var (color, count) = pixels
            .Where(pixel => Vector3.Distance(ToVector(pixel), ink) > 24)
            .CountBy(static pixel => pixel)
            .OrderByDescending(static pair => pair.Value)
            .FirstOrDefault();
        if (count < pixels.Count * GroundShare)
            return null;
        var ground = ToVector(color);
        var letters = Vector3.Lerp(ground, ink, text.Color.A / 255f);
        var way = letters - ground;
        return pixels.Exists(pixel => Vector3.Distance(ToVector(pixel), letters) <= LetterBlur * way.Length())
            ? (letters, ground)
            : null;
    }

    private List<uint> PixelsIn(Area area)
    {
        var all = MemoryMarshal.Cast<byte, uint>(_picture.GetPixelSpan());
        var pixels = new List<uint>();
        var (left, right) = ((int)area.X, (int)Math.Min(_picture.Width, MathF.Ceiling(area.Right)));
        var (top, bottom) = (_picture.Height - (int)MathF.Ceiling(area.Top), _picture.Height - (int)area.Y);
        for (var y = Math.Max(0, top); y < Math.Min(_picture.Height, bottom); y++)
            pixels.AddRange(all[(y * _picture.Width + left)..(y * _picture.Width + right)]);
        return pixels;
    }

    private static Vector3 ToVector(uint pixel) => new(pixel >> 16 & 0xFF, pixel >> 8 & 0xFF, pixel & 0xFF);

    private static Color ToColor(Vector3 color) => new((byte)color.X, (byte)color.Y, (byte)color.Z);

    private static double Ratio(Vector3 one, Vector3 other)
    {
        var (a, b) = (Luminance(one), Luminance(other));
        return (Math.Max(a, b) + 0.05) / (Math.Min(a, b) + 0.05);
    }

    private static double Luminance(Vector3 color) =>
        0.2126 * Linear(color.X) + 0.7152 * Linear(color.Y) + 0.0722 * Linear(color.Z);

    private static double Linear(float channel) =>
        channel / 255 <= 0.04045 ? channel / 255 / 12.92 : Math.Pow((channel / 255 + 0.055) / 1.055, 2.4);
}
