/*
 * Reads words with their clues, builds 366 puzzles from them and writes these as one JSON file.
 * Make tries one random shape after another with the words that are rested on that day, and an
 * attempt that fails leaves nothing behind. A puzzle's place in the list is its day, and the lists
 * in uses hold those days, which decide what is rested and which clue comes next. The words of a
 * puzzle stand in one order throughout: five lines from the top, then five columns from the left.
 */
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Lexaloo.ContentTool;

/// <summary>Makes a small crossword for each day of a year from the words that have clues.</summary>
public static class Crosswords
{
    private const int Count = 366;
    private const int DaysBetweenUses = 30;
    private const int DaysBetweenRelatives = 7;
    private const int MostUses = 6;

    private static readonly string[] Endings = ["S", "ES", "D", "ED"];

    private static readonly JsonSerializerOptions Readable = new()
    {
        WriteIndented = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    public static void Make(SourceFolder source, MadeFolder made) =>
        made.Write("crosswords/en.json", JsonSerializer.Serialize(Make(ReadClues(source)), Readable));

    /// <summary>
    /// No word comes twice within a month, nor with another ending within a week, also over the year's end, where the first day
    /// follows again.
    /// </summary>
    internal static IReadOnlyList<Crossword> Make(ILookup<string, string> clues)
    {
        // The fixed seed makes the same choices again for the same clues in the same order.
        var random = new Random(1);
        var uses = clues.ToDictionary(static word => word.Key, static _ => new List<int>());
        var relatives = uses.Keys.ToDictionary(static word => word, word => RelativesOf(word, uses).ToArray());
        var all = new List<Crossword>();
        // The loop ends only with a full year; a failed attempt keeps the day but draws anew.
        while (all.Count < Count)
        {
            var rested = uses.Keys.Where(word =>
                uses[word].Count < MostUses
                && IsRested(uses[word], all.Count, DaysBetweenUses)
                && relatives[word].All(other => IsRested(uses[other], all.Count, DaysBetweenRelatives))
            );
            var filler = new CrosswordFiller(rested, random);
            var shape = CrosswordShape.All[random.Next(CrosswordShape.All.Count)];
            // Resting only looks at earlier days, so KILO and KILOS could still meet within one
            // puzzle; such a puzzle is dropped here.
            if (filler.Fill(shape) is not { } words || words.Any(word => relatives[word].Intersect(words).Any()))
                continue;
            // Clues take turns by earlier uses: a word with two gets the first, the second, then
            // the first again. This must come before today's use is added below.
            var told = words.Select(word => clues[word].ElementAt(uses[word].Count % clues[word].Count())).ToList();
            all.Add(new(CellsOf(shape, words), told[..CrosswordShape.Size], DownInOrder(shape, told)));
            foreach (var word in words)
                uses[word].Add(all.Count - 1);
        }
        return all;
    }

    /// <summary>
    /// Days are in rising order, so the last one is the nearest before today and the first, a year
    /// on, the nearest after. With 30 days between, a word used on day 0 only is rested from day 31
    /// to day 335; on day 336 just 30 days remain.
    /// </summary>
    private static bool IsRested(List<int> days, int today, int between) =>
        days.Count == 0 || today - days[^1] > between && days[0] + Count - today > between;

    /// <summary>The same word with or without an ending, as KILO and KILOS.</summary>
    private static IEnumerable<string> RelativesOf(string word, IReadOnlyDictionary<string, List<int>> all) =>
        all.Keys.Where(other => Array.Exists(Endings, ending => other == word + ending || word == other + ending));

    /// <summary>
    /// Gives 25 characters, line by line, with a dot for each square without a letter. The columns
    /// need no writing, as their letters are already in the lines.
    /// </summary>
    private static string CellsOf(CrosswordShape shape, IReadOnlyList<string> words) =>
        string.Concat(
            Enumerable
                .Range(0, CrosswordShape.Size)
                .Select(y => new string('.', shape.Line(y).Start) + words[y])
                .Select(static line => line.PadRight(CrosswordShape.Size, '.'))
        );

    /// <summary>By the first squares of their words, from left to right and from the top.</summary>
    private static List<string> DownInOrder(CrosswordShape shape, List<string> clues) =>
        [
            .. Enumerable
                .Range(0, CrosswordShape.Size)
                .OrderBy(x => shape.Column(x).Start)
                .Select(x => clues[CrosswordShape.Size + x]),
        ];

    private static ILookup<string, string> ReadClues(SourceFolder source)
    {
        var file = source.PathOf("crosswords/en.tsv");
        return File.ReadLines(file)
            .Select(static (text, i) => (Parts: text.Split('\t'), Line: i + 1))
            .Skip(1)
            .Select(line =>
                line.Parts is [{ Length: >= 3 and <= CrosswordShape.Size }, { Length: > 0 and <= 34 }]
                    ? line.Parts
                    : throw new ContentException(
                        file,
                        line.Line,
                        "A clue needs a word of three to five letters, a tab, and up to 34 characters."
                    )
            )
            .ToLookup(static parts => parts[0], static parts => parts[1]);
    }
}
