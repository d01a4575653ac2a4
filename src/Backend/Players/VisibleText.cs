using System.Globalization;
using System.Text;

namespace Lexaloo.Backend;

/// <summary>What players call themselves and their clubs, as others see it.</summary>
internal static class VisibleText
{
    // Letters without a shape, and marks that only say how others are drawn.
    private const string Shapeless = "\u034F\u115F\u1160\u17B4\u17B5\u180B\u180C\u180D\u2800\u3164\uFFA0";

    /// <summary>Of other alphabets, small as the Latin letters below that they or their capitals look like.</summary>
    private const string Others = "авеікмнорстухјѕһԁԛԝαβεζηικμνορτυχ";
    private const string Latin = "abeikmhopctyxjshdqwabezhikmnoptyx";

    /// <summary>Without control characters and invisible ones, unless they join an emoji.</summary>
    public static string Clean(string text)
    {
        var clean = new StringBuilder();
        for (var rest = StringInfo.GetTextElementEnumerator(text); rest.MoveNext(); )
        {
            var runes = rest.GetTextElement().EnumerateRunes().ToArray();
            if (IsEmoji(runes))
                clean.Append(rest.GetTextElement());
            else
                foreach (var rune in runes)
                    if (IsVisible(rune))
                        clean.Append(rune);
                    else if (Rune.IsWhiteSpace(rune))
                        clean.Append(' ');
        }
        return clean.ToString();
    }

    /// <summary>The same for all that look alike.</summary>
    public static string Fold(string name)
    {
        var folded = new StringBuilder();
        foreach (var rune in Clean(name).Normalize(NormalizationForm.FormKC).ToLowerInvariant().EnumerateRunes())
            if (IsVisible(rune))
                folded.Append(
                    rune.IsBmp && Others.IndexOf((char)rune.Value) is >= 0 and var place ? Latin[place] : rune
                );
        return string.Join(' ', folded.ToString().Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
    }

    /// <summary>Digits become one too, with a frame around them.</summary>
    private static bool IsEmoji(Rune[] runes) =>
        Rune.GetUnicodeCategory(runes[0]) == UnicodeCategory.OtherSymbol && IsVisible(runes[0])
        || runes is [_, { Value: 0xFE0F }, { Value: 0x20E3 }] && char.IsAsciiDigit((char)runes[0].Value);

    private static bool IsVisible(Rune rune) =>
        Rune.GetUnicodeCategory(rune)
            is not (
                UnicodeCategory.Control
                or UnicodeCategory.Format
                or UnicodeCategory.LineSeparator
                or UnicodeCategory.ParagraphSeparator
                or UnicodeCategory.PrivateUse
                or UnicodeCategory.OtherNotAssigned
            )
        && rune.Value is not (>= 0xFE00 and <= 0xFE0F or 0xFFFD)
        && !Shapeless.Contains($"{rune}", StringComparison.Ordinal);
}
