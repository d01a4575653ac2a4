/*
 * Buys helpers on a played board and disturbs the payment: by a swap, by closing the board, by a
 * turn played elsewhere or by a lost answer. The tests then compare coins and remaining uses, to
 * show that what was paid for is either used or kept, and is not paid twice. The player starts
 * with 100 coins, so a balance of 70 means one better clue for 30, and 90 means one swap or one
 * look back for 10.
 */
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Board;

/// <summary>What happens while a helper is being paid.</summary>
public sealed class PaidHelperTest : IDisposable
{
    private readonly PlayedBoard _board = new("FRIENDS" + "RAINOUT");

    public PaidHelperTest() => _board.GetHelpers();

    public void Dispose() => _board.Dispose();

    [Fact]
    public void A_better_clue_that_comes_after_a_swap_is_kept_for_another_one()
    {
        _board.Use("WordClue", TileColorStatus.WordClue);
        // Has to be set before Cta starts the payment. The swap changes the rack that the better
        // clue was bought for, so the purchase is kept.
        _board.WhilePaying(() =>
            _board.Screen.GameboardState!.PlaySwapPlusMove([_board.Simulation.GetLocalPlayerTileRack().Tiles[1]])
        );
        _board.Tap("WordClue", "Cta");
        _board.Until(() => _board.Coins == 70);
        _board.OpenForHelpers();

        _board.Use("WordClue", TileColorStatus.WordClue);
        _board.Tap("WordClue");
        _board.Use("Cta", TileColorStatus.WordClueSupercharge);
        // Still 70 after the second better clue, which used the kept one instead of another 30
        // coins.
        Assert.Equal((70, 1), (_board.Coins, _board.Uses(PowerupType.WordClue)));
    }

    [Fact]
    public void A_single_one_can_be_bought_for_later()
    {
        _board.Get<DialogManager>().SpawnDialogWithData<MiniBoostStoreViewModel>(PowerupType.HindSight);
        _board.Until(() => _board.Stage.Has("MiniBoostStore/Buy"));
        _board.Settle();
        _board.Tap("MiniBoostStore/Buy");
        // The player starts with three, so a fourth shows that the purchase has arrived.
        _board.Until(() => _board.Uses(PowerupType.HindSight) == 4);
        Assert.Equal(90, _board.Coins);
        _board.Until(() => !_board.Stage.Has("MiniBoostStore"));
    }

    [Theory]
    [InlineData("WordClue", TileColorStatus.WordClue)]
    [InlineData("WordRadar", TileColorStatus.WordRadar)]
    public void What_helps_in_this_turn_names_no_price_when_the_player_comes_back(string helper, TileColorStatus lights)
    {
        _board.Use(helper, lights);
        _board.OpenForHelpers();
        var button = _board.Stage.Find(helper).Get<PowerupButtonBaseViewModel>()!;
        // The better form was not bought, yet the reopened button shows neither a price nor an
        // offer until the helper is tapped again.
        Assert.Equal(PowerupButtonState.SuperChargeActivated, button.ButtonState);
        _board.Use(helper, lights);
        // Looking again in the same turn is free, hence the full 100 coins, and only then is the
        // better form offered.
        Assert.Equal((100, PowerupButtonState.SuperChargeAvailable), (_board.Coins, button.ButtonState));
    }

    [Fact]
    public void After_one_swap_the_button_names_the_price_of_another_and_after_two_none()
    {
        _board.Tap("SwapPlus", "Tile F", "SwapChosen");
        _board.UntilIdle();
        Assert.Equal("10", _board.Stage.Text("SwapPlus/Cost"));
        _board.OpenForHelpers();
        // The price has to come from the state of the turn and not from the view, which was opened
        // anew.
        Assert.Equal("10", _board.Stage.Text("SwapPlus/Cost"));
        _board.Tap("SwapPlus", "Tile D", "SwapChosen");
        _board.Until(() => _board.Coins == 90);
        _board.Settle();
        Assert.Equal((false, true), (_board.Stage.Has("SwapPlus/Price"), _board.Stage.Has("SwapPlus/Eye")));
    }

    [Fact]
    public void Who_has_paid_without_an_answer_uses_what_he_bought_at_the_next_tap()
    {
        using var expected = new RecordedLog();
        // With no clue left, the tap below has to pay.
        _board.Spend(PowerupType.WordClue);
        _board.LoseReceipts();
        _board.Tap("WordClue");
        // The coins are gone although no answer came, so the player is told to wait and sees no
        // clue yet.
        _board.Until(() => _board.Coins == 70);
        _board.Settle();
        Assert.True(_board.Stage.HasText("On its way"));
        _board.GoBack();
        _board.Use("WordClue", TileColorStatus.WordClue);
        // The second tap uses the clue that was paid for: the balance stays at 70 and none is left
        // over.
        Assert.Equal((70, 0), (_board.Coins, _board.Uses(PowerupType.WordClue)));
    }

    [Fact]
    public void A_swap_that_is_paid_when_the_board_is_closed_is_kept_for_another_turn()
    {
        _board.Spend(PowerupType.SwapPlus);
        // Closes the board between the tap and the answer, when the swap can no longer be played
        // on it.
        _board.WhilePaying(ModelRoot.Instance!.GameboardManager.Deactivate);
        _board.Tap("SwapPlus", "Tile F", "SwapChosen");
        _board.Until(() => _board.Coins == 90);
        _board.OpenForHelpers();
        // The letters of FRIENDS in order: the rack is untouched, and the paid swap waits as one
        // use.
        Assert.Equal((1, "DEFINRS"), (_board.Uses(PowerupType.SwapPlus), string.Concat(_board.Dealt.Order())));

        _board.Tap("SwapPlus", "Tile F", "SwapChosen");
        // Only F was given back. What came for it depends on the bag, so just the other six
        // letters are checked.
        Assert.Equal(6, _board.Dealt.Intersect("RIENDS").Count());
        Assert.Equal(90, _board.Coins);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_swap_is_kept_without_a_word_when_the_turn_ends_on_another_device_while_the_player_pays(bool isSecond)
    {
        // A second swap in a turn costs coins even if uses are left, but a first one only when
        // there are none. Both ways lead to a payment.
        if (isSecond)
        {
            _board.Tap("SwapPlus", "Tile F", "SwapChosen");
            _board.UntilIdle();
        }
        else
            _board.Spend(PowerupType.SwapPlus);
        var uses = _board.Uses(PowerupType.SwapPlus);
        _board.WhilePaying(_board.PlayElsewhere);
        _board.Tap("SwapPlus", "Tile D", "SwapChosen");
        _board.Until(() => _board.Coins == 90);
        _board.UntilIdle();
        _board.Settle();
        // Compared with the count before paying, since the two cases start from different numbers.
        Assert.Equal((uses + 1, false), (_board.Uses(PowerupType.SwapPlus), _board.Screen.IsSwapping));
        Assert.False(_board.Get<DialogManager>().HasDialogs, _board.Stage.Describe());
    }

    [Fact]
    public void A_better_word_can_be_tried_although_the_opponent_has_played_while_the_player_read_of_it()
    {
        _board.LayIn();
        _board.Tap("Play");
        _board.UntilIdle();
        _board.Until(() => _board.CanLookBack);
        _board.Explain<HindSightUIManager>();
        // The opponent plays while the explanation is still open, so Cta is tapped when it is the
        // player's turn again.
        _board.Answer();
        _board.Settle(seconds: 10);
        _board.Tap("Cta");
        // One of the three uses is spent, although the turn it looks back on is no longer the
        // last.
        Assert.Equal((true, 2), (_board.Stage.Has("Veil"), _board.Uses(PowerupType.HindSight)));

        // Also where the word lies.
        _board.Tap("Veil");
        Assert.Equal((false, true), (_board.Stage.Has("Veil"), _board.Simulation.IsLocalPlayersTurn));
    }

    [Fact]
    public void A_second_swap_that_was_paid_without_an_answer_is_not_paid_again()
    {
        using var expected = new RecordedLog();
        _board.Tap("SwapPlus", "Tile F", "SwapChosen");
        _board.UntilIdle();
        _board.LoseReceipts();
        _board.Tap("SwapPlus", "Tile D", "SwapChosen");
        _board.Until(() => _board.Coins == 90);
        _board.Settle();
        _board.GoBack();
        _board.Tap("SwapPlus", "Tile D", "SwapChosen");
        // The second tap plays the swap that was paid for, so the balance stays at 90 and does not
        // fall to 80.
        Assert.Equal((true, 90), (_board.Simulation.IsSwapPlusSuperchargeUsedThisTurn, _board.Coins));
    }
}
