using System.Globalization;

namespace Lexaloo.ContentTool;

/// <summary>
/// What the words of English games mean, in the order of the words, so that one is found without reading the others. Each
/// line has a word, how rare it is from 0 to 100 if that is known, its entry in a lexicon, its sound, and the senses of each
/// part of speech.
/// </summary>
public static class Meanings
{
    // What people say lies below, in the order in which it was counted.
    private const float SeldomSaid = 50;
    private const float Unusual = 75;

    public static void Make(SourceFolder source, MadeFolder made)
    {
        var lexicon = new WordNet(source);
        var sounds = new Pronunciations(source);
        var written = ReadWritten(source);
        var usual = ReadWords(source, "words/en_subset_1").ToHashSet();
        var said = ReadWords(source, "meanings/common-words").Select(word => word.ToUpperInvariant()).ToArray();
        var places = said.Where(usual.Contains).Index().ToDictionary(pair => pair.Item, pair => pair.Index);
        var namesAndRudeWords = said.Except(usual).ToHashSet();

        var lines = ReadWords(source, "words/en")
            .Order(StringComparer.Ordinal)
            .AsParallel()
            .AsOrdered()
            .Select(word => LineOf(word, RarityOf(word)));
        made.Write("dictionaries/meanings_en", string.Join('\n', lines));
        made.Write(
            "dictionaries/words_of_the_day",
            string.Join('\n', ReadTable(source.PathOf("meanings/words-of-the-day.tsv")).Select(fields => fields[0]))
        );

        float? RarityOf(string word) =>
            places.TryGetValue(word, out var place) ? SeldomSaid * MathF.Sqrt((float)place / places.Count)
            : namesAndRudeWords.Contains(word) ? null
            : usual.Contains(word) ? SeldomSaid
            : Unusual;

        string LineOf(string word, float? rarity)
        {
            var small = word.ToLowerInvariant();
            var meanings = written.TryGetValue(word, out var meaning) ? [meaning] : lexicon.Find(small);
            var head = meanings.Select(one => one.Head).Distinct().ToList() is [var only] ? only : small;
            return string.Join(
                '\t',
                [
                    word,
                    rarity?.ToString("0.##", CultureInfo.InvariantCulture),
                    // No word of the game is compared with names.
                    head == small
                    && !written.ContainsKey(word)
                    && lexicon.IsName(small)
                        ? word[..1] + small[1..]
                        : head,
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

    private static IEnumerable<string> ReadWords(SourceFolder source, string list)
    {
        using var lines = new StreamReader(WordGraphs.Decompress(File.ReadAllBytes(source.PathOf($"{list}.txt.gz"))));
        while (lines.ReadLine() is { } word)
            yield return word;
    }
}
