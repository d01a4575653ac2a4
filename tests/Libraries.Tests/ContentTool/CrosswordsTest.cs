using Lexaloo.ContentTool;

namespace Lexaloo.Tests.ContentTool;

public class CrosswordsTest
{
    private static readonly ILookup<string, string> Clues = File.ReadLines(
            Path.Combine(Repository.Root, "content/crosswords/en.tsv")
        )
        .Skip(1)
        .Select(static line => line.Split('\t'))
        .ToLookup(static parts => parts[0], static parts => parts[1]);

    [Fact]
    public void Each_day_of_a_year_has_a_crossword_of_known_words_that_were_not_there_for_a_month()
    {
        var all = Crosswords.Make(Clues);
        Assert.Equal(366, all.Count);
        var last = new Dictionary<string, int>();
        for (var day = 0; day < all.Count + 30; day++)
        {
            var crossword = all[day % all.Count];
            var words = WordsOf(crossword.Cells);
            Assert.Equal(words.Count, crossword.Across.Count + crossword.Down.Count);
            foreach (var (word, clue) in words.Zip([.. crossword.Across, .. crossword.Down]))
            {
                Assert.Contains(clue, Clues[word]);
                Assert.True(day - last.GetValueOrDefault(word, -100) > 30, $"{word} comes again on day {day}");
                last[word] = day;
                foreach (var other in (string[])[word + "S", word + "ES", word + "D", word + "ED"])
                    Assert.True(
                        Math.Abs(day - last.GetValueOrDefault(other, -100)) > 7,
                        $"{word} comes close to {other} on day {day}"
                    );
            }
        }
    }

    private static List<string> WordsOf(string cells)
    {
        var lines = cells.Chunk(5).Select(static line => new string(line)).ToList();
        var columns = Enumerable.Range(0, 5).Select(x => new string([.. lines.Select(line => line[x])]));
        return
        [
            .. lines.Select(static line => line.Trim('.')),
            .. columns
                .OrderBy(static column => column.TakeWhile(static letter => letter == '.').Count())
                .Select(static column => column.Trim('.')),
        ];
    }
}
