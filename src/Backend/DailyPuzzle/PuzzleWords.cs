using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Backend;

/// <summary>The hidden words, and those that may be tried.</summary>
internal sealed class PuzzleWords(BackendContent content)
{
    private const string Path = "words/daily-puzzle.txt";

    private readonly Lazy<string[]> _hidden = new(() => Read(content));

    public int Count => _hidden.Value.Length;

    /// <summary>Each comes once before any comes again.</summary>
    public string Of(DateTimeOffset day) =>
        _hidden.Value[(int)(day.ToUnixTimeSeconds() / TimeSpan.SecondsPerDay % _hidden.Value.Length)];

    /// <summary>Whether it is an English word.</summary>
    public bool Has(string text)
    {
        content.LoadWords(LocaleCode.EN);
        var words = LocDictionaryCache.GetInstance(LocaleCode.EN)!;
        var word = new LocWord(words.GetLocLanguage());
        word.InitFromText(text);
        return word.Indexes is not null && words.HasIndexedWord(word);
    }

    private static string[] Read(BackendContent content)
    {
        using var file = content.Open(Path);
        if (file == null)
            return [];
        using var text = new StreamReader(file);
        var words = text.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        // In the same order for ever.
        new Random(1).Shuffle(words);
        return words;
    }
}
