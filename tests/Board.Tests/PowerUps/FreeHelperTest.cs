/*
 * Checks prizes that make a helper free for fifteen minutes: what they cost, what they show
 * unasked and what happens when their time runs out. Each test gets a new board with 100 coins and
 * three uses of a helper, wins a prize and then moves time, turn or clock. Where a test spends the
 * player's own stock first, only coins could pay once the prize has ended, so an unchanged 100
 * proves that nothing was taken.
 */
using Lexaloo.App;
using Lexaloo.Board;

namespace Lexaloo.Tests.Board;

public sealed class FreeHelperTest : IDisposable
{
    private readonly PlayedBoard _board = new("FRIENDS" + "RAINOUT");

    public FreeHelperTest() => _board.GetHelpers();

    public void Dispose() => _board.Dispose();

    [Fact]
    public void What_a_prize_makes_free_for_a_while_is_taken_from_nobody()
    {
        _board.Win("mystery_box_heat_map_15m", PowerupType.WordRadar);
        Assert.True(_board.Stage.Has("WordRadar/Ring"));
        _board.Use("WordRadar", TileColorStatus.WordRadar);
        // Still the three from the start, though one radar has just been used.
        Assert.Equal(3, _board.Uses(PowerupType.WordRadar));

        // 1800 seconds are twice the fifteen minutes of the prize, so its ring must be gone.
        _board.Settle(seconds: 1800);
        Assert.False(_board.Stage.Has("WordRadar/Ring"));
        Assert.Equal("3", _board.Stage.Text("WordClue/Uses"));
    }

    [Fact]
    public void A_swap_that_was_free_when_the_player_began_to_choose_never_costs_him_anything()
    {
        _board.Spend(PowerupType.SwapPlus);
        _board.Win("mystery_box_tile_swap_plus_15m", PowerupType.SwapPlus);
        // F is chosen but not confirmed, so the free time ends in the middle of the swap, which
        // then closes with rack and coins untouched.
        _board.Tap("SwapPlus", "Tile F");
        _board.Skip(TimeSpan.FromMinutes(15));
        Assert.Equal((false, 100, "FRIENDS"), (_board.Screen.IsSwapping, _board.Coins, _board.Rack));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_free_radar_goes_with_the_prize_unless_more_of_it_was_paid(bool isPaid)
    {
        _board.Win("mystery_box_heat_map_15m", PowerupType.WordRadar);
        _board.OpenForHelpers();
        if (isPaid)
        {
            _board.Tap("WordRadar", "Cta");
            // The radar that is paid on top costs 20 of the 100 coins. Waiting for 80 makes sure
            // the payment is through before the free time ends.
            _board.Until(() => _board.Coins == 80);
        }
        _board.Settle(seconds: 900);
        // Only the squares that were paid outlast the 900 seconds. The free ones go in both cases.
        Assert.Equal(isPaid, _board.SquaresWith(TileColorStatus.WordRadarPlusDark).Count > 0);
        Assert.Empty(_board.SquaresWith(TileColorStatus.WordRadar));
        Assert.Equal(3, _board.Uses(PowerupType.WordRadar));
    }

    [Fact]
    public void What_has_just_ceased_to_be_free_isnt_paid_unseen()
    {
        _board.Spend(PowerupType.WordClue);
        _board.Spend(PowerupType.SwapPlus);
        _board.Win("mystery_box_word_finder_15m", PowerupType.WordClue);
        _board.Pass(seconds: 900);
        _board.Tap("WordClue");
        // The tap comes after the free time, so it shows the price of 30 coins instead of taking
        // them.
        Assert.Equal("30", _board.Stage.Text("WordClue/Price"));

        _board.Win("mystery_box_tile_swap_plus_15m", PowerupType.SwapPlus);
        _board.Tap("SwapPlus", "Tile F");
        _board.Pass(seconds: 900);
        // Confirmed only after the prize has ended. The swap closes without coins, and "DEFINRS"
        // is FRIENDS in order of letters, so no tile has changed either.
        _board.Tap("SwapChosen");
        Assert.Equal(
            (false, 100, "DEFINRS"),
            (_board.Screen.IsSwapping, _board.Coins, string.Concat(_board.Dealt.Order()))
        );
    }

    [Fact]
    public void A_free_clue_doesnt_take_the_place_of_a_radar_that_was_paid()
    {
        // The open swap is in the way when the prize comes, so the free clue may still be waiting
        // when the radar is used.
        _board.Tap("SwapPlus");
        _board.Win("mystery_box_word_finder_15m", PowerupType.WordClue);
        _board.Tap("Cancel");
        _board.Use("WordRadar", TileColorStatus.WordRadar);
        // Gives a clue that still waits the time to push the radar away, which it must not do.
        _board.UntilIdle();
        Assert.NotEmpty(_board.SquaresWith(TileColorStatus.WordRadar));
    }

    [Fact]
    public void The_first_free_clue_shows_once_that_there_is_a_better_word()
    {
        const string selector = "TimedWordClueAutopopSelectorTooltip";
        _board.Win("mystery_box_word_finder_15m", PowerupType.WordClue);
        _board.OpenForHelpers();
        Assert.True(_board.IsDue(selector));
        _board.Show(selector);
        Assert.True(_board.Stage.Has("Cta"), _board.Stage.Describe());
        Assert.False(_board.IsDue(selector));
    }

    [Fact]
    public void Whoever_waits_for_his_opponent_hears_of_free_helpers_in_his_next_turn()
    {
        _board.Win("mystery_box_word_finder_15m", PowerupType.WordClue);
        _board.Win("mystery_box_heat_map_15m", PowerupType.WordRadar);
        string[] hints =
        [
            "TimedWordClueFtueTooltip",
            "TimedPowerupWordRadarFtue",
            "TimedWordClueAutopopSelectorTooltip",
        ];
        _board.LayIn();
        _board.Tap("Play");
        _board.UntilIdle();
        // The turn was over before the helpers were opened, so no hint may be due while the
        // opponent is thinking.
        Assert.DoesNotContain(true, hints.Select(_board.IsDue));
        _board.Answer();
        _board.OpenForHelpers();
        Assert.True(_board.IsDue(hints[1]));
        // What shows already stays.
        _board.Show(hints[1]);
        _board.Tap("Cta");
        Assert.NotEmpty(_board.SquaresWith(TileColorStatus.WordRadar));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void Whoever_turns_the_clock_of_his_device_neither_loses_free_time_nor_wins_some(int days)
    {
        _board.Win("mystery_box_heat_map_15m", PowerupType.WordRadar);
        _board.TurnClock(TimeSpan.FromDays(days));
        _board.Until(() => _board.Stage.Has("WordRadar/Ring"));
        // A little of the fifteen minutes has passed. A day forward would have ended the prize and
        // a day back would have prolonged it, had the clock of the device counted.
        Assert.Equal("14m", _board.Stage.Text("WordRadar/Time"));
    }

    [Fact]
    public void What_costs_nothing_shows_by_itself_until_the_player_hides_it()
    {
        _board.Win("mystery_box_word_finder_15m", PowerupType.WordClue);
        _board.Win("mystery_box_heat_map_15m", PowerupType.WordRadar);
        _board.OpenForHelpers();
        // Both are free, but only one shows at a time, and the radar goes first.
        Assert.NotEmpty(_board.SquaresWith(TileColorStatus.WordRadar));
        Assert.Empty(_board.SquaresWith(TileColorStatus.WordClue));

        _board.Tap("WordRadar", "Toggle", "StandardDialog/Primary");
        // The dialog was seen once and answered by its button, so it must not count as dismissed
        // too.
        Assert.Equal(
            (1, 1, 0),
            (
                _board.Counted("view", "tpu_wr_disable_dialog"),
                _board.Counted("click", "tpu_wr_disable_dialog"),
                _board.Counted("dismiss", "tpu_wr_disable_dialog")
            )
        );
        _board.LayIn();
        _board.Tap("Play");
        _board.UntilIdle();
        _board.Answer();
        _board.OpenForHelpers();
        // The radar stays hidden in the next turn as well, which leaves the place to the free
        // clue.
        Assert.Empty(_board.SquaresWith(TileColorStatus.WordRadar));
        Assert.NotEmpty(_board.SquaresWith(TileColorStatus.WordClue));
    }
}
