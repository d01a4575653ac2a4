using System.Globalization;
using Lightbox.Typesetting;

namespace Lightbox;

/// <summary>
/// A text with a caret and a selection, which reaches from the anchor to the caret. Both stand between whole characters.
/// </summary>
internal sealed class TextEditor
{
    private readonly EditHistory _history = new();

    // Where the characters begin; found when first asked for.
    private int[]? _edges;

    public string Text
    {
        get;
        private set => (field, _edges) = (value, null);
    } = "";

    public int Caret { get; private set; }
    public int Anchor { get; private set; }

    /// <summary>The caret shows at the end of a line, not where the next one begins with the same character.</summary>
    public bool IsAtLineEnd { get; private set; }

    public int Start => Math.Min(Caret, Anchor);
    public int End => Math.Max(Caret, Anchor);
    public string Selected => Text[Start..End];

    private int[] Edges => _edges ??= StringInfo.ParseCombiningCharacters(Text);

    /// <summary>Another text comes from elsewhere. The caret keeps its place.</summary>
    /// <param name="corrects">It belongs to what was just written, and is taken back with that.</param>
    public void Replace(string text, bool corrects)
    {
        if (!corrects)
            _history.Clear();
        var (caret, anchor) = (PlaceIn(text, Caret), PlaceIn(text, Anchor));
        Text = text;
        (Caret, Anchor) = (EdgeAt(caret), EdgeAt(anchor));
    }

    public void Move(int caret, bool select = false, bool atLineEnd = false)
    {
        _history.EndStep();
        Caret = EdgeAt(caret);
        IsAtLineEnd = atLineEnd;
        if (!select)
            Anchor = Caret;
    }

    public void Select(int start, int end)
    {
        Move(start);
        Move(end, select: true);
    }

    /// <summary>Puts text in the place of the selection, as much as the limit leaves room for; 0 is no limit.</summary>
    public void Insert(string text, int limit)
    {
        if (limit > 0)
        {
            var room = limit - Edges.Length + Count(Selected);
            text = string.Concat(Characters(text).Take(Math.Max(room, 0)));
        }
        if (text == "" && Start == End)
            return;
        // What comes as a whole goes as a whole.
        if (Count(text) > 1)
            _history.EndStep();
        _history.Remember(new(Text, Caret, Anchor), text);
        Put(text);
    }

    /// <summary>Takes the selection away, or what stands beside the caret.</summary>
    public void Delete(int direction, bool word)
    {
        var state = new EditState(Text, Caret, Anchor);
        if (Start == End)
            Anchor = Beside(direction, word);
        if (Start == End)
            return;
        _history.Remember(state, "");
        Put("");
    }

    public void Undo(bool again)
    {
        if (_history.Go(new(Text, Caret, Anchor), again) is { } state)
            (Text, Caret, Anchor, IsAtLineEnd) = (state.Text, state.Caret, state.Anchor, false);
    }

    /// <summary>Where the caret gets by a character or a word; never between a letter and its marks.</summary>
    public int Beside(int direction, bool word)
    {
        var edges = Edges.Append(Text.Length);
        if (word)
            edges = edges.Where(edge => edge == 0 || edge == Text.Length || Words.BeginAt(Text, edge));
        return direction < 0
            ? edges.LastOrDefault(edge => edge < Caret)
            : edges.FirstOrDefault(edge => edge > Caret, Text.Length);
    }

    /// <summary>The word in which the caret stands, or a sign that is none.</summary>
    public void SelectWord()
    {
        var (start, end) = Words.Around(Text, Caret);
        if (start == end)
            end = Beside(1, word: false);
        Select(start, end);
    }

    private void Put(string text)
    {
        var start = Start;
        Text = Text[..start] + text + Text[End..];
        Caret = Anchor = EdgeAt(start + text.Length);
        IsAtLineEnd = false;
    }

    // Before what still stands behind it, which may be nothing; else after as many characters.
    private int PlaceIn(string text, int place) =>
        text.AsSpan().EndsWith(Text.AsSpan(place)) ? text.Length - (Text.Length - place) : place;

    // The nearest one that is not behind it.
    private int EdgeAt(int index)
    {
        if (index >= Text.Length)
            return Text.Length;
        var found = Array.BinarySearch(Edges, Math.Max(index, 0));
        return Edges[found >= 0 ? found : ~found - 1];
    }

    private static int Count(string text) => StringInfo.ParseCombiningCharacters(text).Length;

    private static IEnumerable<string> Characters(string text)
    {
        for (var each = StringInfo.GetTextElementEnumerator(text); each.MoveNext(); )
            yield return each.GetTextElement();
    }
}
