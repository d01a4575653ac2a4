/*
 * Checks the bar that shows purses and helpers on behalf of the open dialogs. The constructor
 * starts the app, waits for the player's first stock and only then shows the bar. Open spawns a
 * dialog and dispatches the event that names its kind of bar; the tests stack and close such
 * dialogs and look at what the bar shows. App time runs after most steps, so that dialogs and bar
 * can finish moving.
 */
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Board;

public sealed class InventoryBarTest : IDisposable
{
    private readonly TestApp _app = new(static table => table.AddAllBelowFeatures());

    public InventoryBarTest()
    {
        _app.Get<EconomyManager>();
        _app.Get<PowerupManager>();
        _app.Play();
        _app.Until(() =>
            _app.Get<EconomyManager>().GetRemainingUses(EconomyManager.StoreWordFinderProductId) == 3
            && _app.Get<EconomyManager>().CoinBalance == 100
        );
        _app.Stage.Show("board/InventoryBar");
        _app.Run(0.1);
    }

    public void Dispose() => _app.Dispose();

    [Fact]
    public void It_belongs_to_the_topmost_dialog_that_names_one()
    {
        Assert.False(_app.Stage.Has("Bar"));
        var first = Open(InventoryBarType.Full);
        Assert.Equal("3", _app.Stage.Text("HelperCount_01/Count"));
        // The resting place, kept for the comparison at the end.
        var place = _app.Stage.Find("Bar").Box!.AnchoredPosition;

        var second = Open(InventoryBarType.CoinsOnly);
        var third = Open(InventoryBarType.None);
        // The third dialog names no bar, so the second one's still holds: coins without helpers.
        // Once both are closed, the first gets its full bar back.
        Assert.Equal((true, false), (_app.Stage.Has("Coins"), _app.Stage.Has("HelperCount_01")));
        third.Close();
        _app.Run(1);
        second.Close();
        _app.Run(1);
        Assert.True(_app.Stage.Has("HelperCount_04"));

        first.Close();
        // After just 0.05 seconds the next dialog opens, so a departure that is cut short must not
        // shift the bar's resting place.
        _app.Run(0.05);
        Open(InventoryBarType.Full);
        Assert.Equal(place, _app.Stage.Find("Bar").Box!.AnchoredPosition);
    }

    [Fact]
    public void A_helper_in_it_says_above_the_dialog_what_it_does()
    {
        Open(InventoryBarType.Full);
        _app.Stage.Tap("HelperCount_01");
        _app.Run(1);
        Assert.True(_app.Stage.Has("HelperCount_01/Tooltip"));
    }

    [Fact]
    public void It_leaves_the_head_of_a_full_screen_free()
    {
        Open(InventoryBarType.Full);
        Assert.True(_app.Stage.Has("HelperCount_01"));
        var screen = _app.Get<DialogManager>().SpawnDialogByNameWithData("Dictionary", bypassShowAnimation: false)!;
        // This dialog opens with its animation, so the bar is checked after it has become active.
        _app.Until(() => screen.DialogState == DialogLifecycle.Active);
        _app.Run(1);
        Assert.False(_app.Stage.Has("HelperCount_01"));
        screen.Close();
        _app.Run(1);
        Assert.True(_app.Stage.Has("HelperCount_01"));
    }

    /// <summary>
    /// Each row gives a kind of bar, the one purse it shows and how many helpers stand beside it.
    /// </summary>
    [Theory]
    [InlineData(InventoryBarType.Energy, "Coins", 0)]
    [InlineData(InventoryBarType.CollectionCoinsOnly, "Tokens", 0)]
    [InlineData(InventoryBarType.GuildsCoinsOnly, "ClubCoins", 0)]
    [InlineData(InventoryBarType.GuildsCoinsFull, "ClubCoins", 5)]
    [InlineData(InventoryBarType.GuildsDailyPuzzlePowerups, "Coins", 1)]
    public void It_counts_what_the_dialog_takes(InventoryBarType bar, string purse, int helpers)
    {
        Open(bar);
        string[] purses = ["Coins", "Tokens", "ClubCoins"];
        Assert.Equal([purse], purses.Where(name => _app.Stage.Has($"Bar/{name}")));
        Assert.Equal(helpers, Enumerable.Range(1, 9).Count(place => _app.Stage.Has($"HelperCount_0{place}")));
    }

    [Fact]
    public void Coins_that_come_fly_to_the_counter()
    {
        Open(InventoryBarType.CoinsOnly);
        var coins = _app.Stage.Find("FlyingCoins").Get<Particles>()!;
        GameEventBus.Instance.Dispatch(new CoinBalanceUpdatedEvent(100, 70));
        // A fall from 100 to 70 sends no coins flying; the rise from 70 to 620 below does, and
        // within the dispatch itself, as no frame runs.
        Assert.False(coins.IsEmitting);
        GameEventBus.Instance.Dispatch(new CoinBalanceUpdatedEvent(70, 620));
        Assert.True(coins.IsEmitting);
    }

    /// <summary>
    /// For None no event is sent, so the dialog lies on top without asking for a bar. The event
    /// follows a second after the dialog has been spawned, and the caller gets the dialog to close
    /// it.
    /// </summary>
    private DialogController Open(InventoryBarType bar)
    {
        var dialog = _app.Get<DialogManager>().SpawnStandardErrorDialog()!;
        _app.Run(1);
        if (bar != InventoryBarType.None)
            GameEventBus.Instance.Dispatch(new ShowInventoryHUDEvent(bar));
        _app.Run(1);
        return dialog;
    }
}
