using System.Globalization;

namespace Brisko.Core.JsonUtil;

/// <summary>A place in a text. Lines and columns are counted from 0.</summary>
public sealed record TextLocation(string Text, int Position, int Column, int Line, string Context)
{
    /// <param name="offset">Where the part of the text begins that counts.</param>
    /// <param name="contextSize">How much of the text on each side the location shows.</param>
    public static TextLocation Create(string text, int offset, int position, int contextSize)
    {
        var before = text.AsSpan(offset, position - offset);
        var line = before.Count('\n');
        var column = before.Length - 1 - before.LastIndexOf('\n');

        var start = Math.Max(position - contextSize, offset);
        var end = Math.Min(position + contextSize, text.Length);
        var context = $"{text.AsSpan(start, position - start)}^{text.AsSpan(position, end - position)}";
        return new TextLocation(text, position, column, line, context.Replace('\n', ' ').Replace('\t', ' '));
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"({Column},{Line}) {Context}");
}
