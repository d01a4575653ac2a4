/*
 * Checks that a player who takes back the blank of a better clue and lays it again sees its letter
 * marked, but only on the square the clue chose. The test gets blank and square from the staged
 * move, and MarkedAt then lays the blank by hand and collects the letters that fit.
 */
using Lexaloo.Board;

namespace Lexaloo.Tests.Board;

public sealed class BlankClueTest : IDisposable
{
    // The bag holds one K, so the second is a blank, and no word does without it.
    private readonly PlayedBoard _board = new("KKSTRNG" + "RAINOUT");

    public BlankClueTest() => _board.GetHelpers();

    public void Dispose() => _board.Dispose();

    [Fact]
    public void Who_lays_the_blank_of_a_better_clue_again_sees_which_letter_it_was()
    {
        _board.Use("WordClue", TileColorStatus.WordClue);
        _board.Tap("WordClue");
        _board.Use("Cta", TileColorStatus.WordClueSupercharge);
        var blank = _board.Screen.GameboardState!.GetStagedMove().Single();
        // Read before MarkedAt takes the staged tile back.
        var letter = _board.Simulation.LocLanguage.GetLetterByIndex(blank.Tile.LetterIndex)!.Text;
        Assert.True(blank.Tile.IsBlankTile);

        Assert.Equal([letter], MarkedAt(blank.X, blank.Y));
        // One square further down nothing is marked, so the mark belongs to the square and not to
        // the tile.
        Assert.Empty(MarkedAt(blank.X, blank.Y + 1));
    }

    private string[] MarkedAt(int x, int y)
    {
        if (_board.Screen.IsMoveStaged)
            _board.Tap("TakeBack");
        _board.Lay("blank", x, y);
        _board.Settle();
        string[] marked =
        [
            .. from letter in _board.Stage.Find("Letters").Below<BlankLetterViewModel>()
            where letter.Fits
            select letter.Letter,
        ];
        _board.GoBack();
        return marked;
    }
}
