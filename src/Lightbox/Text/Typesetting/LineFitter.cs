namespace Lightbox.Typesetting;

/// <summary>Breaks a shaped text into lines and finds the size at which it fits its box.</summary>
internal sealed class LineFitter
{
    private const int ShrinkSteps = 7;
    private const int BalanceSteps = 5;

    // Rounding, and the air that a line has above and below its letters, don't count.
    private const float WidthSlack = 0.01f;
    private const float HeightSlack = 0.25f;

    private readonly ShapedText _text;
    private readonly TextFrame _frame;

    // At the full size: each character's width, and how far from the line's start it stands at least.
    private readonly float[] _widths;
    private readonly float[] _indents;

    public LineFitter(ShapedText text, in TextFrame frame)
    {
        _text = text;
        _frame = frame;
        _widths = new float[text.Text.Length];
        _indents = new float[text.Text.Length];
        foreach (var paragraph in text.Paragraphs)
        foreach (var piece in paragraph.Pieces)
        {
            var size = piece.Style.SizeFrom(frame.Size);
            for (var i = piece.Start; i < piece.End; i++)
                _widths[i] = piece.Advances[i - piece.Start] * size;
            _indents.AsSpan(piece.Start, piece.End - piece.Start).Fill(IndentOf(piece.Style));
        }
    }

    /// <summary>The lines at the largest size that fits, and that size's share of the full one.</summary>
    public (List<Line> Lines, float Scale) Fit()
    {
        var smallest = _frame.SmallestSize > 0 ? Math.Min(_frame.SmallestSize / _frame.Size, 1) : 1;
        if (TryFit(1) is { } full)
            return (Balance(full, 1), 1);
        if (smallest == 1 || TryFit(smallest) is not { } lines)
            return (Cut(smallest), smallest);

        var largest = 1f;
        for (var i = 0; i < ShrinkSteps; i++)
        {
            var middle = (smallest + largest) / 2;
            if (TryFit(middle) is { } larger)
                (lines, smallest) = (larger, middle);
            else
                largest = middle;
        }
        return (Balance(lines, smallest), smallest);
    }

    public float IndentOf(TextStyle style) =>
        style.Indent.From(float.IsFinite(_frame.Width) ? _frame.Width : 0, _frame.Size);

    /// <summary>At the full size; the largest letters of a line decide.</summary>
    public float SizeOf(Line line)
    {
        var size = 0f;
        foreach (var piece in line.Paragraph.Pieces)
            if (piece.Start < line.End && piece.End > line.Start)
                size = Math.Max(size, piece.Style.SizeFrom(_frame.Size));
        return size > 0 ? size : _frame.Size;
    }

    public float HeightOf(Line line) => (_text.Face.Ascent + _text.Face.Descent) * SizeOf(line);

    private List<Line>? TryFit(float scale)
    {
        var lines = Break(LimitAt(scale), out var wordsAreWhole);
        if (!wordsAreWhole || lines.Exists(line => line.Width * scale > _frame.Width + WidthSlack))
            return null;
        return CountThatFit(lines, scale) == lines.Count ? lines : null;
    }

    // One line always fits, however low the box is.
    private int CountThatFit(List<Line> lines, float scale)
    {
        var height = 0f;
        for (var i = 0; i < lines.Count; i++)
        {
            var line = HeightOf(lines[i]) * scale;
            height += line;
            if (i > 0 && height - line * HeightSlack > _frame.Height)
                return i;
        }
        return lines.Count;
    }

    private List<Line> Cut(float scale)
    {
        var lines = Break(LimitAt(scale), out _);
        if (_frame.Overflow == Overflow.Show)
            return lines;
        var count = CountThatFit(lines, scale);
        for (var i = 0; i < count; i++)
            if (i == count - 1 && count < lines.Count || lines[i].Width * scale > _frame.Width + WidthSlack)
                lines[i] = lines[i].GoingOn(TrimEnd(lines[i].Start, lines[i].Paragraph.End));
        lines.RemoveRange(count, lines.Count - count);
        return lines;
    }

    // Centred lines get about the same width, so that no word is left alone below the others.
    private List<Line> Balance(List<Line> lines, float scale)
    {
        if (!_frame.Wrap || _frame.Align.FromLeft() != 0.5f || lines.Count == _text.Paragraphs.Length)
            return lines;
        var (narrow, wide) = (0f, LimitAt(scale));
        for (var i = 0; i < BalanceSteps; i++)
        {
            var middle = (narrow + wide) / 2;
            var balanced = Break(middle, out var wordsAreWhole);
            if (wordsAreWhole && balanced.Count == lines.Count)
                (lines, wide) = (balanced, middle);
            else
                narrow = middle;
        }
        return lines;
    }

    private float LimitAt(float scale) => _frame.Wrap ? _frame.Width / scale + WidthSlack : float.PositiveInfinity;

    private List<Line> Break(float limit, out bool wordsAreWhole)
    {
        var lines = new List<Line>();
        wordsAreWhole = true;
        foreach (var paragraph in _text.Paragraphs)
        {
            var start = paragraph.Start;
            do
            {
                var line = NextLine(paragraph, start, limit, out start, out var isWhole);
                lines.Add(line);
                wordsAreWhole &= isWhole;
            } while (start < paragraph.End);
        }
        return lines;
    }

    private Line NextLine(Paragraph paragraph, int start, float limit, out int next, out bool wordIsWhole)
    {
        var pen = 0f;
        var width = 0f; // up to the last character that is no blank
        var (end, endWidth) = (-1, 0f); // the last place where the line may end
        wordIsWhole = true;
        for (next = start; next < paragraph.End; next++)
        {
            if (next > start && paragraph.MayBreakBefore(next))
            {
                var hyphen = HyphenBefore(paragraph, next);
                if (hyphen == 0 || width + hyphen <= limit)
                    (end, endWidth) = (next, width + hyphen);
            }
            if (next == start || _indents[next] != _indents[next - 1])
                pen = Math.Max(pen, _indents[next]);
            pen += _widths[next];
            if (IsBlank(_text.Text[next]))
                continue;
            if (pen > limit && next > start)
            {
                if (end < 0)
                {
                    wordIsWhole = false;
                    (end, endWidth) = (next, width);
                    // What has no width belongs to the character before it.
                    while (end > start + 1 && _widths[end] == 0)
                        end--;
                }
                next = end;
                return new Line(paragraph, start, TrimEnd(start, end), next, endWidth);
            }
            width = pen;
        }
        return new Line(paragraph, start, TrimEnd(start, paragraph.End), next, width);
    }

    // Takes room only where the line ends in it.
    private float HyphenBefore(Paragraph paragraph, int next)
    {
        if (_text.Text[next - 1] != Line.SoftHyphen)
            return 0;
        var piece = Array.Find(paragraph.Pieces, piece => piece.Start < next && next <= piece.End)!;
        return piece.Item.Face.HyphenWidth * piece.Style.SizeFrom(_frame.Size);
    }

    private int TrimEnd(int start, int end)
    {
        while (end > start && IsBlank(_text.Text[end - 1]))
            end--;
        return end;
    }

    private static bool IsBlank(char character) => character != '\u00A0' && char.IsWhiteSpace(character);
}
