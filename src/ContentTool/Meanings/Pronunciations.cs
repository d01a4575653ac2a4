/*
 * Looks up a word in a pronouncing dictionary and rewrites its sounds as phonetic signs. The
 * dictionary is read once, when an object is made, and gives sounds such as "HH AH0 L OW1", in
 * which only vowels end in a digit, their stress. ToSigns goes through them from left to right
 * and, at each stressed vowel, puts the mark back before the consonants that open its syllable:
 * here it gives həˈloʊ.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Lexaloo.ContentTool;

/// <summary>How English words sound, in the signs of the phonetic alphabet.</summary>
public sealed partial class Pronunciations(SourceFolder source)
{
    private static readonly Dictionary<string, string> Vowels = new()
    {
        ["AA"] = "ɑ",
        ["AE"] = "æ",
        ["AH"] = "ʌ",
        ["AO"] = "ɔ",
        ["AW"] = "aʊ",
        ["AY"] = "aɪ",
        ["EH"] = "ɛ",
        ["ER"] = "ɜr",
        ["EY"] = "eɪ",
        ["IH"] = "ɪ",
        ["IY"] = "i",
        ["OW"] = "oʊ",
        ["OY"] = "ɔɪ",
        ["UH"] = "ʊ",
        ["UW"] = "u",
    };

    /// <summary>
    /// Only those whose sign is not simply the small letter. The sign for G is not the g of the
    /// keyboard, and Onset must use the same one.
    /// </summary>
    private static readonly Dictionary<string, string> Consonants = new()
    {
        ["CH"] = "tʃ",
        ["DH"] = "ð",
        ["HH"] = "h",
        ["JH"] = "dʒ",
        ["NG"] = "ŋ",
        ["SH"] = "ʃ",
        ["TH"] = "θ",
        ["Y"] = "j",
        ["ZH"] = "ʒ",
        ["G"] = "ɡ",
    };

    /// <summary>
    /// Only words made of the letters a to z match; other entries are passed over.
    /// </summary>
    private readonly Dictionary<string, string> _sounds = Line()
        .Matches(File.ReadAllText(source.PackageFile("cmu-pronouncing-dictionary", "index.js")))
        .ToDictionary(match => match.Groups[1].Value, match => match.Groups[2].Value);

    /// <param name="word">In small letters.</param>
    /// <returns>Empty for one whose sound nobody has written down.</returns>
    public string Find(string word) => _sounds.TryGetValue(word, out var sounds) ? ToSigns(sounds.Split(' ')) : "";

    /// <summary>A stress stands before its syllable, which begins with as many consonants as a word can begin with.</summary>
    internal static string ToSigns(string[] sounds)
    {
        var text = new StringBuilder();
        var hasOneSyllable = sounds.Count(IsVowel) < 2;
        // Where the text after the latest vowel begins, or 0 before the first vowel.
        var onset = 0;
        foreach (var sound in sounds)
        {
            if (!IsVowel(sound))
            {
                text.Append(SignOf(sound));
                continue;
            }
            // The mark goes in before the vowel is added, while the text still ends with the
            // consonants before it.
            var stress = sound[^1];
            if (!hasOneSyllable && stress != '0')
                text.Insert(StartOfSyllable(text, onset), stress == '1' ? 'ˈ' : 'ˌ');
            text.Append(
                (sound, stress) switch
                {
                    ("AH0", _) => "ə",
                    ("ER0", _) => "ər",
                    _ => Vowels[sound[..^1]],
                }
            );
            onset = text.Length;
        }
        return text.ToString();
    }

    /// <summary>
    /// For "extreme" the consonants between the vowels are kstr, of which str can begin a word, so
    /// the mark falls after the k: ɪkˈstrim.
    /// </summary>
    private static int StartOfSyllable(StringBuilder text, int afterVowel)
    {
        var between = text.ToString(afterVowel, text.Length - afterVowel);
        // Whatever a word begins with belongs to its first syllable.
        return afterVowel == 0 ? 0 : text.Length - Onset().Match(between).Length;
    }

    private static bool IsVowel(string sound) => char.IsAsciiDigit(sound[^1]);

    private static string SignOf(string sound) => Consonants.GetValueOrDefault(sound) ?? sound.ToLowerInvariant();

    [GeneratedRegex("""^  "([a-z]+)": "([^"]+)",?\r?$""", RegexOptions.Multiline)]
    private static partial Regex Line();

    /// <summary>
    /// Tied to the end only, so the search from the left finds the longest fitting ending. It may
    /// be empty: a lone ŋ stays with the syllable before.
    /// </summary>
    [GeneratedRegex("(s?[ptkbdɡfθ]r|s?[pkbɡf]l|sl|ʃr|s?[tkdɡ]w|sw|hw|s[ptkmnf]|s?[pbtdkɡfvmnhθ]?j|tʃ|dʒ|[^ŋ])?$")]
    private static partial Regex Onset();
}
