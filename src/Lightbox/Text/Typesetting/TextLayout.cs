using System.Numerics;

namespace Lightbox.Typesetting;

/// <summary>A text in its box: lines of placed pieces. Lengths count from the box's upper left corner, downward.</summary>
internal sealed class TextLayout
{
    private readonly ShapedText _text;
    private readonly TextFrame _frame;
    private TextPicture? _picture;

    public TextLayout(ShapedText text, in TextFrame frame, FontAsset font, Shaper shaper)
    {
        _text = text;
        _frame = frame;
        var fitter = new LineFitter(text, frame);
        var (lines, scale) = fitter.Fit();
        Scale = scale;

        var height = 0f;
        foreach (var line in lines)
            height += fitter.HeightOf(line) * scale;
        var top = float.IsFinite(frame.Height) ? (frame.Height - height) * frame.Align.FromTop() : 0;
        var placer = new LinePlacer(text, frame, font, shaper, fitter, scale);
        Lines = new PlacedLine[lines.Count];
        for (var i = 0; i < lines.Count; i++)
        {
            Lines[i] = placer.Place(lines[i], top);
            top = Lines[i].Bottom;
            Size = new Vector2(Math.Max(Size.X, Lines[i].Width), height);
        }
    }

    public PlacedLine[] Lines { get; }
    public string Text => _text.Text;
    public TextLink[] Links => _text.Links;

    /// <summary>The width of the longest line and the height of all.</summary>
    public Vector2 Size { get; }

    /// <summary>Below 1 when the text was shrunk to fit.</summary>
    public float Scale { get; }

    /// <summary>What is drawn; made when first asked for, since many texts are only measured.</summary>
    public TextPicture Picture => _picture ??= new TextPicture(Lines);

    /// <summary>The letters' size where no tag changes it.</summary>
    public float LetterSize => _frame.Size * Scale;
}
