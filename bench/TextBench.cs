/*
 * Times a label's text work: measuring it again, setting known and new texts, wrapping a paragraph
 * and painting. The cases share one label and run in order, so the last one paints the text that
 * an earlier one set.
 */
using Lightbox;
using SkiaSharp;

namespace Lexaloo.Bench;

public static class TextBench
{
    private const string Line = "played QUARTZ for 92, Σοφία и Дарья 🐸";

    public static void Run()
    {
        using var stage = new Stage(new ManualClock(), new Host(Device.Phone375));
        var label = new SceneObject("label").Add<Label>();
        label.Box!.SizeDelta = new(300, 20);
        (label.Text, label.SmallestSize) = (Line, 10);

        Measure.Case("text: measure a label that was set before", () => label.PreferredSize());
        // Counts on through the next three cases and is part of the new texts, so that these don't
        // repeat.
        var turn = 0;
        Measure.Case("text: set a label to one of eight texts shown before", () =>
        {
            label.Text = Texts[turn++ % Texts.Length];
            _ = label.Links;
        });
        Measure.Case("text: set a label to a text never seen", () =>
        {
            label.Text = $"{Line} {turn++}";
            _ = label.Links;
        });
        Measure.Case("text: set and wrap a paragraph never seen", () =>
            label.PreferredSize($"{turn++} {Paragraph}", width: 300)
        );

        using var bitmap = new SKBitmap(900, 60);
        using var canvas = new SKCanvas(bitmap);
        // At this scale the bitmap of 900 x 60 has room for just the 300 x 20 of the label.
        canvas.Scale(3);
        Measure.Case("text: paint it at density 3", () => label.Layout.Picture.Fill(canvas, Color.Black, 1));
    }

    private static readonly string[] Texts = [.. Enumerable.Range(0, 8).Select(i => $"{Line} {i}")];
    private static readonly string Paragraph = string.Join(' ', Enumerable.Repeat(Line, 10));
}
