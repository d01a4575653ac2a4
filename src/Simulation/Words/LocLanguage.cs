/*
 * Holds a language's letters in several lookups that share the same LocLetter objects: by place in
 * the document, alphabetically, by character, by index byte and by tile id. SetupFromLanguageData
 * must run before the getters are of use, and only once per instance, since Add appends and
 * nothing is cleared. Doubtful data is mostly logged rather than refused, so a caller can't take a
 * finished setup as proof of a well-formed document.
 */
using Brisko.Core.QLogger;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Simulation.Words;

/// <summary>The alphabet of a game's language.</summary>
public sealed class LocLanguage(LocaleCode languageCode, LoggerBase? logger)
{
    /// <summary>
    /// A letter's position here equals its LetterOrdinal, which puts the blank at 0.
    /// </summary>
    private readonly List<LocLetter> _lettersByTileBagOrder = [];
    private readonly List<LocLetter> _lettersAlphabetical = [];
    /// <summary>
    /// Keyed by the first character of both the upper and the lower case form; when two letters
    /// share a character, the one added later wins.
    /// </summary>
    private readonly Dictionary<char, LocLetter> _lettersByText = [];
    /// <summary>
    /// One slot for each value of a byte, so a lookup by byte can't leave the array; unused slots
    /// stay null.
    /// </summary>
    private readonly LocLetter?[] _lettersByIndex = new LocLetter?[256];
    /// <summary>
    /// Holds one entry per tile, not per letter, so that a position in the list is a tile id.
    /// </summary>
    private readonly Dictionary<SimulationType, List<LocLetter>> _tileBagIndexToLetterMapping = [];
    private int _alphabetVersion;

    public LocaleCode LanguageCode { get; } = languageCode;
    public string LanguageName => LanguageCode.GetLanguageName();
    public string RegionLanguageCode { get; private set; } = "";

    /// <summary>Fills the alphabet. What is odd in the document is logged and taken as it stands.</summary>
    public void SetupFromLanguageData(AlphabetDocument document)
    {
        if (document.LanguageName != LanguageName)
            logger?.ErrorParams(
                "Alphabet plist for '{0}' unexpectedly includes different languageName '{1}'.",
                LanguageName,
                document.LanguageName
            );
        RegionLanguageCode = document.RegionCode;
        _alphabetVersion = document.AlphabetVersion;

        // The document's order counts: it decides which letter is the blank and which tile ids
        // each letter gets.
        for (var i = 0; i < document.PlayLetters.Length; i++)
            Add(new LocLetter(document.PlayLetters[i], i));

        // Throws when the document has no letters, as there is then no first one.
        var blank = GetBlankLetter();
        if (blank.Text != " " || blank.Points != 0)
            logger?.ErrorParams(
                "Alphabet plist {0}: first playLetter should be the blank-tile letter, should have text = \" \", points = 0; instead reading text = '{1}', points = {2}",
                LanguageName,
                blank.Text,
                blank.Points
            );
        // The sort starts at 1 to keep the blank in front whatever its index. Without SortByIndex
        // the alphabetical order is the document's order.
        if (document.SortByIndex)
            _lettersAlphabetical.Sort(
                1,
                _lettersAlphabetical.Count - 1,
                Comparer<LocLetter>.Create((left, right) => left.Index.CompareTo(right.Index))
            );
    }

    public int GetAlphabetVersion() => _alphabetVersion;

    /// <summary>The blank is one of them.</summary>
    public int GetNumLetters() => _lettersByTileBagOrder.Count;

    public LocLetter GetLetterByTileBagOrder(int i) => _lettersByTileBagOrder[i];

    public LocLetter GetLetterByAlphabeticalOrder(int i) => _lettersAlphabetical[i];

    public LocLetter GetBlankLetter() => _lettersByTileBagOrder[0];

    public LocLetter? GetLetterByIndex(byte index)
    {
        var letter = _lettersByIndex[index];
        if (letter is null)
            logger?.ErrorParams("Request for LocLetter with unknown letterIndex {0}.", index);
        return letter;
    }

    /// <summary>Upper and lower case give the same letter.</summary>
    public LocLetter? GetLetterByText(char text) => _lettersByText.GetValueOrDefault(text);

    public LocLetter GetLetterByText(string text)
    {
        if (text.Length > 1)
            logger?.ErrorParams("Request too long a string {0}.", text);
        // An overlong text is only logged and its first character looked up, while an empty or
        // unknown one throws, unlike the overload for a char, which gives null.
        return text.Length > 0 && GetLetterByText(text[0]) is { } letter
            ? letter
            : throw new KeyNotFoundException($"The alphabet '{LanguageName}' has no letter '{text}'.");
    }

    /// <summary>The letter of the tile with that id in a full bag; null for an id that no tile has.</summary>
    public LocLetter? GetLetterByTileBagIndex(int tileBagIndex, SimulationType simulationType) =>
        _tileBagIndexToLetterMapping.GetValueOrDefault(simulationType)?.ElementAtOrDefault(tileBagIndex);

    /// <summary>The number of tiles in a full bag; -1 without an alphabet.</summary>
    public int GetMaxTileBagIndex(SimulationType simulationType) =>
        _tileBagIndexToLetterMapping.GetValueOrDefault(simulationType)?.Count ?? -1;

    public bool IsLetterVowelByText(char text) => "aeiou".Contains(char.ToLowerInvariant(text));

    public static bool IsOriginallyBlankTile(GameboardTile tile) => tile.RawScore == 0;

    private void Add(LocLetter letter)
    {
        _lettersByTileBagOrder.Add(letter);
        _lettersAlphabetical.Add(letter);
        if (letter.Text.Length > 1)
            logger?.ErrorParams("Text too long {0}", letter.Text);
        // The text must not be empty; of a longer one only the first character becomes a key.
        _lettersByText[letter.Text[0]] = letter;
        _lettersByIndex[letter.WordIndex] = letter;
        foreach (var type in Enum.GetValues<SimulationType>())
        {
            if (!_tileBagIndexToLetterMapping.TryGetValue(type, out var bag))
                _tileBagIndexToLetterMapping.Add(type, bag = []);
            // Ids run on from letter to letter. With 2 blanks followed by 9 tiles of A, ids 0 and
            // 1 are blanks and 2 to 10 are A. A count of 0 adds nothing.
            bag.AddRange(Enumerable.Repeat(letter, letter.GetCount(type)));
        }
        // The blank's lower case form may be empty, so it must not reach the lookup of its first
        // character below.
        if (letter.IsBlankTile)
            return;
        if (letter.Lowercase.Length != letter.Text.Length)
            logger?.ErrorParams(
                "Alphabet plist {0}: lowercase playLetter {1} length {2} is different from upper case {3} length {4}",
                LanguageName,
                letter.Lowercase,
                letter.Lowercase.Length,
                letter.Text,
                letter.Text.Length
            );
        _lettersByText[letter.Lowercase[0]] = letter;
    }
}
