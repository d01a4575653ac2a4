using System.Globalization;

namespace Lightbox;

/// <summary>A text with a caret and a selection, which reaches from the anchor to the caret.</summary>
internal sealed class TextEditor
{
    public string Text { get; private set; } = "";
    public int Caret { get; private set; }
    public int Anchor { get; private set; }

    public int Start => Math.Min(Caret, Anchor);
    public int End => Math.Max(Caret, Anchor);
    public string Selected => Text[Start..End];

    public void Reset(string text)
    {
        Text = text;
        Move(text.Length);
    }

    public void Move(int caret, bool select = false)
    {
        Caret = Math.Clamp(caret, 0, Text.Length);
        if (!select)
            Anchor = Caret;
    }

    public void Select(int start, int end) => (Anchor, Caret) = (start, end);

    /// <summary>Puts text in the place of the selection, as much as the limit leaves room for; 0 is no limit.</summary>
    public void Insert(string text, int limit)
    {
        if (limit > 0)
        {
            var room = limit - Count(Text) + Count(Selected);
            text = string.Concat(Characters(text).Take(Math.Max(room, 0)));
        }
        var start = Start;
        Text = Text[..start] + text + Text[End..];
        Move(start + text.Length);
    }

    /// <summary>Takes the selection away, or what stands beside the caret.</summary>
    public void Delete(int direction, bool word)
    {
        if (Start == End)
            Anchor = Beside(direction, word);
        Insert("", 0);
    }

    /// <summary>Where the caret gets by a character or a word; never between a letter and its marks.</summary>
    public int Beside(int direction, bool word)
    {
        var edges = StringInfo.ParseCombiningCharacters(Text).Append(Text.Length);
        if (word)
            edges = edges.Where(edge => edge == 0 || edge == Text.Length || IsWordStart(edge));
        return direction < 0
            ? edges.LastOrDefault(edge => edge < Caret)
            : edges.FirstOrDefault(edge => edge > Caret, Text.Length);
    }

    /// <summary>The word in which the caret stands.</summary>
    public void SelectWord()
    {
        var (start, end) = (Caret, Caret);
        while (start > 0 && char.IsLetterOrDigit(Text[start - 1]))
            start--;
        while (end < Text.Length && char.IsLetterOrDigit(Text[end]))
            end++;
        Select(start, end);
    }

    private bool IsWordStart(int index) => !char.IsLetterOrDigit(Text[index - 1]) && char.IsLetterOrDigit(Text[index]);

    private static int Count(string text) => StringInfo.ParseCombiningCharacters(text).Length;

    private static IEnumerable<string> Characters(string text)
    {
        for (var each = StringInfo.GetTextElementEnumerator(text); each.MoveNext(); )
            yield return each.GetTextElement();
    }
}
