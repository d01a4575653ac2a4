using System.Numerics;
using Lightbox;
using SkiaSharp;

namespace Lexaloo.Tests.Gallery;

public class RepaintTest
{
    private const int Changes = 12;

    private const int Cell = 4;
    private const int Tolerance = 24;

    [Theory]
    [InlineData("Celebration")]
    [InlineData("Character")]
    [InlineData("Controls")]
    [InlineData("Game")]
    [InlineData("Games")]
    [InlineData("Meld")]
    [InlineData("Sounds")]
    [InlineData("Stack")]
    [InlineData("Won")]
    public void A_picture_that_was_painted_bit_by_bit_is_the_same_as_one_painted_at_once(string scene)
    {
        for (var seed = 0; seed < 3; seed++)
        {
            using var bitByBit = Play(scene, seed, drawsEachFrame: true, out var changes);
            using var atOnce = Play(scene, seed, drawsEachFrame: false, out _);
            if (FindDifference(bitByBit, atOnce) is { } difference)
                Assert.Fail($"seed {seed}: {difference} after\n{changes}");
        }
    }

    private static SKBitmap Play(string scene, int seed, bool drawsEachFrame, out string changes)
    {
        using var test = new TestStage(Device.Phone375);
        var (width, height) = (test.Stage.Display.Width, test.Stage.Display.Height);
        var pixels = new SKBitmap(width, height, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var surface = pixels.ToSurface();
        using var renderer = new Renderer(test.Stage);
        var chance = new Random(seed);
        var shown = test.Show("gallery/" + scene);
        var log = new List<string>();
        for (var i = 0; i < Changes; i++)
        {
            log.Add(ChangeSomething(shown, chance));
            test.Frame();
            if (drawsEachFrame)
                renderer.Draw(surface.Canvas, default, width, height);
        }
        // What changes its size is sharp when it rests.
        for (var i = 0; i < 4; i++)
            renderer.Draw(surface.Canvas, default, width, height);
        changes = string.Join('\n', log);
        return pixels;
    }

    private static string ChangeSomething(SceneObject top, Random chance)
    {
        var all = top.Below<Placement>(inactive: true).ToList();
        var place = all[chance.Next(all.Count)];
        var item = place.Object;
        var name = $"{item.Path}: ";
        switch (chance.Next(11))
        {
            case 0:
                place.LocalPosition += new Vector3(chance.Next(-40, 40), chance.Next(-40, 40) + 0.3f, 0);
                return name + "moved";
            case 1:
                place.LocalScale *= 0.5f + chance.NextSingle();
                return name + "scaled";
            case 2:
                place.LocalEuler += new Vector3(0, 0, chance.Next(360));
                return name + "turned";
            case 3:
                item.Active = !item.Active;
                return name + "off";
            case 4:
                item.Order = chance.Next(item.Parent?.Children.Count ?? 1);
                return name + "reordered";
            case 5 when item.Get<Graphic>() is { } graphic:
                graphic.Color = new((byte)chance.Next(256), 0, 200, (byte)chance.Next(256));
                return name + "coloured";
            case 6 when item.Get<TextGraphic>() is { } text:
                text.Text = new string('W', chance.Next(12));
                return name + "written";
            case 7:
                (item.Get<Group>() ?? item.Add<Group>()).Alpha = chance.NextSingle();
                return name + "faded";
            case 8 when item.Get<Clip2D>() is null:
                item.Add<Clip2D>();
                return name + "clipped";
            case 9 when item.Get<Baked>() is null:
                item.Add<Baked>();
                return name + "baked";
            case 10 when item.Box is { } box:
                box.SizeDelta += new Vector2(chance.Next(-20, 30), chance.Next(-20, 30));
                return name + "resized";
            default:
                return "nothing";
        }
    }

    // Where a slanted edge is cut, single pixels may come out otherwise: four by four count together.
    private static string? FindDifference(SKBitmap a, SKBitmap b)
    {
        using var first = Shrink(a);
        using var second = Shrink(b);
        for (var y = 0; y < first.Height; y++)
        for (var x = 0; x < first.Width; x++)
        {
            var (one, other) = (first.GetPixel(x, y), second.GetPixel(x, y));
            var difference = Math.Max(Math.Abs(one.Red - other.Red), Math.Abs(one.Green - other.Green));
            if (Math.Max(difference, Math.Abs(one.Blue - other.Blue)) > Tolerance)
                return $"{one} instead of {other} around {x * Cell}, {y * Cell}";
        }
        return null;
    }

    private static SKBitmap Shrink(SKBitmap pixels) =>
        pixels.Resize(
            new SKSizeI(pixels.Width / Cell, pixels.Height / Cell),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest)
        );
}
