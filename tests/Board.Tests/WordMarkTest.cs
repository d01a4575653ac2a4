/*
 * Checks the marks beside words on the board: WordMark, which says whether a staged word counts,
 * and the points of the staged word and the last one. The tests lay letters from the rack FRIENDS
 * at a column and a row, or play whole words, and then ask what is visible and where. Those about
 * places convert between a mark's own space, the world and the squares, to prove that no letter is
 * hidden. Settle runs before such measurements, so that nothing is measured on the move.
 */
using System.Numerics;
using Lexaloo.Simulation.Board;
using Lightbox;

namespace Lexaloo.Tests.Board;

public sealed class WordMarkTest : IDisposable
{
    private readonly PlayedBoard _board = new("FRIENDS" + "RAINOUT");

    public void Dispose() => _board.Dispose();

    [Fact]
    public void A_staged_word_says_whether_it_counts_and_names_itself_until_the_next_touch()
    {
        var stage = _board.Stage;
        _board.Lay("F", 7, 7);
        // One tile alone gets no mark; the second makes FR, which gets a "No".
        Assert.False(stage.Has("WordMark"));
        _board.Lay("R", 7, 8);
        Assert.True(stage.Has("WordMark/No"));
        _board.Tap("WordMark");
        Assert.Equal(("This word doesn’t count", "FR"), (stage.Text("WordsHeader"), stage.Text("Words")));
        // While the words are named their mark is away. The next touch closes the list and brings
        // the mark back.
        Assert.False(stage.Has("WordMark"));

        _board.Tap("Tile S");
        Assert.False(stage.Has("WordsFormed"));
        Assert.True(stage.Has("WordMark"));

        _board.Tap("TakeBack");
        Assert.False(stage.Has("WordMark"));
    }

    [Fact]
    public void It_lets_a_tap_through_to_the_square_for_which_a_letter_is_chosen()
    {
        _board.Lay("F", 7, 7);
        _board.Lay("R", 8, 7);
        _board.Settle();
        var mark = _board.Stage.Find("WordMark");
        // The mark's place on the screen is taken before a tile is picked, so the later tap goes
        // to that bare point and not to an object by name.
        var place = mark.Above<Canvas>()!.Root.Camera!.ToScreen(mark.Place.Position);
        _board.Tap("Tile I");
        _board.Stage.Tap(new Vector2(place.X, place.Y));
        _board.Settle();
        Assert.False(_board.Stage.Has("WordsFormed"));
        Assert.Equal("ENDS", _board.Rack);
    }

    [Fact]
    public void A_word_that_no_list_has_any_more_is_judged_only_with_new_letters()
    {
        var stage = _board.Stage;
        _board.PlayOldWord("NDS", 6, 7);
        _board.Lay("F", 9, 7);
        Assert.True(stage.Has("WordMark/No"));
        _board.Tap("TakeBack");

        _board.Lay("R", 7, 5);
        _board.Lay("I", 7, 6);
        Assert.True(stage.Has("WordMark/Yes"));
        _board.Tap("Play");
        _board.UntilIdle();
        Assert.Equal(["RID"], _board.Game.Moves[^1]!.Words!);
        _board.Answer();
        _board.UntilIdle();
        Assert.False(_board.Simulation.IsOutOfSync);
    }

    [Fact]
    public void A_word_that_counts_never_looks_wrong_as_it_is_played()
    {
        var stage = _board.Stage;
        _board.Lay("I", 7, 7);
        _board.Lay("N", 8, 7);
        _board.Settle();
        Assert.True(stage.Has("WordMark/Yes"));
        stage.Tap("Play");
        // Looks at each frame until the mark is gone, so even a single frame with the wrong mark
        // fails the test.
        while (stage.Has("WordMark"))
        {
            Assert.False(stage.Has("WordMark/No"));
            stage.Frame();
        }
    }

    [Fact]
    public void Points_of_a_word_in_the_way_make_room_for_those_of_the_next()
    {
        var stage = _board.Stage;
        _board.PlayBestMove();
        _board.UntilIdle();
        _board.Answer();
        _board.UntilIdle();
        Assert.True(stage.Has("LastScore"));
        var last = _board.Screen.GameboardState!.GetCoordsOfMove(_board.Simulation.LastTurnMoveHistory!.PieceMoves)[^1];
        // Finds the empty square with the fewest steps, across plus down, from the last word's
        // final letter, so that the new points want the same room as the old.
        var free = (
            from x in Enumerable.Range(0, 15)
            from y in Enumerable.Range(0, 15)
            let square = new Coord(x, y)
            where _board.Screen.Board!.IsCoordEmpty(square)
            orderby Math.Abs(x - last.X) + Math.Abs(y - last.Y)
            select square
        ).First();
        _board.Lay(_board.Rack[..1], free.X, free.Y);
        _board.Settle();
        Assert.Equal((true, false), (stage.Has("StagedScore"), stage.Has("LastScore")));
    }

    [Fact]
    public void Points_of_the_last_word_are_pale_while_the_next_one_is_laid()
    {
        var stage = _board.Stage;
        _board.PlayBestMove();
        _board.UntilIdle();
        _board.Answer();
        _board.UntilIdle();
        _board.Settle();
        Assert.Equal(1, Alpha("LastScore"));
        // The corner is far enough from the last word for its points to stay, though paler.
        _board.Lay(_board.Rack[..1], 0, 0);
        _board.Settle();
        Assert.True(stage.Has("LastScore"));
        Assert.InRange(Alpha("LastScore"), 0.3f, 0.7f);
        stage.Tap("TakeBack");
        _board.Settle();
        Assert.Equal(1, Alpha("LastScore"));

        float Alpha(string points) => stage.Find(points).Get<Group>()!.Alpha;
    }

    [Fact]
    public void Points_of_the_last_word_hide_no_letter_that_is_laid()
    {
        var stage = _board.Stage;
        _board.PlayBestMove();
        _board.UntilIdle();
        _board.Answer();
        _board.UntilIdle();
        var last = _board.Screen.GameboardState!.GetCoordsOfMove(_board.Simulation.LastTurnMoveHistory!.PieceMoves)[^1];
        var right = last + Coord.Right;
        // The tile goes one column right and one row below the last letter, say (9, 8) for a
        // letter at (8, 7). If that square were taken, the test could not lay it.
        Assert.True(_board.Screen.Board!.IsCoordEmpty(right + Coord.Down));
        _board.Lay(_board.Rack[..1], right.X, right.Y + 1);
        _board.Settle();
        Assert.False(stage.Has("LastScore"));
        stage.Tap("TakeBack");
        _board.Settle();
        Assert.True(stage.Has("LastScore"));
    }

    [Fact]
    public void Points_hide_no_letter_at_the_edge_of_the_board_either()
    {
        // FRIENDS fills columns 7 to 13, so the tiles in rows 6 to 8 of column 14 stand at the
        // right edge, where the points have no room beyond them.
        _board.PlayOldWord("FRIENDS", 7, 7);
        var rack = _board.Rack;
        for (var i = 0; i < 3; i++)
            _board.Lay(rack[i..(i + 1)], 14, 6 + i);
        _board.Settle();
        var board = _board.Screen.Board!;
        var points = _board.Stage.Find("StagedScore").Box!;
        // Probes the points near both ends; the factor 0.8 draws the probes a little inwards from
        // the very edge.
        foreach (var end in new[] { points.Area.X, points.Area.Right })
            Assert.True(board.IsCoordEmpty(board.GetCoordForWorldPosition(points.ToWorld(new(end * 0.8f, 0, 0)))));
    }

    [Fact]
    public void Points_hang_where_they_hide_no_letter()
    {
        _board.PlayDown("REFINDS");
        _board.UntilIdle();
        var board = _board.Screen.Board!;
        var first = _board.Screen.GameboardState!.GetCoordsOfMove(_board.Simulation.LastTurnMoveHistory!.PieceMoves)[0];
        var points = _board.Stage.Find("LastScore").Box!;
        // Two places are offered around the square up and left of the first letter. Whichever is
        // taken, the points must end up over an empty square.
        board.HangOnSquare(points, first + Coord.Left + Coord.Up, scale: 1, new(1.3f, -0.3f), new(-0.4f, 1.4f));
        Assert.True(board.IsCoordEmpty(board.GetCoordForWorldPosition(points.Position)));
    }

    /// <summary>
    /// The four tiles go either down, from (7, 8) to (7, 11), or right, from (4, 8) to (7, 8), each
    /// time against the word in row 7.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void Points_on_the_near_board_are_seen_whole_where_the_word_ends_at_its_edge(int right, int down)
    {
        _board.PlayOldWord("FRIENDS", 4, 7);
        _board.Stage.UsesTouch = true;
        var (rack, x) = (_board.Rack, down > 0 ? 7 : 4);
        for (var i = 0; i < 4; i++)
            _board.Lay(rack[i..(i + 1)], x + right * i, 8 + down * i);
        _board.Settle();
        var board = _board.Screen.Board!;
        // Were the board not zoomed in, the check below would not be about the near board.
        Assert.True(board.IsZoomedIn);
        var (points, window) = (_board.Stage.Find("StagedScore").Box!, board.ScrollRect!.Box!);
        // Two opposite corners inside the window are enough for the whole upright box to be
        // inside.
        foreach (var corner in new[] { points.Area.Corner, points.Area.Corner + points.Area.Size })
        {
            var place = window.ToLocal(points.ToWorld(new(corner, 0)));
            Assert.True(window.Area.Contains(new(place.X, place.Y)));
        }
    }
}
