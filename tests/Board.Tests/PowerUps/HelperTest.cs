/*
 * Plays the four helpers, clue, radar, swap and look back, through whole turns on a board with the
 * rack FRIENDS, three uses of each helper and 100 coins. The tests tap as a player would and then
 * compare lit squares, uses, coins and moves. A new turn takes the same steps nearly everywhere:
 * play, wait until idle, let the opponent answer, open the board for helpers. Some tests step in
 * while a payment is under way or let seconds pass, because the result depends on what comes
 * first.
 */
using System.Numerics;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Search;
using Lightbox;

namespace Lexaloo.Tests.Board;

public sealed class HelperTest : IDisposable
{
    /// <summary>
    /// Shown while the tile of a better clue lies alone on the board, in place of any verdict on it
    /// as a word.
    /// </summary>
    private const string ClueBegun = "One tile is laid. Finish the word!";

    private readonly PlayedBoard _board = new("FRIENDS" + "RAINOUT");

    public HelperTest() => _board.GetHelpers();

    public void Dispose() => _board.Dispose();

    [Fact]
    public void A_player_uses_all_four_and_finds_as_many_on_his_other_device()
    {
        _board.Use("WordClue", TileColorStatus.WordClue);
        _board.PlayBestMove();
        _board.UntilIdle();
        _board.Answer();
        _board.OpenForHelpers();

        _board.Use("WordRadar", TileColorStatus.WordRadar);
        // The rack has been refilled after the first move, so the letters to swap are read from it
        // and can't be written down here.
        _board.Tap(["SwapPlus", .. _board.Rack[..3].Select(static letter => $"Tile {letter}"), "SwapChosen"]);
        _board.UntilIdle();
        // Looking back needs a better word than the one played, so this must not be the best move.
        _board.PlayMove(static moves => moves[moves.Count / 2]);
        _board.UntilIdle();
        _board.LookBack();

        _board.SwitchDevice();
        // The swap goes with its move, of which this back end never hears.
        _board.Until(() =>
            _board.Uses(PowerupType.WordClue) == 2
            && _board.Uses(PowerupType.WordRadar) == 2
            && _board.Uses(PowerupType.HindSight) == 2
        );
        _board.Until(() => !_board.Introduces<WordRadarUIManager>());
    }

    [Fact]
    public void A_clue_is_paid_once_in_a_turn_and_shows_where_which_tiles_go()
    {
        _board.Use("WordClue", TileColorStatus.WordClue);
        var squares = _board.SquaresWith(TileColorStatus.WordClue);
        Assert.NotEmpty(squares);
        // Each square of the clue has one lit tile in the rack that goes there.
        Assert.Equal(squares.Count, _board.Screen.TileRackViewModel!.Object.Below<TileViewModel>().Count(IsLit));

        _board.Tap("WordClue", "Toggle");
        Assert.Empty(_board.SquaresWith(TileColorStatus.WordClue));
        _board.OpenForHelpers();
        _board.Tap("WordClue");
        Assert.Equal(squares, _board.SquaresWith(TileColorStatus.WordClue));
        // One of three is gone. Hiding the clue, coming back and showing it again took no second
        // one.
        Assert.Equal(2, _board.Uses(PowerupType.WordClue));

        static bool IsLit(TileViewModel tile) => tile.IsPartOfClue;
    }

    [Fact]
    public void A_clue_shows_the_same_word_when_the_player_comes_back_with_another_average()
    {
        _board.SetAverage(5);
        _board.OpenForHelpers();
        _board.Use("WordClue", TileColorStatus.WordClue);
        var clue = _board.Get<WordClueManager>().WordClue!;
        _board.SetAverage(40);
        _board.OpenForHelpers();
        // The clue was used at an average of 5, and that binds its word for this turn, though 40
        // would choose another.
        Assert.True(_board.Get<WordClueManager>().WordClue!.IsWordClueMove(clue.PieceMoves));

        _board.PlayBestMove();
        _board.UntilIdle();
        _board.Answer();
        _board.OpenForHelpers();
        var better = _board.Get<WordClueManager>().WordClue!;
        _board.SetAverage(5);
        _board.OpenForHelpers();
        // In this turn no clue has been used yet, so the word still follows the average.
        Assert.False(_board.Get<WordClueManager>().WordClue!.IsWordClueMove(better.PieceMoves));
    }

    [Fact]
    public void Helpers_are_away_while_the_board_is_near_until_one_has_something_to_say()
    {
        _board.Screen.Board!.ZoomIn(new(7, 7));
        _board.Settle();
        var bar = _board.Stage.Find("Helpers").Get<Group>()!;
        // Invisible isn't enough: the bar must let touches through too, or it would catch those
        // meant for the board below.
        Assert.Equal((0, false), (bar.Alpha, bar.BlocksTouches));
        _board.Remind<WordClueUIManager>();
        Assert.Equal(1, bar.Alpha);
        _board.Tap("Cta");
        Assert.NotEmpty(_board.SquaresWith(TileColorStatus.WordClue));
    }

    /// <summary>It lies between the rack and the board, where he lost the tile.</summary>
    [Fact]
    public void Whoever_loses_a_tile_over_a_helper_and_reaches_for_it_there_spends_none()
    {
        var helper = _board.Stage.Find("WordRadar");
        // Taken before the drag, as the tap below goes to a point of the screen and hits whatever
        // lies there.
        var place = helper.Above<Canvas>()!.Root.Camera!.ToScreen(helper.Place.Position);
        _board.Stage.Drag("Tile F", "WordRadar");
        _board.Settle(seconds: 1);
        _board.Stage.Tap(new Vector2(place.X, place.Y));
        _board.Settle(seconds: 3);
        // The tap came a second after the tile was lost and is taken as a reach for the tile. Some
        // seconds later the same helper works again.
        Assert.Equal(3, _board.Uses(PowerupType.WordRadar));
        _board.Use("WordRadar", TileColorStatus.WordRadar);
        Assert.Equal(2, _board.Uses(PowerupType.WordRadar));
    }

    [Fact]
    public void Whoever_taps_on_a_helper_just_as_it_explains_itself_can_read_that_first()
    {
        _board.Explain<WordClueUIManager>();
        _board.Stage.Tap("WordClue");
        _board.Settle(seconds: 1);
        // The early tap neither uses the clue nor closes the explanation. The next one, a second
        // later, does use it.
        Assert.Empty(_board.SquaresWith(TileColorStatus.WordClue));
        Assert.True(_board.Stage.Has("Cta"));
        _board.Tap("WordClue");
        Assert.NotEmpty(_board.SquaresWith(TileColorStatus.WordClue));
    }

    [Fact]
    public void A_tap_lights_the_first_square_at_once_whatever_the_disk_and_the_back_end_do()
    {
        _board.Stage.Tap("WordRadar");
        // Nothing runs between the tap and this line, so the first square can't wait for saving or
        // for an answer.
        Assert.NotEmpty(_board.SquaresWith(TileColorStatus.WordRadar));
    }

    /// <summary>Good words often end there.</summary>
    [Fact]
    public void The_points_of_a_better_word_can_be_read_at_the_edges_too()
    {
        // Needs a board that is filled well enough for words to reach the last row and column.
        _board.PlayAhead(24);
        _board.OpenForHelpers();
        var board = _board.Screen.Board!;
        var frame = board.BoardContainer;
        var atEdge = new Bot()
            .FindPossibleMoves(_board.Simulation)
            .Where(move => LastOf(move) is var last && (last.X == 14 || last.Y == 14))
            .DistinctBy(static move => (move.PaddedRow, move.PaddedCol, move.Down))
            .Take(12)
            .ToList();
        // Both directions have to be among the twelve, or one half of the check would pass without
        // having looked at anything.
        Assert.Contains(atEdge, static move => move.Down);
        Assert.Contains(atEdge, static move => !move.Down);
        foreach (var word in atEdge)
        {
            GameEventBus.Instance.Dispatch(new HindSightActivatedEvent(word));
            _board.Settle(seconds: 1);
            var score = _board.Stage.Find("BetterWord").Below<HindSightTileViewModel>().Last().MoveScoreContainer!;
            var box = score.Object.Box!;
            // Two opposite corners are enough, for a box whose corners both lie inside the upright
            // frame lies inside as a whole.
            foreach (var corner in (Vector2[])[box.Area.Corner, box.Area.Corner + box.Area.Size])
                Assert.True(frame.Area.Contains(frame.ToLocal(box.ToWorld(new(corner, 0))).AsVector2()));
        }

        // Padded rows and columns start at 1, the squares at 0. A word of seven letters across
        // from padded column 9 ends at 9 - 1 + 6 = 14, the last column.
        static Coord LastOf(PossibleMove move) =>
            new(
                move.PaddedCol - 1 + (move.Down ? 0 : move.Word.Length - 1),
                move.PaddedRow - 1 + (move.Down ? move.Word.Length - 1 : 0)
            );
    }

    [Fact]
    public void A_better_clue_costs_coins_once_and_lays_its_tile_again_for_who_looks_again()
    {
        _board.Use("WordClue", TileColorStatus.WordClue);
        _board.Tap("WordClue");
        _board.Use("Cta", TileColorStatus.WordClueSupercharge);
        // 100 coins less 30, and one tile laid by the clue.
        Assert.Equal((70, 1), (_board.Coins, _board.Screen.GameboardState!.NumTilesOnBoard));
        Assert.True(_board.Screen.Board!.IsZoomedIn);
        // Nothing judges the one tile as a word of his.
        Assert.True(_board.Stage.HasText(ClueBegun));
        _board.Tap("TakeBack");
        // The helpers are away while the board is near, so it has to be zoomed out before they can
        // be tapped.
        _board.Screen.Board.ZoomOut(force: false);
        _board.Settle();
        _board.Tap("WordClue", "WordClue");
        Assert.NotEmpty(_board.SquaresWith(TileColorStatus.WordClueSupercharge));
        // The tile is laid anew from what was paid in this turn, so the coins stay at 70.
        Assert.Equal((70, 1), (_board.Coins, _board.Screen.GameboardState.NumTilesOnBoard));
    }

    /// <summary>A tile can make a word by chance. The player has paid for a longer one.</summary>
    [Fact]
    public void The_tile_of_a_better_clue_is_played_alone_only_by_who_lays_it_himself()
    {
        // A single tile can only make a word next to others, so there must be a move on the board
        // first.
        _board.PlayBestMove();
        _board.UntilIdle();
        _board.Answer();
        _board.OpenForHelpers();
        var moves = _board.Game.Moves.Count;
        var word = new Bot().FindPossibleMoves(_board.Simulation).First(static move => move.TileMoves.Count == 1);
        var tile = word.TileMoves[0];
        // Laid as the better clue lays it. The tile would make a valid word by itself, and still
        // Play must refuse it.
        _board.Screen.GameboardState!.LayFirstTile(tile);
        TryToPlay();
        // Leaving and coming back must not turn the tile into one that the player laid himself.
        _board.OpenForHelpers();
        TryToPlay();

        _board.Tap("TakeBack");
        _board.Lay(_board.Simulation.LocLanguage.GetLetterByIndex(tile.Tile.LetterIndex)!.Text, tile.X, tile.Y);
        _board.Tap("Play");
        _board.UntilIdle();
        // The same tile on the same square counts as a move once it comes from the player's own
        // hand.
        Assert.Equal(moves + 1, _board.Game.Moves.Count);

        // Taps on Play, closes what comes up, and checks that no move was added and the tile still
        // lies there.
        void TryToPlay()
        {
            _board.Settle();
            Assert.True(_board.Stage.HasText(ClueBegun), _board.Stage.Describe());
            _board.Tap("Play");
            _board.GoBack();
            _board.UntilIdle();
            Assert.Equal((moves, 1), (_board.Game.Moves.Count, _board.Screen.GameboardState!.NumTilesOnBoard));
        }
    }

    [Fact]
    public void A_turn_waits_for_the_better_clue_that_is_being_paid()
    {
        _board.Use("WordClue", TileColorStatus.WordClue);
        _board.LayIn();
        // Goes the way of the button, which holds the move back while the payment is under way.
        _board.WhilePaying(() => _board.Screen.OnPlayClicked());
        _board.Tap("WordClue");
        _board.Use("Cta", TileColorStatus.WordClueSupercharge);
        Assert.Empty(_board.Game.Moves);
    }

    [Fact]
    public void A_better_clue_that_comes_after_its_turn_is_kept_for_another_one()
    {
        _board.Use("WordClue", TileColorStatus.WordClue);
        _board.LayIn();
        // Plays the move directly and not by the button, so the turn does end before the payment
        // does.
        _board.WhilePaying(() => _board.Screen.GameboardState!.PlayStagedMove());
        _board.Tap("WordClue", "Cta");
        _board.Until(() => _board.Coins == 70);
        _board.UntilIdle();
        _board.Answer();
        _board.OpenForHelpers();

        _board.Use("WordClue", TileColorStatus.WordClue);
        // The 30 coins were paid in a turn that was over, so the next better clue costs 0.
        Assert.Equal("0", _board.Stage.Text("WordClue/Price"));
        _board.Tap("WordClue");
        _board.Use("Cta", TileColorStatus.WordClueSupercharge);
        Assert.Equal(70, _board.Coins);
        Assert.Equal(
            (2, 0),
            (_board.Counted("upgrade", "word_clue_plus_dialog"), _board.Counted("dismiss", "word_clue_plus_dialog"))
        );
    }

    [Fact]
    public void A_better_clue_is_offered_unasked_once_in_some_moves_but_not_at_the_first_use()
    {
        // Enough moves for an offer, so only the rule about the first use can keep it away below.
        _board.CountMoves<WordClueUIManager>(5);
        _board.Use("WordClue", TileColorStatus.WordClue);
        _board.Settle(seconds: 10);
        Assert.False(_board.Stage.Has("Cta"));

        UseInNextTurn();
        Assert.True(_board.Stage.Has("Cta"));
        _board.Stage.Tap(text: "No, thanks");
        _board.Settle();
        Assert.NotEmpty(_board.SquaresWith(TileColorStatus.WordClue));
        Assert.Equal(1, _board.Counted("dismiss", "upgrade_auto_prompt"));

        UseInNextTurn();
        // The offer has just been made, so the count of moves starts again and the next turn
        // brings none.
        Assert.False(_board.Stage.Has("Cta"));

        // Uses a clue in a new turn and checks that no offer comes in the first five seconds. The
        // ten after that are left for the caller to judge.
        void UseInNextTurn()
        {
            _board.PlayBestMove();
            _board.UntilIdle();
            _board.Answer();
            _board.OpenForHelpers();
            _board.Use("WordClue", TileColorStatus.WordClue);
            // He has time to look at what he got.
            _board.Settle(seconds: 5);
            Assert.False(_board.Stage.Has("Cta"));
            _board.Settle(seconds: 10);
        }
    }

    [Fact]
    public void The_radar_takes_the_place_of_a_clue_and_goes_with_the_turn()
    {
        _board.Use("WordClue", TileColorStatus.WordClue);
        _board.Use("WordRadar", TileColorStatus.WordRadar);
        Assert.Empty(_board.SquaresWith(TileColorStatus.WordClue));
        // Across the middle and down through it, six squares to each side.
        Assert.Equal(25, _board.SquaresWith(TileColorStatus.WordRadar).Count);

        _board.PlayBestMove();
        _board.UntilIdle();
        Assert.Empty(_board.SquaresWith(TileColorStatus.WordRadar));
        // It is the opponent's turn now, so the tap must not take a second radar.
        _board.Tap("WordRadar");
        Assert.Equal(2, _board.Uses(PowerupType.WordRadar));
    }

    [Fact]
    public void Swapped_tiles_leave_the_player_his_turn_and_a_second_swap_costs_coins()
    {
        // Gives the swap a clue to clear away, as its tiles may no longer be in the rack.
        _board.Use("WordClue", TileColorStatus.WordClue);
        _board.Tap("SwapPlus", "Tile F", "Tile R", "SwapChosen");
        Assert.Equal(2, _board.CountGlowingTiles());
        _board.UntilIdle();
        _board.Settle(seconds: 5);
        Assert.Equal(0, _board.CountGlowingTiles());
        // Seven tiles again, with the five that weren't chosen still among them.
        Assert.Equal((7, 5), (_board.Dealt.Length, _board.Dealt.Intersect("IENDS").Count()));
        Assert.NotEqual("DEFINRS", string.Concat(_board.Dealt.Order()));
        Assert.True(_board.Simulation.IsLocalPlayersTurn);
        Assert.Empty(_board.SquaresWith(TileColorStatus.WordClue));

        _board.Tap("SwapPlus", "Tile D", "SwapChosen");
        _board.Until(() => !_board.Screen.IsSwapping);
        Assert.Equal(90, _board.Coins);
        _board.UntilIdle();
        _board.Tap("SwapPlus");
        // A third swap in the same turn doesn't open, whatever coins are left.
        Assert.False(_board.Screen.IsSwapping);
        _board.GoBack();

        _board.PlayBestMove();
        _board.UntilIdle();
        _board.Answer();
        _board.UntilIdle();
        // One move of each player: the swaps add none, and both sides still agree on the game.
        Assert.Equal((2, false), (_board.Game.Moves.Count, _board.Simulation.IsOutOfSync));
    }

    [Theory]
    [InlineData(true, "normal_upgrade")]
    [InlineData(false, "dismiss")]
    public void A_second_swap_is_offered_unasked_once_in_some_moves(bool isWanted, string counted)
    {
        _board.CountMoves<SwapPlusUIManager>(10);
        _board.Tap("SwapPlus", "Tile F", "SwapChosen");
        _board.UntilIdle();
        _board.Settle(seconds: 2);
        Assert.True(
            _board.Stage.HasText(
                "Still not the right tiles? A second swap in this turn costs 10 coins, and you play on."
            ),
            _board.Stage.Describe()
        );
        if (isWanted)
            _board.Tap("Cta");
        else
            _board.GoBack();
        // Whoever accepts is swapping at once, and whoever goes back isn't. Either answer is
        // counted once, under its own name.
        Assert.Equal((isWanted, 1), (_board.Screen.IsSwapping, _board.Counted(counted, "upgrade_auto_prompt")));
    }

    [Fact]
    public void Who_would_give_up_his_turn_for_new_tiles_can_keep_it()
    {
        _board.Tap("Swap", "KeepTurn", "Tile F", "SwapChosen");
        _board.UntilIdle();
        Assert.True(_board.Simulation.IsLocalPlayersTurn);
        // Only F was given away, so the other six must still be there.
        Assert.Equal(6, _board.Dealt.Intersect("RIENDS").Count());
    }

    [Fact]
    public void A_better_word_is_paid_once_and_stays_though_the_opponent_plays_until_nobody_looks_any_more()
    {
        // Leaves a better word unplayed, as there would be nothing to look back at otherwise.
        _board.LayIn();
        _board.Tap("Play");
        _board.UntilIdle();
        var (first, second) = (_board.LookBack(), _board.LookBack());
        Assert.NotEqual(first, second);
        _board.Open();
        _board.UntilIdle();
        Assert.Equal((first, second), (_board.LookBack(), _board.LookBack()));
        // Three at the start, less one for each of the two words. Seeing both again after coming
        // back was free.
        Assert.Equal(1, _board.Uses(PowerupType.HindSight));

        _board.Answer();
        _board.Settle(seconds: 25);
        // The opponent has answered, but the move is held back while the player is still looking.
        // At 25 seconds the veil is up, and by 25 + 5 = 30 it has gone and the turn has changed.
        Assert.Equal((true, false), (_board.Stage.Has("Veil"), _board.Simulation.IsLocalPlayersTurn));
        _board.Settle(seconds: 5);
        Assert.Equal((false, true), (_board.Stage.Has("Veil"), _board.Simulation.IsLocalPlayersTurn));
    }

    [Fact]
    public void Who_has_none_buys_one_and_never_two()
    {
        _board.Spend(PowerupType.WordRadar);
        _board.Stage.Tap("WordRadar");
        // Checked right after the tap, while the purchase is still running: a second tap can't buy
        // another one.
        Assert.False(_board.Stage.CanTap("WordRadar"));
        _board.Until(() => _board.SquaresWith(TileColorStatus.WordRadar).Count > 0);
        // 20 of 100 coins are spent, and the one that was bought is used at once, so none is left
        // over.
        Assert.Equal((80, 0), (_board.Coins, _board.Uses(PowerupType.WordRadar)));
    }
}
