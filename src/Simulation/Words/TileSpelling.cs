using System.Globalization;
using System.Text;

namespace Lexaloo.Simulation.Words;

/// <summary>Writes words as tiles spell them: "forêt" as "FORET".</summary>
public static class TileSpelling
{
    private static readonly Dictionary<string, string> TwoInOne = new(StringComparer.OrdinalIgnoreCase)
    {
        ["ß"] = "SS",
        ["ẞ"] = "SS",
        ["œ"] = "OE",
        ["æ"] = "AE",
    };

    /// <summary>Letters with a tile of their own keep their marks, and what no tile has stays as it is.</summary>
    public static string Spell(this LocLanguage language, string text)
    {
        var spelled = new StringBuilder();
        for (var each = StringInfo.GetTextElementEnumerator(text); each.MoveNext(); )
            spelled.Append(SpellLetter(language, each.GetTextElement()));
        return spelled.ToString();
    }

    private static string SpellLetter(LocLanguage language, string written)
    {
        // Anything else may be half a character, which can't be normalised.
        if (!char.IsLetter(written[0]))
            return written.ToUpperInvariant();
        var letter = written.Normalize();
        return letter.Length == 1 && language.GetLetterByText(letter[0]) is { } own ? own.Text
            : TwoInOne.TryGetValue(letter, out var two) ? two
            : language.GetLetterByText(letter.Normalize(NormalizationForm.FormD)[0])?.Text
                ?? written.ToUpperInvariant();
    }
}
