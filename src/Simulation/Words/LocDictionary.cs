using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Simulation.Words;

/// <summary>A language's words and its alphabet. It never changes, so that all games may share it.</summary>
public sealed class LocDictionary
{
    /// <summary>The subset number of the whole word list.</summary>
    public const int FullWordList = 0;

    /// <summary>What computer opponents play in languages without subsets: words that most people know, but no coarse ones.</summary>
    public const int OpponentWords = -1;

    private const int SubsetsEN = 3;

    private readonly WordGraph _wordGraph;
    private readonly LocLanguage _language;
    private readonly int _subset;
    private readonly byte _graphLetterOffset;
    private readonly Lazy<(int TwoLetters, int ThreeLetters)> _wordCounts;

    public LocDictionary(WordGraph wordGraph, Alphabet alphabet, LocLanguage language, int subset)
    {
        _wordGraph = wordGraph;
        _language = language;
        _subset = subset;
        // British words are looked up in the English graph, whose letters have other numbers.
        if (language.LanguageCode == LocaleCode.GB && alphabet.Header.LanguageId == LocaleCode.EN.GetLanguageName())
            _graphLetterOffset = MoveUtils.ConvertGBToUSLetter(0);
        _wordCounts = new(() =>
        {
            var words = WordGraphUtils.GetAllWords(wordGraph, alphabet, maxLength: 2).ToLookup(word => word.Length);
            return (words[2].Count(), words[3].Count());
        });
    }

    internal WordGraph WordGraph => _wordGraph;

    public int TwoLetterWordCount => _wordCounts.Value.TwoLetters;
    public int ThreeLetterWordCount => _wordCounts.Value.ThreeLetters;

    public static int GetSupportedSubsetsCount(LocaleCode locale) => locale == LocaleCode.EN ? SubsetsEN : 0;

    public static bool IsSubsetSupported(LocaleCode locale, int subset) => GetSupportedSubsetsCount(locale) >= subset;

    /// <summary>British games have the English words.</summary>
    public static bool HasOpponentWords(LocaleCode locale) => locale is not (LocaleCode.EN or LocaleCode.GB);

    public LocLanguage GetLocLanguage() => _language;

    public int GetSubset() => _subset;

    public bool HasIndexedWord(LocWord word) => _wordGraph.HasIndexedWord(word.Indexes, _graphLetterOffset);

    public bool IsBlocklisted(LocWord word) => !HasIndexedWord(word);

    public int GetChildPointer(int node) => _wordGraph.GetChildPointer(node);

    /// <summary>Reads a child's letter; true when it is the last of its siblings.</summary>
    public bool GetNextChild(int child, out byte letter)
    {
        var isLast = _wordGraph.GetNextChild(child, out var graphLetter);
        letter = ToLetter(graphLetter);
        return isLast;
    }

    public bool IsEndOfWord(int node) => _wordGraph.IsEndOfWord(node);

    /// <summary>The child with the letter, or 0.</summary>
    public int FindChildPointer(int node, byte letter) => _wordGraph.FindChildPointer(node, ToGraphLetter(letter));

    internal byte ToGraphLetter(byte letter) => (byte)(letter + _graphLetterOffset);

    internal byte ToLetter(byte graphLetter) => (byte)(graphLetter - _graphLetterOffset);
}
