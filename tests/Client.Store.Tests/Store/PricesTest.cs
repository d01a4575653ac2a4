using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class PricesTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Prices_are_written_as_in_the_players_language_also_when_he_chooses_another()
    {
        _game.Open("de_DE");
        _game.Tap("Guest");
        _game.Tap("StoreHomeTab");
        _game.Until(() => _game.Stage.HasText("4,99\u00a0$"));
        ModelRoot.Instance!.DialogManager.SpawnDialogWithData<SettingsEditLanguagesScreenViewModel>();
        _game.TapText("Português");
        _game.Tap("Bar/Back");
        _game.Until(() => _game.Stage.HasText("US$\u00a04,99"));
    }

    /// <summary>It may be looked at whenever he reaches for one.</summary>
    [Fact]
    public void A_price_that_takes_a_tap_takes_it_also_as_the_purse_is_looked_at()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Tap("StoreHomeTab");
        _game.Until(() => _game.Stage.CanTap("CoinPack_01/Buy"));
        _game.Settle();
        _game.Stage.Run(1);
        var isKnown = ModelRoot.Instance!.EconomyManager.FetchCurrentUserInventory();
        _game.Until(() => isKnown.IsCompleted);
        _game.Stage.Tap("CoinPack_01/Buy");
        _game.Until(() => _game.Stage.Has("PurchaseSheet"));
    }

    [Fact]
    public void What_a_thing_in_an_offer_does_can_be_read_also_as_the_purse_is_looked_at()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Tap("StoreHomeTab");
        _game.Tap("PackageCard_01/Rewards/Reward_01");
        _game.Until(() => _game.Stage.Has("Tooltip"));
        var isKnown = ModelRoot.Instance!.EconomyManager.FetchCurrentUserInventory();
        _game.Until(() => isKnown.IsCompleted);
        _game.Stage.Run(1);
        Assert.True(_game.Stage.Has("Tooltip"));
    }
}
