/*
 * Checks which lines are counted when helpers are used, bought or free, and in which order.
 * CountedWhile returns the lines that come up during an action, so whatever belongs to the
 * preparation has to happen before it. The numbers follow from the 100 coins a new board starts
 * with.
 */
using Lexaloo.App;
using Lexaloo.Board;

namespace Lexaloo.Tests.Board;

public sealed class HelperCountsTest : IDisposable
{
    private readonly PlayedBoard _board = new("FRIENDS" + "RAINOUT");

    public HelperCountsTest() => _board.GetHelpers();

    public void Dispose() => _board.Dispose();

    [Fact]
    public void A_better_clue_is_counted_as_bought_where_it_was_offered()
    {
        // The plain clue is used outside of the counted action, so the list holds the better one
        // alone.
        _board.Use("WordClue", TileColorStatus.WordClue);
        Assert.Equal(
            [
                "view|word_clue_plus_dialog|Classic|word_clue_plus||100",
                "use|power_ups||word_finder_plus|100|",
                "buy|boost_ministore_new|instant_use|word_finder_plus|100|100",
                "use|power_ups||word_finder_plus|70|",
                "info|wc_plus_purchased|Classic|14|22|2",
                "boosts|word_finder|activated|pvp_classic|22|0",
                "upgrade|word_clue_plus_dialog|Classic|word_clue_plus|30|70",
            ],
            _board.CountedWhile(() =>
            {
                _board.Tap("WordClue");
                _board.Use("Cta", TileColorStatus.WordClueSupercharge);
            })
        );
    }

    [Fact]
    public void The_rack_of_a_second_swap_is_counted_as_seen_closed_and_paid()
    {
        // The first swap of the turn costs no coins. Only after it does the next one open the rack
        // that is counted here.
        _board.Tap("SwapPlus", "Tile F", "SwapChosen");
        _board.UntilIdle();
        Assert.Equal(
            [
                "view|swap_plus_supercharge_dialog|Classic|swap_plus_supercharge||100",
                "click|swap_upsell_options|pvp_classic|close_options|3|100",
                "dismiss|swap_plus_supercharge_dialog|Classic|swap_plus_supercharge||100",
            ],
            _board.CountedWhile(() => _board.Tap("SwapPlus", "Cancel"))
        );
        Assert.Contains(
            "normal_upgrade|swap_plus_supercharge_dialog|Classic|swap_plus_supercharge|10|90",
            _board.CountedWhile(() =>
            {
                _board.Tap("SwapPlus", "Tile D", "SwapChosen");
                // Waits inside the counted action, or the line of the payment could come too late
                // to be caught.
                _board.Until(() => !_board.Screen.IsSwapping);
            })
        );
    }

    [Fact]
    public void What_cost_nothing_is_counted_with_its_time()
    {
        _board.Win("mystery_box_tile_swap_plus_15m", PowerupType.SwapPlus);
        // After half a minute, fourteen whole minutes of the fifteen are left, which is the 14 in
        // the third line.
        _board.Settle(seconds: 30);
        Assert.Equal(
            [
                "boosts|swap_plus|spend||1|",
                "boosts|swap_plus|activated|pvp_classic|3|1",
                "used|tpu_swap_plus|14|0|pvp_classic|",
            ],
            _board.CountedWhile(() => _board.Tap("SwapPlus", "Tile F", "SwapChosen")).Take(3)
        );
        // A helper that was used must not be counted as unused when the move is played.
        Assert.DoesNotContain(_board.CountedWhile(() => _board.PlayBestMove()), static line =>
            line.StartsWith("boost_unused", StringComparison.Ordinal)
        );
    }
}
