/*
 * Checks how a board reads words, answers for squares outside it and is copied. The tests share
 * one static board of 7 by 4 squares, with CAT across and COW down from the same C, so a test that
 * places a tile must do so on a copy.
 */
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Tests.Simulation.Board;

public class BoardStateTest
{
    private static readonly BoardState Board = new BoardAndRack(
        "......./..CAT../..O..../..W...S",
        "",
        Dictionaries.Language(LocaleCode.EN)
    ).Board;

    /// <summary>
    /// A free square finds the word that starts right after it, as (1, 1) does, but not the one
    /// that ends right before it, as (5, 1) shows.
    /// </summary>
    [Theory]
    [InlineData(3, 1, true, "CAT")]
    [InlineData(4, 1, true, "CAT")]
    [InlineData(1, 1, true, "CAT")] // the free square before the word
    [InlineData(5, 1, true, "")]
    [InlineData(2, 2, false, "COW")]
    [InlineData(3, 1, false, "A")]
    [InlineData(6, 3, true, "S")]
    public void Words_are_read_through_a_square(int x, int y, bool isHorizontal, string word) =>
        Assert.Equal(word, Board.GetWordFromCoords(Board.GetCoordsFormingWordAt(new Coord(x, y), isHorizontal)));

    /// <summary>
    /// Columns end at 6 and rows at 3. Reading outside gives a new empty tile on each call, while
    /// writing there throws.
    /// </summary>
    [Theory]
    [InlineData(-1, 0)]
    [InlineData(7, 0)]
    [InlineData(0, 4)]
    public void Off_the_board_lies_nothing(int x, int y)
    {
        var tile = Board.GetTile(new Coord(x, y));

        Assert.True(tile.IsEmpty);
        Assert.NotSame(tile, Board.GetTile(new Coord(x, y)));
        Assert.Throws<ArgumentOutOfRangeException>(() => Board.SetTile(new TileMove(tile, new Coord(x, y), 0)));
    }

    [Fact]
    public void A_tentative_move_on_a_copy_leaves_the_board_alone()
    {
        var copy = new BoardState(Board);
        copy.SetTile(new TileMove(new GameboardTile(9, 65, 1), new Coord(0, 0), 0));

        Assert.False(Board.IsOccupied(new Coord(0, 0)));
        // The copy has squares of its own but shares the tile objects, so changing a tile itself
        // would show on both boards.
        Assert.Same(Board.GetTile(new Coord(2, 1)), copy.GetTile(new Coord(2, 1)));
    }
}
