using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Tests.Simulation;

/// <summary>The game's own dictionaries, and small ones made of a few words.</summary>
internal static class Dictionaries
{
    public static readonly DictionaryFolder Content = new(
        Path.Combine(Repository.Root, "artifacts", "content", "dictionaries")
    );

    public static LocLanguage Language(LocaleCode locale)
    {
        var language = new LocLanguage(locale, logger: null);
        var document = File.ReadAllText(
            Path.Combine(Repository.Root, "content", "alphabets", $"alphabet_{locale.GetLanguageName()}.json")
        );
        language.SetupFromLanguageData(AlphabetReader.Read(document, logger: null));
        return language;
    }

    public static LocDictionary Of(LocaleCode locale, params string[] words)
    {
        var language = Language(locale);
        return new LocDictionary(Graph(language, words), Alphabet.Of(language), language, LocDictionary.FullWordList);
    }

    public static WordGraph Graph(LocLanguage language, params string[] words) =>
        WordGraphBuilder.Build([.. words.Select(word => Word(language, word).Indexes!)]);

    public static LocWord Word(LocLanguage language, string text)
    {
        var word = new LocWord(language);
        word.InitFromText(text);
        return word;
    }
}
