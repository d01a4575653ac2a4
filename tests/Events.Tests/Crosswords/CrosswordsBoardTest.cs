/*
 * Checks that CrosswordsBoardModel.From builds numbered words from a grid and its clues, or gives
 * null when they do not fit together. Puzzle makes the answer for a square grid, with as many
 * clues in each direction as it has rows. Describe folds a word into text, so that whole lists
 * compare at once.
 */
using Lexaloo.Events;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Crosswords;

public class CrosswordsBoardTest
{
    [Theory]
    [InlineData(
        "ABCDEFGHIJKLMNOPQRSTUVWXY",
        "1:ABCDE 6:FGHIJ 7:KLMNO 8:PQRST 9:UVWXY",
        "1:AFKPU 2:BGLQV 3:CHMRW 4:DINSX 5:EJOTY"
    )]
    [InlineData(
        ".BCDEFGHIJKLMNOPQRSTUVWX.",
        "1:BCDE 5:FGHIJ 6:KLMNO 7:PQRST 8:UVWX",
        "1:BGLQV 2:CHMRW 3:DINSX 4:EJOT 5:FKPU"
    )]
    public void Words_are_numbered_by_where_they_begin(string cells, string across, string down)
    {
        // Cells run row by row, and a dot is a block. Across and down share one count: in the
        // second grid F begins words both ways and is 5 for both, while E begins one downwards and
        // is 4 there.
        var board = CrosswordsBoardModel.From(Puzzle(cells, 5))!;
        Assert.Equal(across, string.Join(' ', board.AcrossWords.Select(Describe)));
        Assert.Equal(down, string.Join(' ', board.DownWords.Select(Describe)));
        Assert.Equal("across 0", board.AcrossWords[0].Clue);
    }

    [Fact]
    public void What_is_no_whole_crossword_is_none()
    {
        Assert.Null(CrosswordsBoardModel.From(null));
        Assert.Null(CrosswordsBoardModel.From(new()));
        Assert.Null(CrosswordsBoardModel.From(Puzzle("ABCD", 5)));
        // Cells and clues match the size here, so it is the size itself that is refused.
        Assert.Null(CrosswordsBoardModel.From(Puzzle(new('A', 1_000_000), 1000)));
        var withoutClue = Puzzle("ABCDEFGHI", 3);
        withoutClue.Clues.Down.Clear();
        Assert.Null(CrosswordsBoardModel.From(withoutClue));
    }

    private static string Describe(CrosswordsWord word) => $"{word.QuestionNumber}:{word.Word}";

    private static ProtoPuzzleDataResponse Puzzle(string cells, int size) =>
        new()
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
                Across = { Enumerable.Range(0, size).Select(static i => $"across {i}") },
                Down = { Enumerable.Range(0, size).Select(static i => $"down {i}") },
            },
        };
}
