/*
 * Supplies languages, word graphs and dictionaries to the tests. Alphabets are read from the
 * content folder and the full dictionaries from the artifacts folder, so those must have been
 * built before a test uses them. Small dictionaries go from text through Word to letter indexes,
 * and from there through Graph.
 */
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Tests.Simulation;

/// <summary>The game's own dictionaries, and small ones made of a few words.</summary>
internal static class Dictionaries
{
    /// <summary>
    /// Must stay above Content, whose initialiser reads it.
    /// </summary>
    private static readonly string ContentFolder = Path.Combine(Repository.Root, "artifacts/content/dictionaries");

    public static readonly DictionaryFolder Content = new(ContentFolder);

    public static TheoryData<LocaleCode> Locales =>
        [.. Enum.GetValues<LocaleCode>().Where(locale => locale != LocaleCode.Invalid)];

    /// <summary>
    /// Reads the alphabet and builds a new language on each call, so a test that changes one does
    /// not disturb another.
    /// </summary>
    public static LocLanguage Language(LocaleCode locale)
    {
        var language = new LocLanguage(locale, logger: null);
        var document = File.ReadAllText(
            Path.Combine(Repository.Root, "content", "alphabets", $"alphabet_{locale.GetLanguageName()}.json")
        );
        language.SetupFromLanguageData(AlphabetReader.Read(document, logger: null));
        return language;
    }

    /// <summary>As in the game, British words are in a graph with English letters.</summary>
    public static LocDictionary Of(LocaleCode locale, params string[] words)
    {
        var language = Language(locale);
        // The graph and its alphabet have to come from the same language, since the graph stores
        // letter indexes; only the outer dictionary is given the British one.
        var graphLanguage = locale == LocaleCode.GB ? Language(LocaleCode.EN) : language;
        return new LocDictionary(
            Graph(graphLanguage, words),
            Alphabet.Of(graphLanguage),
            language,
            LocDictionary.FullWordList
        );
    }

    /// <summary>The language's words of up to four letters.</summary>
    public static IEnumerable<string> ShortWords(LocaleCode locale)
    {
        // British has no file of its own here and reads the English one.
        var name = DictionaryLoaderUtils.GetDictionaryFileName(locale == LocaleCode.GB ? LocaleCode.EN : locale, 0);
        var file = File.ReadAllBytes(Path.Combine(ContentFolder, name));
        WordGraphSerializer.DeserializeWordGraphBinary(file, out var graph, out var alphabet);
        return WordGraphUtils.GetAllWords(graph, alphabet, maxLength: 3);
    }

    /// <summary>
    /// Each word must be one the language can spell: the ! does not check at run time that there
    /// are indexes.
    /// </summary>
    public static WordGraph Graph(LocLanguage language, params string[] words) =>
        WordGraphBuilder.Build([.. words.Select(word => Word(language, word).Indexes!)]);

    public static LocWord Word(LocLanguage language, string text)
    {
        var word = new LocWord(language);
        word.InitFromText(text);
        return word;
    }
}
