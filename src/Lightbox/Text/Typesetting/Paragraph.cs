namespace Lightbox.Typesetting;

/// <summary>What stands between two line ends of a text, shaped but not yet broken into lines.</summary>
internal sealed class Paragraph(string text, int start, int end, byte level, Piece[] pieces)
{
    private bool[]? _breaks;

    public int Start => start;

    /// <summary>The line end itself doesn't belong to it.</summary>
    public int End => end;

    /// <summary>Odd when the paragraph runs to the left.</summary>
    public byte Level => level;

    /// <summary>In reading order.</summary>
    public Piece[] Pieces => pieces;

    public bool MayBreakBefore(int character)
    {
        if (_breaks is null)
        {
            _breaks = new bool[end - start];
            LineBreaks.Find(text.AsSpan(start, end - start), _breaks);
        }
        return _breaks[character - start];
    }
}
