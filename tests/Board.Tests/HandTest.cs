/*
 * Checks how tiles are moved by hand: dragged, tapped, pressed twice, called off, or held while
 * the window or the game changes. Stage plays the finger, with Put, Move and Lift for a drag in
 * steps, and its moves are relative to where the finger is. Results are read from the rack's
 * letters in order, from the squares occupied in GameboardState, or from pixels through PlaceOf.
 * Settle lets tiles arrive and UntilIdle lets words be shown; where a test leaves them out or runs
 * a short time instead, it acts in the middle of a movement on purpose.
 */
using System.Numerics;
using Lexaloo.Board;
using Lexaloo.Simulation.Board;
using Lightbox;

namespace Lexaloo.Tests.Board;

public sealed class HandTest : IDisposable
{
    private readonly PlayedBoard _board = new("FRIENDS" + "RAINOUT");

    private TestStage Stage => _board.Stage;

    public void Dispose() => _board.Dispose();

    [Fact]
    public void A_tile_dragged_along_the_rack_finds_its_place_between_the_others()
    {
        Stage.Drag("Tile F", "Tile E");
        _board.Settle();
        Assert.Equal("RIEFNDS", _board.Rack);
    }

    [Fact]
    public void A_tile_dropped_beside_the_board_goes_back_to_its_place()
    {
        Stage.Drag("Tile R", new(0, -90));
        _board.Settle();
        Assert.Equal("FRIENDS", _board.Rack);
    }

    [Fact]
    public void A_tile_that_crosses_the_rack_on_its_way_to_the_board_leaves_the_others_where_they_lie()
    {
        var (own, other) = (PlaceOf(Stage.Find("Tile R")), PlaceOf(Stage.Find("Tile E")));
        Stage.Put("Tile R", finger: 0);
        // The way from R's slot to E's, so the finger now rests over E, which must make room to
        // the left.
        Stage.Move(other - own, finger: 0);
        _board.Settle();
        Assert.True(PlaceOf(Stage.Find("Tile E")).X < other.X);
        // The finger is at E's old place by now, so the rest of the way is counted from there and
        // not from R's slot.
        Stage.Move(PlaceOf(Stage.Find("Melded")) - other, finger: 0);
        Stage.Lift(finger: 0);
        _board.Settle();
        Assert.Equal("FIENDS", _board.Rack);
        AssertNear(other, Stage.Find("Tile E"));
    }

    [Fact]
    public void A_tap_brings_a_tile_back_from_the_board()
    {
        _board.Lay("I", 4, 5);
        Assert.Equal("FRENDS", _board.Rack);
        _board.Settle();
        _board.Tap("Tile I");
        Assert.Equal("FRIENDS", _board.Rack);
    }

    [Fact]
    public void A_tile_lies_where_it_lay_when_its_drag_is_called_off()
    {
        _board.Lay("I", 4, 5);
        Stage.Put("Tile I", finger: 0);
        Stage.Move(new(60, 0), finger: 0);
        Assert.True(Touches.CancelDrags());
        _board.Settle();
        // Calling off a drag returns the tile to the square it was taken from, not to the rack.
        Assert.True(_board.Screen.GameboardState!.IsBoardSpaceOccupied(new(4, 5)));
    }

    [Fact]
    public void A_tap_on_a_tile_and_one_on_a_square_lay_it_there()
    {
        _board.Tap("Tile E", "Melded");
        Assert.Equal("FRINDS", _board.Rack);
        Assert.True(_board.Screen.GameboardState!.IsBoardSpaceOccupied(new(7, 7)));
    }

    /// <summary>
    /// The pauses reach from a quick double press to two slow taps, and the outcome must be the
    /// same for all of them.
    /// </summary>
    [Theory]
    [InlineData(0.08f)]
    [InlineData(0.25f)]
    [InlineData(0.45f)]
    [InlineData(0.6f)]
    public void Who_presses_twice_lays_takes_back_and_chooses_a_tile_as_others_do(float pause)
    {
        TapTwice("Tile E");
        TapTwice("Melded");
        // If both presses counted, the second would take the tile back from the star. Nor may the
        // pair be understood as a wish to zoom.
        Assert.Equal("FRINDS", _board.Rack);
        Assert.True(_board.Screen.GameboardState!.IsBoardSpaceOccupied(new(7, 7)));
        Assert.False(_board.Screen.Board!.IsZoomedIn);
        TapTwice("Tile E");
        Assert.Equal("FRIENDS", _board.Rack);

        _board.Tap("Swap");
        // In the swap a second press would undo the choice, so E must stay away from the rack
        // after both.
        TapTwice("Tile E");
        Assert.Equal("FRINDS", _board.Rack);

        void TapTwice(string name)
        {
            Stage.DoubleTap(name, () => Stage.Run(pause));
            _board.Settle();
        }
    }

    [Fact]
    public void A_tap_that_slips_is_one_on_the_tile_all_the_same()
    {
        // A drag of only eight pixels each way is taken for a tap: it chooses E here, and further
        // down brings it back from the board.
        Stage.Drag("Tile E", new(8, 8));
        _board.Settle();
        _board.Tap("Melded");
        Assert.Equal("FRINDS", _board.Rack);
        // Else it would be a trembling hand's second press.
        Stage.Run(0.5f);
        Stage.Drag("Tile E", new(8, 8));
        _board.Settle();
        Assert.Equal("FRIENDS", _board.Rack);
    }

    [Fact]
    public void Who_comes_back_to_a_game_finds_his_tiles_as_he_left_them()
    {
        Stage.Drag("Tile S", "Tile F");
        _board.Lay("I", 6, 7);
        _board.Lay("N", 7, 7);
        _board.Open();
        _board.UntilIdle();
        _board.Settle();
        Assert.Equal("SFRED", _board.Rack);
        Assert.Equal("IN", string.Concat(_board.Screen.GameboardState!.GetValidWords()));

        // The opponent's word lies there by now.
        _board.Stage.Tap("Play");
        _board.UntilIdle();
        var rack = _board.Rack;
        // The rack was noted before this letter was laid. After two more moves the laid tile no
        // longer fits the position, so it has to be back in its old place.
        _board.Lay(rack[..1], 0, 0);
        _board.PlayAhead(2);
        _board.Open();
        _board.UntilIdle();
        Assert.Equal(rack, _board.Rack);
    }

    [Fact]
    public void A_tile_can_be_taken_in_the_frame_in_which_another_is_laid()
    {
        Stage.Put("Tile F", finger: 0);
        Stage.Move(new(0, 200), finger: 0);
        Stage.Hop("Tile I", finger: 0);
        Stage.Move(new(0, 200), finger: 0);
        Stage.Lift(finger: 0);
        _board.Settle();
        Assert.Equal("RENDS", _board.Rack);
    }

    [Fact]
    public void A_tile_in_the_hand_stays_under_the_pointer_when_the_window_changes()
    {
        var tile = Stage.Find("Tile E");
        Stage.Put("Tile E", finger: 0);
        var start = PlaceOf(tile);
        Stage.Move(new(-30, 200), finger: 0);
        _board.Settle();
        AssertNear(start + new Vector2(-30, 200), tile);

        Display.SetSize(600, 700, fullScreen: false);
        _board.Settle();
        // The pointer has not moved in pixels, so the tile may not either, although the window
        // around it has another size.
        AssertNear(start + new Vector2(-30, 200), tile);
        Stage.Lift(finger: 0);
    }

    [Fact]
    public void A_tile_on_its_way_arrives_when_the_window_changes()
    {
        Stage.Drag("Tile E", "Squares");
        // The tile is still flying when the size changes. Its goal is looked up again afterwards,
        // since the squares have moved as well.
        Display.SetSize(375, 900, fullScreen: false);
        _board.Settle();
        AssertNear(PlaceOf(Stage.Find("Squares")), Stage.Find("Tile E"));
    }

    [Fact]
    public void After_a_word_played_while_its_last_tile_still_falls_the_new_ones_lie_in_their_slots()
    {
        _board.Lay("F", 6, 7);
        _board.Lay("I", 7, 7);
        // The offset leads to (8,7), next to F and I. There is no settling before Play, so N is
        // still falling when the word is played.
        Stage.Drag("RackTiles/Tile N", "Squares", _board.Screen.Board!.GetLocalPositionForCoord(new(8, 7)));
        Stage.Tap("Play");
        _board.Settle();
        var rack = _board.Screen.TileRackViewModel!;
        // A tile that kept part of its old movement would lie between two slots, so its x must
        // equal that of one of the seven.
        Assert.All(rack.RackTiles!.Object.Children, (tile, i) =>
            Assert.Contains(Enumerable.Range(0, 7), slot => rack.GetSlotPosition(slot).X == tile.Place.LocalPosition.X)
        );
    }

    [Fact]
    public void Under_a_finger_the_square_shows_on_which_the_tile_falls_and_the_board_comes_nearer()
    {
        Stage.UsesTouch = true;
        var tile = Stage.Find("Tile E");
        Stage.Put("Tile E", finger: 0);
        Stage.Move(new(-30, 250), finger: 0);
        _board.Settle();
        var target = Stage.Find("Target").Box!;
        // The target's centre is turned into the tile's own coordinates and must lie outside its
        // box, or the tile would hide the square it falls on.
        var inTile = tile.Box!.ToLocal(target.Position);
        Assert.False(tile.Box!.Area.Contains(new(inTile.X, inTile.Y)));

        // Read before the finger lifts, so that the square promised can be compared with the one
        // filled.
        var square = _board.Screen.Board!.GetCoordForWorldPosition(target.Position);
        Stage.Lift(finger: 0);
        _board.Settle();
        Assert.True(_board.Screen.GameboardState!.IsBoardSpaceOccupied(square));
        Assert.True(_board.Screen.Board!.IsZoomedIn);
    }

    [Fact]
    public void Who_is_quick_to_choose_tiles_swaps_them_with_one_tap()
    {
        Stage.Tap("Swap");
        Stage.Run(0.5f);
        // The place is noted before any tile is chosen and tapped by its pixels later. A button
        // that moved while letters were chosen would be missed.
        var button = PlaceOf(Stage.Find("SwapChosen"));
        foreach (var letter in "FRIEN")
        {
            Stage.Tap($"Tile {letter}");
            Stage.Run(0.3f);
        }
        Stage.Tap(button);
        _board.Settle();
        Assert.True(_board.Game.Moves[0]!.IsSwap);
    }

    [Fact]
    public void Tiles_laid_out_too_early_give_way_to_the_opponents_word()
    {
        _board.PlayBestMove();
        _board.UntilIdle();
        var rack = _board.Rack;
        // The slice takes one letter at a time, so the whole rack goes to row 11, from column 0
        // on.
        for (var x = 0; x < rack.Length; x++)
            _board.Lay(rack[x..(x + 1)], x, 11);
        Assert.Equal("", _board.Rack);
        _board.Answer();
        _board.UntilIdle();
        // Only the letters have to be the same, so both sides are sorted before they are compared.
        Assert.Equal(rack.Order(), _board.Rack.Order());
    }

    [Fact]
    public void No_part_of_a_word_stays_when_the_opponent_moves_while_it_is_laid()
    {
        _board.PlayBestMove();
        _board.UntilIdle();
        var rack = _board.Rack;
        _board.Lay(rack[..1], 0, 11);
        _board.Lay(rack[1..2], 1, 11);
        // When the answer comes, two tiles lie on the board and a third is in the hand. All three
        // must be given up, including the one that is let go only afterwards.
        Stage.Put($"Tile {rack[2]}", finger: 0);
        Stage.Move(new(0, 150), finger: 0);
        _board.Answer();
        _board.Until(() => _board.Screen.GameboardState!.NumTilesOnBoard == 0);
        Stage.Lift(finger: 0);
        // Who hasn't seen it yet would go on with the next one.
        Assert.False(Stage.CanTap($"Tile {rack[3]}"));
        _board.UntilIdle();
        Assert.Equal(rack.Order(), _board.Rack.Order());
        Stage.Run(1);
        // The lock on the rack is a short one: a second after the word was shown the same tile can
        // be taken.
        Assert.True(Stage.CanTap($"Tile {rack[3]}"));
    }

    [Fact]
    public void Two_taps_lay_a_letter_while_the_opponents_word_is_shown()
    {
        _board.PlayAhead(6);
        // Makes the last of the six moves count as unseen, so that opening the game shows it.
        _board.Game.LastSeenMoveIndex--;
        _board.Open();
        Stage.RunUntil(() => Stage.CanTap("RackTiles/Tile F"));
        Stage.Tap("RackTiles/Tile F");
        Stage.Run(0.2f);
        // It lies there as soon as it has come.
        TapSquare(_board.Simulation.LastMoveHistory!.PieceMoves[0].Coord);
        Assert.Equal("FJCCDEA", _board.Rack);
        TapSquare(new(0, 11));
        Assert.Equal((GameboardUIState.AnimatingOpponentMove, "JCCDEA"), (_board.Screen.CurrentState, _board.Rack));
        _board.UntilIdle();
        Assert.True(_board.Screen.GameboardState!.IsBoardSpaceOccupied(new(0, 11)));
    }

    [Fact]
    public void A_letter_chosen_before_the_word_was_played_isnt_laid_and_neither_is_the_one_in_its_place()
    {
        foreach (var (i, letter) in "FIND".Index())
            _board.Lay($"{letter}", 6 + i, 7);
        // E is chosen before the word is played. That choice must not pass to whichever tile takes
        // its slot, so the tap on the board lays nothing.
        _board.Tap("Tile E");
        Stage.Tap("Play");
        Stage.Run(0.5f);
        var rack = _board.Rack;
        TapSquare(new(0, 11));
        Assert.Equal((GameboardUIState.AnimatingMove, rack), (_board.Screen.CurrentState, _board.Rack));

        // A tile chosen after the word was played is laid, even while the animation still runs.
        Stage.Tap($"RackTiles/Tile {rack[^1]}");
        Stage.Run(0.1f);
        TapSquare(new(0, 11));
        Assert.Equal((GameboardUIState.AnimatingMove, rack[..^1]), (_board.Screen.CurrentState, _board.Rack));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tap_that_was_meant_for_the_board_as_it_was_before_the_opponents_word_lays_nothing(bool isNear)
    {
        _board.PlayBestMove();
        _board.UntilIdle();
        var rack = _board.Rack;
        // Two ways in which the board changes under the finger: it zooms out again, or a laid tile
        // goes back to the rack.
        if (isNear)
            _board.Screen.Board!.ZoomIn(new(0, 11));
        else
            _board.Lay(rack[..1], 1, 11);
        _board.Tap($"RackTiles/Tile {rack[^1]}");
        _board.Answer();
        Stage.RunUntil(() => _board.Screen.CurrentState == GameboardUIState.AnimatingOpponentMove);
        Stage.Frame(2);
        TapSquare(new(0, 11));
        Assert.Equal(0, _board.Screen.GameboardState!.NumTilesOnBoard);
        // Just two frames after the change a tap is taken as meant for the old view. After 0.7
        // seconds the same tap counts, with the tile still chosen.
        Stage.Run(0.7f);
        TapSquare(new(0, 11));
        Assert.Equal(
            (GameboardUIState.AnimatingOpponentMove, 1),
            (_board.Screen.CurrentState, _board.Screen.GameboardState!.NumTilesOnBoard)
        );
    }

    private void TapSquare(Coord square)
    {
        var board = _board.Screen.Board!;
        // Projected through the camera at the moment of the tap, so it hits the square however
        // near the board is.
        var place = board.Object.Above<Canvas>()!.Root.Camera!.ToScreen(board.GetWorldPositionForCoord(square));
        Stage.Tap(new Vector2(place.X, place.Y));
    }

    private static void AssertNear(Vector2 place, SceneObject item) =>
        Assert.InRange(Vector2.Distance(place, PlaceOf(item)), 0, 1);

    /// <summary>In pixels.</summary>
    private static Vector2 PlaceOf(SceneObject item)
    {
        var place = item.Above<Canvas>()!.Root.Camera!.ToScreen(item.Place.Position);
        return new(place.X, place.Y);
    }
}
