using Lexaloo.Simulation.Board;
using Lightbox;
using static Lexaloo.Simulation.Board.BoardBonusTileType;

namespace Lexaloo.Tests.Board;

public sealed class BoardSizeTest
{
    [Theory]
    [InlineData(11)]
    [InlineData(13)]
    public void Smaller_boards_fill_the_same_room_and_blocked_squares_stay_free(int size)
    {
        var squares = Enumerable.Range(0, size).Select(_ => new BoardBonusTileType[size]).ToArray();
        squares[size / 2][size / 2] = BoardBonusMiddleClassic;
        squares[0][0] = BoardBonusTileBlocker;
        using var board = new PlayedBoard("FRIENDS" + "RAINOUT", squares: squares);
        var view = board.Screen.Board!;
        Assert.Equal(view.ScrollRect!.Box!.Area.Width, view.BoardContainer.Area.Width * view.GetZoomOutScale(), 0.5);

        board.Lay("F", 0, 0);
        board.Settle();
        Assert.Equal(("FRIENDS", true), (board.Rack, board.Stage.HasText("Nothing can lie on a blocked square.")));
        board.GoBack();
        board.Lay("F", 0, 0);
        Assert.False(board.Stage.HasText("Nothing can lie on a blocked square."));

        board.Lay("F", size - 1, size - 1);
        Assert.True(board.Screen.GameboardState!.IsBoardSpaceOccupied(new(size - 1, size - 1)));
    }

    [Fact]
    public void Points_of_a_word_in_the_lowest_row_hide_none_of_its_letters()
    {
        var squares = Enumerable.Range(0, 11).Select(static _ => new BoardBonusTileType[11]).ToArray();
        squares[5][10] = BoardBonusMiddleClassic;
        using var board = new PlayedBoard("FRIENDS" + "RAINOUT", squares: squares);
        board.PlayMove(static moves =>
            moves.First(static move => move.Down && move.TileMoves.Any(tile => tile.Y == 10))
        );
        board.UntilIdle();
        for (var (i, rack) = (0, board.Rack); i < 3; i++)
            board.Lay(rack[i..(i + 1)], 7 + i, 10);
        board.Settle();
        var view = board.Screen.Board!;
        var points = board.Stage.Find("StagedScore").Box!;
        foreach (var end in new[] { points.Area.X, points.Area.Right })
            Assert.True(view.IsCoordEmpty(view.GetCoordForWorldPosition(points.ToWorld(new(end * 0.8f, 0, 0)))));
    }

    [Fact]
    public void A_window_that_becomes_wide_shows_all_squares_and_has_the_tools_beside_the_rack()
    {
        using var board = new PlayedBoard(
            "FRIENDS" + "RAINOUT",
            device: Device.Window1280 with
            {
                Width = 450,
                Height = 860,
            }
        );
        board.Lay("F", 7, 7);
        board.Screen.Board!.ZoomIn(new(7, 7));
        board.Settle();
        Assert.True(board.Screen.Board.IsZoomedIn);
        Assert.True(HeightOf("Rack") > HeightOf("Main") * 1.5f);

        Display.SetSize(1280, 800, fullScreen: false);
        board.Settle();
        Assert.False(board.Screen.Board.IsZoomedIn);
        Assert.Equal(HeightOf("Rack"), HeightOf("Main"), 2f);
        board.Lay("R", 7, 8);
        Assert.Equal("IENDS", board.Rack);

        float HeightOf(string name) => board.Stage.Find(name).Place.Position.Y;
    }
}
