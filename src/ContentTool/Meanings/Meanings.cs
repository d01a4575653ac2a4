using System.Globalization;
using Lexaloo.Simulation.Words;

namespace Lexaloo.ContentTool;

/// <summary>
/// What the words of English games mean, in the order of the words, so that one is found without reading the others. Each
/// line has a word, how rare it is from 0 to 100, its entry in a lexicon, its sound, and the senses of each part of speech.
/// </summary>
public static class Meanings
{
    // From the words that everybody knows to all that count.
    private static readonly string[] Lists = ["en_subset_3", "en_subset_2", "en_subset_1", "en"];

    // Few words have dearer letters.
    private const float DearestWord = 30;

    public static void Make(SourceFolder source, MadeFolder made)
    {
        var lexicon = new WordNet(source);
        var sounds = new Pronunciations(source);
        var written = ReadWritten(source);
        var alphabet = Alphabets.Read(source.PathOf("alphabets/alphabet_en.json"));
        var rarities = new Dictionary<string, float>();
        foreach (var (quarter, list) in Lists.Index())
        foreach (var word in ReadWords(source, list))
            rarities.TryAdd(word, 25 * (quarter + Math.Min(1, PointsOf(word, alphabet) / DearestWord)));

        var lines = rarities
            .OrderBy(pair => pair.Key, StringComparer.Ordinal)
            .AsParallel()
            .AsOrdered()
            .Select(pair => LineOf(pair.Key, pair.Value));
        made.Write("dictionaries/meanings_en", string.Join('\n', lines));
        made.Write(
            "dictionaries/words_of_the_day",
            string.Join('\n', ReadTable(source.PathOf("meanings/words-of-the-day.tsv")).Select(fields => fields[0]))
        );

        string LineOf(string word, float rarity)
        {
            var small = word.ToLowerInvariant();
            var meanings = written.TryGetValue(word, out var meaning) ? [meaning] : lexicon.Find(small);
            var head = meanings.Select(one => one.Head).Distinct().ToList() is [var only] ? only : small;
            return string.Join(
                '\t',
                [
                    word,
                    rarity.ToString("0.#", CultureInfo.InvariantCulture),
                    head,
                    sounds.Find(head),
                    .. meanings.Select(one => string.Join('|', [one.Part, .. one.Senses])),
                ]
            );
        }
    }

    /// <summary>People have written these, in place of a lexicon that lacks them or knows their rarest sense first.</summary>
    private static Dictionary<string, Meaning> ReadWritten(SourceFolder source) =>
        source
            .Files("meanings", "*.tsv")
            .SelectMany(ReadTable)
            .ToDictionary(
                fields => fields[0],
                fields => new Meaning(
                    fields[1] == "article" ? "adjective" : fields[1],
                    fields[0].ToLowerInvariant(),
                    [fields[2]]
                )
            );

    /// <summary>Below its headings.</summary>
    private static IEnumerable<string[]> ReadTable(string file) =>
        File.ReadLines(file).Skip(1).Select(line => line.Split('\t'));

    private static float PointsOf(string word, LocLanguage alphabet) =>
        word.Sum(letter => alphabet.GetLetterByText(letter)?.Points ?? 0);

    private static IEnumerable<string> ReadWords(SourceFolder source, string list)
    {
        using var lines = new StreamReader(
            WordGraphs.Decompress(File.ReadAllBytes(source.PathOf($"words/{list}.txt.gz")))
        );
        while (lines.ReadLine() is { } word)
            yield return word;
    }
}
