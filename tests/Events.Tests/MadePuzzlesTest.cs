/*
 * Reads the puzzle files that come with the game and checks each puzzle in them. Crosswords and
 * word wheels go through CrosswordsBoardModel and WordWheelState, so they pass when those classes
 * accept them, while hidden words are counted in the grid by CountIn. Read loads a file as a JSON
 * array. A least number of puzzles is asked for first, since an empty array would otherwise pass.
 */
using Lexaloo.Events;
using Lexaloo.Simulation.WordWheel;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>All puzzles that come with the game, as the client sees them.</summary>
public sealed class MadePuzzlesTest
{
    /// <summary>
    /// The eight steps to a neighbouring cell; (0, 0) would stay on the spot.
    /// </summary>
    private static readonly (int X, int Y)[] Directions =
    [
        .. from x in Enumerable.Range(-1, 3) from y in Enumerable.Range(-1, 3) where (x, y) != (0, 0) select (x, y),
    ];

    public static TheoryData<string> Languages => ["en", "de", "fr", "es", "it", "pt"];

    [Fact]
    public void Each_crossword_has_a_clue_for_each_of_its_words()
    {
        var all = Read("crosswords/en.json");
        Assert.True(all.Count >= 365);
        foreach (var crossword in all)
        {
            // The grid is taken as square: 25 cells give 5. The cast cuts off, so 26 would give 5
            // too, and the sides would no longer match the cells.
            var (cells, size) = ((string)crossword["Cells"]!, (int)Math.Sqrt(((string)crossword["Cells"]!).Length));
            var puzzle = new ProtoPuzzleDataResponse
            {
                Metadata = new() { Author = "Ann" },
                Grid = new()
                {
                    Width = $"{size}",
                    Height = $"{size}",
                    Cells = cells,
                },
                Clues = new()
                {
                    Across = { crossword["Across"]!.Values<string>() },
                    Down = { crossword["Down"]!.Values<string>() },
                },
            };
            var board = CrosswordsBoardModel.From(puzzle);
            Assert.True(board is not null, cells);
            Assert.DoesNotContain(board.AcrossWords.Concat(board.DownWords), static word => word.Clue.Length < 3);
        }
    }

    [Theory]
    [MemberData(nameof(Languages))]
    public void Each_hidden_word_stands_in_its_grid_once(string language)
    {
        var all = Read($"word-search/{language}.json");
        Assert.True(all.Count >= 40);
        foreach (var puzzle in all)
        {
            var rows = puzzle["Rows"]!.Values<string>().ToArray();
            foreach (var name in puzzle["Words"]!.Values<string>())
            {
                // The grid has no gaps, so a name like AB CD is sought as ABCD.
                var word = name!.Replace(" ", "", StringComparison.Ordinal);
                // Some read the same from behind.
                var ways = word.SequenceEqual(word.Reverse()) ? 2 : 1;
                // CountIn counts pairs of start and direction, so ANNA is found from both ends and
                // must give 2.
                Assert.True(CountIn(rows!, word) == ways, $"{word} in {string.Join('/', rows)}");
            }
        }
    }

    [Theory]
    [MemberData(nameof(Languages))]
    public void Each_wheel_is_full_with_its_last_word(string language)
    {
        var all = Read($"word-wheel/{language}.json");
        Assert.True(all.Count >= 100);
        foreach (var wheel in all)
        {
            var words = wheel["Words"]!
                .Select(static one => new WheelPlacement(
                    (string)one["Word"]!,
                    (int)one["X"]!,
                    (int)one["Y"]!,
                    (bool)one["IsAcross"]!
                ))
                .ToList();
            var state = new WordWheelState(words, static _ => false);
            foreach (var word in words)
            {
                // Matters before the first word: the wheel must not be full with nothing played.
                Assert.False(state.IsComplete && word == words[0], word.Word);
                Assert.Equal(WheelMoveStatus.OnBoard, state.Play(word.Word));
            }
            Assert.True(state.IsComplete);
        }
    }

    /// <summary>
    /// Tries each cell as a start in each direction. A step over the edge gives null or a zero
    /// character, which equals no letter, so a word that would run out of the grid simply does not
    /// match.
    /// </summary>
    private static int CountIn(string[] rows, string word) =>
        (
            from y in Enumerable.Range(0, rows.Length)
            from x in Enumerable.Range(0, rows[0].Length)
            from way in Directions
            where
                word.Index()
                    .All(letter =>
                        rows.ElementAtOrDefault(y + letter.Index * way.Y)?.ElementAtOrDefault(x + letter.Index * way.X)
                        == letter.Item
                    )
            select way
        ).Count();

    private static JArray Read(string file)
    {
        // A missing file fails here, as StreamReader takes no null.
        using var text = new StreamReader(TestContent.Backend.Open(file)!);
        return JArray.Parse(text.ReadToEnd());
    }
}
