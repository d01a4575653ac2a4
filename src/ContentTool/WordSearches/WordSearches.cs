using System.Text.Encodings.Web;
using System.Text.Json;

namespace Lexaloo.ContentTool;

/// <summary>Hides the words of each theme, eight at a time, in every language of the game.</summary>
public static class WordSearches
{
    private const int WordsInOne = 8;

    private static readonly JsonSerializerOptions Readable = new()
    {
        WriteIndented = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    public static void Make(SourceFolder source, MadeFolder made)
    {
        var themes = Read(source, "word-search/themes.tsv", 7);
        var words = Read(source, "word-search/words.tsv", 3)
            .ToLookup(static line => (Theme: line[0], Language: line[1]), static line => line[2]);
        for (var column = 1; column < themes[0].Length; column++)
        {
            var language = themes[0][column];
            var rude = ImpoliteWords.Read(source, language).Where(static word => word.Length > 2).ToArray();
            var random = new Random(1);
            var all =
                from theme in themes.Skip(1)
                let ofTheme = words[(theme[0], language)].ToArray()
                from part in ofTheme.Chunk(WordsInOne).Select(static (some, i) => (some, i))
                select Hide(
                    $"{theme[0]}_{part.i + 1}",
                    theme[column],
                    part.some,
                    [.. rude, .. ofTheme.Except(part.some)],
                    random
                );
            made.Write($"word-search/{language}.json", JsonSerializer.Serialize(all, Readable));
        }
    }

    /// <summary>
    /// Each word is there once, and nothing came about by chance that is rude, or that would belong to the theme and not count.
    /// </summary>
    internal static WordSearch Hide(string id, string category, string[] words, string[] banned, Random random)
    {
        // The longest need most room.
        var inOrder = words.OrderByDescending(static word => word.Length).ToList();
        // What is a part of a word, as in a cockpit, is there on purpose.
        var unwanted = banned
            .Where(one => !words.Any(word => word.Contains(one) || Reversed(word).Contains(one)))
            .ToList();
        while (true)
        {
            var grid = new LetterGrid();
            if (!inOrder.TrueForAll(word => grid.TryHide(word, random)))
                continue;
            grid.Fill(string.Concat(words), random);
            if (
                words.All(word => grid.Count(word) == TimesRead(word)) && !unwanted.Exists(word => grid.Count(word) > 0)
            )
                return new(id, category, words, grid.Rows);
        }
    }

    /// <summary>One that is the same backwards is read from both ends.</summary>
    private static int TimesRead(string word) => word == Reversed(word) ? 2 : 1;

    private static string Reversed(string word) => string.Concat(word.Reverse());

    private static List<string[]> Read(SourceFolder source, string name, int columns)
    {
        var file = source.PathOf(name);
        return
        [
            .. File.ReadLines(file)
                .Select(
                    (text, i) =>
                        text.Split('\t') is var cells && cells.Length == columns
                            ? cells
                            : throw new ContentException(file, i + 1, $"A line needs {columns} columns.")
                ),
        ];
    }
}
