/*
 * Goes through the two swaps that a player may make in one turn without losing it: the first from
 * his uses, the second for coins. The tests check when the rack opens and closes by itself, what
 * the player is told, and what stops a second swap. OpenByItself sets the options for the first of
 * these and has to run before the first swap.
 */
using Lexaloo.App;
using Lexaloo.Board;

namespace Lexaloo.Tests.Board;

public sealed class SecondSwapTest : IDisposable
{
    private readonly PlayedBoard _board = new("FRIENDS" + "RAINOUT");

    public SecondSwapTest()
    {
        _board.GetHelpers();
        _board.CountMoves<SwapPlusUIManager>(10);
    }

    public void Dispose() => _board.Dispose();

    [Fact]
    public void The_rack_opens_by_itself_after_a_while_and_what_is_swapped_is_counted()
    {
        OpenByItself();
        // The rack closes at once and comes back after the delay of 4 seconds, within the 5 waited
        // here.
        _board.Tap("SwapPlus", "Tile F", "Tile R", "SwapChosen");
        Assert.False(_board.Screen.IsSwapping);
        _board.Settle(seconds: 5);
        Assert.True(_board.Screen.IsSwapping);
        // What he still has is for other turns.
        Assert.Equal(
            $"Once more for 10 coins. You still have {_board.Uses(PowerupType.SwapPlus)} for later turns.",
            _board.Stage.Text("SwapBody")
        );

        // The rack is open already, so SwapPlus is not tapped again.
        _board.Tap("Tile D", "SwapChosen");
        _board.Until(() => !_board.Screen.IsSwapping);
        // Only the second swap took coins, 10 of 100.
        Assert.Equal(90, _board.Coins);
        // Each swap is reported on its own, with a comma after each letter.
        Assert.Equal(("F,R,", "D,"), _board.SwappedLetters);
        _board.Settle(seconds: 5);
        Assert.False(_board.Screen.IsSwapping);
    }

    [Fact]
    public void Who_would_give_up_his_turn_learns_once_that_he_can_keep_it_and_not_for_a_third_time()
    {
        const string offer = "Want to play on after the swap? Tap here.";
        _board.Tap("Swap", "Tile F");
        _board.Settle(seconds: 1.5);
        Assert.True(_board.Stage.HasText(offer));
        // KeepTurn turns the plain swap into one that keeps the turn, which is why Swap can be
        // tapped again. The offer has been seen and stays away.
        _board.Tap("KeepTurn", "SwapChosen", "Swap", "Tile R");
        _board.Settle(seconds: 1.5);
        Assert.False(_board.Stage.HasText(offer));

        _board.Tap("KeepTurn", "SwapChosen");
        _board.Until(() => !_board.Screen.IsSwapping);
        // Both swaps are used up, so KeepTurn is refused and the text says that this one ends the
        // turn.
        _board.Tap("Swap", "KeepTurn");
        Assert.True(_board.Stage.HasText("You can’t do that twice in one turn."));
        Assert.True(_board.Stage.HasText("They go back into the bag, and Maya plays next."));
    }

    [Fact]
    public void The_rack_stays_closed_for_who_lays_tiles_already()
    {
        OpenByItself();
        _board.Tap("SwapPlus", "Tile F", "SwapChosen");
        // A single tile on the board is enough to keep the rack from opening.
        _board.Lay("I", 7, 7);
        _board.Settle(seconds: 5);
        Assert.Equal((false, 1), (_board.Screen.IsSwapping, _board.Screen.GameboardState!.NumTilesOnBoard));
    }

    [Fact]
    public void A_second_swap_needs_more_tiles_in_the_bag_than_one_that_ends_the_turn()
    {
        OpenByItself();
        var left = _board.Simulation.RemainingTileCount;
        // One more than the bag holds, so that the minimum is missed whatever was dealt.
        _board.Tune(ExvoOptimizations.SwapPlusSupercharge, "swap_supercharge_min_letters_left", $"{left + 1}");
        _board.Tap("SwapPlus", "Tile F", "SwapChosen");
        _board.Settle(seconds: 5);
        _board.Tap("SwapPlus");
        Assert.False(_board.Screen.IsSwapping);
        Assert.True(_board.Stage.HasText("Not enough tiles in the bag"), _board.Stage.Describe());
        _board.GoBack();

        // The minimum does not apply to the plain swap, which still goes through and ends the
        // turn.
        _board.Tap("Swap", "Tile D", "SwapChosen");
        Assert.False(_board.Simulation.IsLocalPlayersTurn);
    }

    [Theory]
    [InlineData("SwapPlus")]
    [InlineData("Swap")]
    public void The_rack_closes_when_the_player_has_played_on_another_device(string opens)
    {
        _board.Tap(opens, "Tile F");
        // F lies on the swap rack, not yet sent. The turn played elsewhere must close the rack and
        // clear it as well.
        _board.PlayElsewhere();
        _board.UntilIdle();
        Assert.Equal((false, 0), (_board.Screen.IsSwapping, _board.Screen.GameboardState!.GetTilesOnSwapRack().Count));
    }

    [Fact]
    public void A_player_learns_once_that_his_opponent_has_got_a_newer_game()
    {
        var opponent = _board.Game.Opponent!;
        // Null stands for an opponent whose game lacks this kind of swap.
        opponent.SupportedGameModeVersion = null;
        _board.Open();
        _board.UntilIdle();
        _board.Tap("SwapPlus");
        Assert.True(_board.Stage.HasText("Your opponent needs a newer version for this."), _board.Stage.Describe());
        _board.GoBack();

        opponent.SupportedGameModeVersion = 1;
        // The same steps twice with opposite results: the first opening tells the news, and the
        // second must remember that it did.
        Assert.True(IsTold(), _board.Stage.Describe());
        Assert.False(IsTold());

        bool IsTold()
        {
            _board.Open();
            _board.UntilIdle();
            _board.Settle();
            return _board.Stage.HasText("Your opponent has the new version now: swap tiles, and it stays your turn!");
        }
    }

    /// <summary>
    /// Switches the tooltip off and lets the rack open 4 seconds after the first swap.
    /// </summary>
    private void OpenByItself()
    {
        _board.Tune(ExvoOptimizations.SwapPlusSupercharge, "swap_supercharge_tooltip_toggle", "false");
        _board.Tune(ExvoOptimizations.SwapPlusSupercharge, "swap_supercharge_autoprompt_surfacedelay", "4");
    }
}
