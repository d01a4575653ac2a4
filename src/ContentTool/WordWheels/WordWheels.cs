using System.Text.Json;

namespace Lexaloo.ContentTool;

/// <summary>Makes wheels of common words in each language.</summary>
public static class WordWheels
{
    private const int Count = 300;
    private const int MostWords = 9;
    private const int FewestWords = 7;
    private const int ShortestWord = 3;

    public static void Make(SourceFolder source, MadeFolder made) =>
        Parallel.ForEach(CommonWords.Languages.Keys, language =>
            made.Write($"word-wheel/{language}.json", JsonSerializer.Serialize(Make(ReadWords(source, language))))
        );

    internal static IReadOnlyList<WordWheel> Make(IReadOnlyList<string> words)
    {
        var random = new Random(1);
        var firsts = words.Where(static word => word.Length is 6 or 7).ToArray();
        random.Shuffle(firsts);
        return
        [
            .. firsts
                .Select(first => MakeOne(first, words))
                .Where(static grid => grid.Count >= FewestWords)
                .Take(Count)
                .Select(static grid => grid.ToWheel()),
        ];
    }

    private static WheelGrid MakeOne(string first, IReadOnlyList<string> words)
    {
        var grid = new WheelGrid(first);
        // Long ones first: short ones find room between them.
        foreach (
            var word in words
                .Where(word => word != first && IsWithin(word, first))
                .OrderByDescending(static word => word.Length)
        )
        {
            if (grid.Count < MostWords)
                grid.TryAdd(word);
        }
        return grid;
    }

    /// <summary>Whether the wheel's letters make the word, each used once.</summary>
    private static bool IsWithin(string word, string letters)
    {
        var left = letters.ToList();
        return word.Length <= letters.Length && word.All(left.Remove);
    }

    /// <summary>Common ones, without what most people read as a name or a foreign word.</summary>
    private static List<string> ReadWords(SourceFolder source, string language)
    {
        var unasked = File.ReadLines(source.PathOf($"word-wheel/unasked_{language}.txt")).ToHashSet();
        return
        [
            .. CommonWords
                .Read(source, language)
                .Where(word => word.Length is >= ShortestWord and <= 7 && !unasked.Contains(word)),
        ];
    }
}
