using System.Globalization;
using static System.Globalization.UnicodeCategory;

namespace Lightbox.Typesetting;

/// <summary>
/// Where words begin and end: with their marks, and with what joins their letters or digits, as in don’t and 3.5.
/// </summary>
internal static class Words
{
    public static bool BeginAt(string text, int index) => IsPart(text, index) && !IsPart(text, index - 1);

    /// <summary>The word that a place lies in or beside; nothing where there is none.</summary>
    public static (int Start, int End) Around(string text, int index)
    {
        var (start, end) = (index, index);
        while (IsPart(text, start - 1))
            start--;
        while (IsPart(text, end))
            end++;
        return (start, end);
    }

    private static bool IsPart(string text, int index) =>
        IsLetter(text, index)
        || index > 0
            && index < text.Length
            && text[index] is '\'' or '’' or '.' or ',' or '·'
            && IsLetter(text, index - 1)
            && IsLetter(text, index + 1)
            && (text[index] is not ('.' or ',') || char.IsDigit(text[index - 1]) && char.IsDigit(text[index + 1]));

    private static bool IsLetter(string text, int index)
    {
        if (index < 0 || index >= text.Length)
            return false;
        // Marks, and the second half of a pair, are what stands before them is.
        while (index > 0 && (IsMark(text, index) || char.IsSurrogatePair(text[index - 1], text[index])))
            index--;
        return CharUnicodeInfo.GetUnicodeCategory(text, index)
            is UppercaseLetter
                or LowercaseLetter
                or TitlecaseLetter
                or ModifierLetter
                or OtherLetter
                or DecimalDigitNumber
                or LetterNumber
                or OtherNumber
                or ConnectorPunctuation;
    }

    private static bool IsMark(string text, int index) =>
        CharUnicodeInfo.GetUnicodeCategory(text, index)
            is NonSpacingMark
                or SpacingCombiningMark
                or EnclosingMark
                or Format;
}
