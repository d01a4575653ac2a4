using System.Globalization;
using System.Text;

namespace Brisko.Content.QLocalization;

/// <summary>Puts texts in the place of a message's numbered placeholders.</summary>
internal static class MessageFormat
{
    /// <param name="isWord">
    /// Whether a replacement is a word of the language, which begins a message with a large letter, and whose article joins
    /// the word before it. Names and addresses stay as they are.
    /// </param>
    public static string Substitute(
        string message,
        ReadOnlySpan<string> replacements,
        Locale locale,
        ReadOnlySpan<bool> isWord
    )
    {
        var output = new StringBuilder(message.Length * 2);
        var position = 0;
        while (message.IndexOf('{', position) is var open and >= 0)
        {
            output.Append(message, position, open - position);
            var close = message.IndexOf('}', open);
            if (close < 0)
            {
                // Braces that nothing closes are left out.
                return output.Append(message[open..].Replace("{", "")).ToString();
            }
            var content = message.AsSpan(open + 1, close - open - 1).Trim();
            if (
                int.TryParse(content, NumberStyles.Integer, locale.Culture, out var index)
                && index >= 0
                && index < replacements.Length
            )
            {
                var replacement = replacements[index];
                if (isWord[index])
                    Append(output, open == 0 ? Capitalised(replacement, locale) : replacement, locale);
                else
                    output.Append(replacement);
            }
            else
            {
                output.Append('{').Append(content).Append('}');
            }
            position = close + 1;
        }
        return output.Append(message, position, message.Length - position).ToString();
    }

    private static string Capitalised(string text, Locale locale) =>
        text.Length < 2 ? text : char.ToUpper(text[0], locale.Culture) + text[1..];

    /// <summary>Appends the text, joined with the word before it where the language contracts them.</summary>
    private static void Append(StringBuilder output, string text, Locale locale)
    {
        if (locale.Conjugator is not { } join || output.Length == 0)
        {
            output.Append(text);
            return;
        }
        var before = output.ToString();
        var useSpace = before.EndsWith(' ');
        var word = useSpace ? before.AsSpan()[..^1] : before;
        word = word[(word.LastIndexOf(' ') + 1)..];
        output.Length -= word.Length + (useSpace ? 1 : 0);
        output.Append(join(word.ToString(), text, useSpace));
    }
}
