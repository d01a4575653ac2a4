using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Lexaloo.Common.Text;

/// <summary>What players write, as others see it. Fields of the game and the back end measure and clean it alike.</summary>
public static class VisibleText
{
    /// <summary>Whole families with the colours of their skin need 41. Others pile marks upon a letter.</summary>
    private const int MostBytesOfSign = 48;

    /// <summary>More of them grow out of the line, over what others wrote.</summary>
    private const int MostMarksOfLetter = 3;

    /// <summary>Some signs that belong to the letter before them, as Indian and Thai vowels, stand beside it.</summary>
    private const int MostShapesOfLetter = 4;

    /// <summary>The longest emoji, a family with the colours of their skin, has eleven parts.</summary>
    private const int MostPartsOfSign = 16;

    /// <summary>More of them would push away what others wrote.</summary>
    private const int MostLines = 10;

    /// <summary>Joiners shape the letters beside them, in Persian names for instance.</summary>
    private const string Joiners = "\u200C\u200D";

    // Letters without a shape, and marks that only say how others are drawn.
    private const string Shapeless = "\u034F\u115F\u1160\u17B4\u17B5\u180B\u180C\u180D\u2800\u3164\uFFA0";

    /// <summary>Of other alphabets, small as the Latin letters below that they or their capitals look like.</summary>
    private const string Others = "авеікмнорстухјѕһԁԛԝαβεζηικμνορτυχ";
    private const string Latin = "abeikmhopctyxjshdqwabezhikmnoptyx";

    private const CompareOptions Loosely = CompareOptions.IgnoreCase | CompareOptions.IgnoreNonSpace;

    /// <summary>In signs as a reader counts them.</summary>
    public static int LengthOf(string text) => new StringInfo(text).LengthInTextElements;

    /// <param name="longest">In signs.</param>
    public static bool Fits(string text, int longest) =>
        text.Length <= longest
        || Encoding.UTF8.GetByteCount(text) <= longest * MostBytesOfSign && LengthOf(text) <= longest;

    /// <summary>Without control characters and invisible ones, unless they shape what stands beside them.</summary>
    public static string Clean(string text)
    {
        var clean = new StringBuilder();
        var marks = 0;
        for (var rest = StringInfo.GetTextElementEnumerator(text); rest.MoveNext(); )
        {
            var runes = rest.GetTextElement().EnumerateRunes().Take(MostPartsOfSign).ToArray();
            var isEmoji = IsEmoji(runes);
            var shapes = 0;
            foreach (var rune in runes)
            {
                if (IsMark(rune))
                    marks++;
                else if (Rune.GetUnicodeCategory(rune) != UnicodeCategory.Format)
                    (marks, shapes) = (0, shapes + 1);
                if (marks > MostMarksOfLetter || shapes > MostShapesOfLetter && !isEmoji)
                    continue;
                if (isEmoji || IsVisible(rune) || IsJoiner(rune) && IsOfJoinedScript(runes[0]))
                    clean.Append(rune);
                else if (Rune.IsWhiteSpace(rune))
                    clean.Append(' ');
            }
        }
        // At the end of a word there is nothing to join.
        return Regex.Replace(clean.ToString(), $@"[{Joiners}]+(?=\s|$)", "").Trim();
    }

    /// <summary>The same for a text of several lines. What follows the last one that it may have stands in that.</summary>
    public static string CleanLines(string text) =>
        string.Join('\n', text.Trim().Split('\n', MostLines).Select(static line => Clean(line))).Trim();

    /// <summary>As players write what they look for: without capitals, and often without accents.</summary>
    public static bool Holds(string text, string part) =>
        CultureInfo.InvariantCulture.CompareInfo.IndexOf(text, part, Loosely) >= 0;

    /// <summary>The same for whole names.</summary>
    public static bool AreAlike(string one, string other) =>
        string.Compare(one, other, CultureInfo.InvariantCulture, Loosely) == 0;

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

    /// <summary>Arrows, exclamation marks and framed digits are drawn as one too when they say so.</summary>
    private static bool IsEmoji(Rune[] runes) =>
        Rune.GetUnicodeCategory(runes[0]) == UnicodeCategory.OtherSymbol && IsVisible(runes[0])
        || runes is [_, { Value: 0xFE0F }] && (Rune.IsSymbol(runes[0]) || Rune.IsPunctuation(runes[0]))
        || runes is [_, { Value: 0xFE0F }, { Value: 0x20E3 }] && char.IsAsciiDigit((char)runes[0].Value);

    private static bool IsMark(Rune rune) =>
        Rune.GetUnicodeCategory(rune) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark;

    private static bool IsJoiner(Rune rune) => rune.IsBmp && Joiners.Contains((char)rune.Value);

    /// <summary>Latin, Greek and Cyrillic letters have capitals, and stand alone.</summary>
    private static bool IsOfJoinedScript(Rune rune) => Rune.GetUnicodeCategory(rune) == UnicodeCategory.OtherLetter;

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
