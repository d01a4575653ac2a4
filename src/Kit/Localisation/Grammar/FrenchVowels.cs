/*
 * Tells Contractions.Join whether the text behind an article begins with a vowel; empty text gives
 * false.
 */
using System.Buffers;
using System.Globalization;

namespace Brisko.Content.QLocalization;

/// <summary>The letters before which French drops a vowel.</summary>
internal static class FrenchVowels
{
    private static readonly CultureInfo French = new("fr-FR");
    /// <summary>
    /// Lower case is enough, as Start lowers the letter first.
    /// </summary>
    private static readonly SearchValues<char> Letters = SearchValues.Create("aàáâäeèéêëiìíîïoòóôöuùúûü");

    public static bool Start(ReadOnlySpan<char> text) =>
        text is [var first, ..] && Letters.Contains(char.ToLower(first, French));
}
