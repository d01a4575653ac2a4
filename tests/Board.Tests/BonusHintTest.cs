/*
 * Checks the hints that lead a new player through the first words: where they stand, what they
 * must not cover and when they come and go. A test sets up a PlayedBoard, lays or plays tiles,
 * asks NuxUIManager for a hint and lets the board settle before it measures, since places read
 * during an animation would be passing ones. Hints and tiles are then compared as areas on the
 * screen through AreaOf, while PointsAtColouredSquare turns the mark's place back into a square of
 * the board. The later tests follow the order of the hints: the first asks for a word, the next
 * shows a hand that drags a tile to the star.
 */
using System.Numerics;
using Lexaloo.Board;
using Lexaloo.Common.Scenes;
using Lexaloo.Simulation.Board;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Board;

public sealed class BonusHintTest
{
    /// <summary>So many pixels wide is one on a phone's board.</summary>
    private const float Letter = 22;

    /// <summary>
    /// The word lies on the star in all six cases. From row 7 downwards it fills (7,7) to (7,9),
    /// from row 5 downwards (7,5) to (7,7), and across it fills (7,7) to (9,7). So the hint has to
    /// find room below, above and beside the word, on both sizes of screen.
    /// </summary>
    [Theory]
    [InlineData(false, 7, false)]
    [InlineData(false, 7, true)]
    [InlineData(false, 5, true)]
    [InlineData(true, 7, false)]
    [InlineData(true, 7, true)]
    [InlineData(true, 5, true)]
    public void The_hint_about_coloured_squares_leaves_the_laid_word_in_sight(bool isTablet, int row, bool goesDown)
    {
        using var board = new PlayedBoard("FRIENDS" + "RAINOUT", device: isTablet ? Device.Tablet768 : Device.Phone375);
        foreach (var (letter, place) in new[] { ("F", 0), ("I", 1), ("N", 2) })
            board.Lay(letter, goesDown ? 7 : 7 + place, goesDown ? row + place : row);
        Assert.True(NuxUIManager.Show(NuxUIManager.BonusTiles));
        board.Settle();
        var hint = AreaOf(board.Stage.Find("BonusSquare/Tooltip"));
        // Laid tiles keep their names, so this covers the three on the board as well as the four
        // still on the rack.
        string[] free = ["Tile F", "Tile I", "Tile N", "Tile R", "Tile E", "Tile D", "Tile S"];
        Assert.All(free, tile => Assert.False(hint.Overlaps(AreaOf(board.Stage.Find(tile)))));
        // A hint that avoids the tiles but marks the wrong place would pass the check above, so
        // the square's centre must also lie within the mark.
        Assert.True(AreaOf(board.Stage.Find("Marked")).Contains(AreaOf(board.Stage.Find("BonusSquare")).Center));
    }

    [Fact]
    public void The_hint_about_coloured_squares_leaves_in_sight_what_a_single_letter_makes_longer()
    {
        using var board = new PlayedBoard("FRIENDS" + "RAINOUT");
        board.PlayDown("FIND");
        board.UntilIdle();
        board.PassOpponent();
        board.UntilIdle();
        var squares = board.Screen.Board!;
        var column = Enumerable.Range(0, squares.SimulationHeight).Select(static y => new Coord(7, y)).ToList();
        // The index in the column is also the y of the square, so the last occupied index plus one
        // is the square just below the word. If FIND ended at y = 7, S would go to y = 8.
        board.Lay("S", 7, column.FindLastIndex(square => !squares.IsCoordEmpty(square)) + 1);
        Assert.True(NuxUIManager.Show(NuxUIManager.BonusTiles));
        board.Settle();
        var hint = AreaOf(board.Stage.Find("BonusSquare/Tooltip"));
        var word = column.FindAll(square => !squares.IsCoordEmpty(square));
        // The laid S counts as occupied too. Without this count an empty list would let the next
        // assertion pass without comparing anything.
        Assert.Equal("FINDS".Length, word.Count);
        Assert.DoesNotContain(word, square => hint.Overlaps(AreaAt(square)));

        Area AreaAt(Coord square)
        {
            // The camera counts y from the other edge of the screen than Area does, hence the
            // subtraction from the height. On a screen 812 high, a centre at (100, 300) gives the
            // corner (89, 501): 812 - 300 - 11 = 501.
            var camera = squares.Object.Above<Canvas>()!.Root.Camera!;
            var place = camera.ToScreen(squares.GetWorldPositionForCoord(square));
            return new(place.X - Letter / 2, Display.Height - place.Y - Letter / 2, Letter, Letter);
        }
    }

    [Fact]
    public void The_hint_about_coloured_squares_points_at_one_while_the_board_goes_back_to_its_size()
    {
        using var board = new PlayedBoard("FRIENDS" + "RAINOUT");
        board.Stage.UsesTouch = true;
        board.Lay("F", 7, 7);
        board.Lay("I", 8, 7);
        var squares = board.Screen.Board!;
        Assert.True(squares.IsZoomedIn);
        squares.ZoomOut(force: false);
        // A tenth of a second leaves the board between its two sizes, so the hint is asked for
        // while the squares still move. Its place is checked only after settling, when a position
        // taken too early would be off.
        board.Stage.Run(0.1f);
        Assert.True(NuxUIManager.Show(NuxUIManager.BonusTiles));
        board.Settle();
        PointsAtColouredSquare(board);
    }

    [Fact]
    public void The_hint_about_coloured_squares_stays_at_its_own_in_a_window_that_gets_another_size()
    {
        // As narrow as a phone but still a window, so that it can be resized to 1280 by 800 below.
        var window = Device.Window1280 with { Width = 375, Height = 812 };
        using var board = new PlayedBoard("FRIENDS" + "RAINOUT", device: window);
        board.Lay("F", 7, 7);
        board.Lay("I", 8, 7);
        Assert.True(NuxUIManager.Show(NuxUIManager.BonusTiles));
        board.Settle();
        var square = PointsAtColouredSquare(board);
        Display.SetSize(1280, 800, fullScreen: false);
        board.Settle(seconds: 2);
        // Comparing squares and not pixels is what makes this hold: the square moves on the
        // screen, but the hint must neither stay behind nor choose another one.
        Assert.Equal(square, PointsAtColouredSquare(board));
    }

    [Fact]
    public void The_first_tile_that_a_new_player_takes_follows_the_finger_and_ends_the_hint()
    {
        using var board = new PlayedBoard("FRIENDS" + "RAINOUT");
        Assert.True(NuxUIManager.Show(NuxUIManager.SpellAWord));
        board.Settle();
        Assert.True(board.Stage.HasText("Spell your first word"));
        board.Lay("F", 7, 7);
        board.Settle();
        // Ending the hint must not swallow the drag that ended it, so the tile has to have arrived
        // on the star.
        Assert.True(board.Screen.Board!.GetTile(new(7, 7)) is not null && !board.Screen.Board.IsCoordEmpty(new(7, 7)));
        Assert.False(board.Stage.Has("Tooltip"));
    }

    [Fact]
    public void Who_waits_for_the_others_word_sees_it_fly_in_before_the_first_hint()
    {
        using var board = new PlayedBoard();
        board.PlayAhead(1);
        board.Open();
        board.UntilIdle();
        // The hint is accepted while the opponent is still to move. Its text may come only once
        // his word has landed, which the idle state at that moment shows.
        Assert.True(NuxUIManager.Show(NuxUIManager.SpellAWord));
        board.Answer();
        board.Until(() => board.Stage.HasText("Spell your first word"));
        Assert.Equal(GameboardUIState.Idle, board.Screen.CurrentState);
    }

    [Fact]
    public void The_hand_drags_a_tile_and_whoever_does_the_same_needs_it_no_more()
    {
        using var board = new PlayedBoard("FRIENDS" + "RAINOUT");
        NuxUIManager.Show(NuxUIManager.SpellAWord);
        board.Settle();
        // Closing the first hint without laying a tile is what brings the second one with the
        // hand.
        board.Stage.Find("Tooltip").Get<TooltipViewModel>()!.StartHideAnimation();
        board.Settle(seconds: 2);
        Assert.True(board.Stage.HasText("Onto the star"));
        Assert.Equal("R", board.Stage.Text("HelpingHand/Letter"));
        // The hand shows R but the player lays F: the deed counts, not the letter.
        board.Lay("F", 7, 7);
        board.Settle();
        Assert.False(board.Stage.Has("Tooltip") || board.Stage.Has("HelpingHand"));
    }

    [Fact]
    public void Nobody_is_led_to_a_star_that_a_word_covers()
    {
        using var board = new PlayedBoard();
        // Two moves made before the board opens leave the star covered, so after the first hint
        // there is no place for the hand to lead to.
        board.PlayAhead(2);
        board.Open();
        board.UntilIdle();
        Assert.True(NuxUIManager.Show(NuxUIManager.SpellAWord));
        board.Settle(2);
        Assert.True(board.Stage.HasText("Spell your first word"));
        board.Stage.Find("Tooltip").Get<TooltipViewModel>()!.StartHideAnimation();
        board.Settle(seconds: 2);
        Assert.False(board.Stage.HasText("Onto the star") || board.Stage.Has("HelpingHand"));
    }

    private static Coord PointsAtColouredSquare(PlayedBoard board)
    {
        var squares = board.Screen.Board!;
        var place = board.Stage.Find("BonusSquare").Place.Position;
        var square = squares.GetCoordForWorldPosition(place);
        Assert.NotEqual(BoardBonusTileType.BoardBonusNone, board.Simulation.GetBonusTileTypeAtCoord(square));
        // Any place within a square may be turned into its coordinate, so the way back to the
        // square's own position shows that the mark sits on it, within half a unit.
        Assert.Equal(0, Vector3.Distance(squares.GetWorldPositionForCoord(square), place), 0.5f);
        return square;
    }

    private static Area AreaOf(SceneObject item) =>
        RectTransformUtils.GetScreenPositionFromRect(item.Box!, item.Above<Canvas>()?.Root.Camera);
}
