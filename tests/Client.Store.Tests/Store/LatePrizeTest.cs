using Lexaloo.App;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class LatePrizeTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_waits_until_nothing_is_open_waits_also_on_the_way_from_one_screen_back_to_another()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Tap("Bar/Profile");
        _game.Tap("Parts/YourThings");
        _game.Tap("InventoryBadges_01/Heading");
        _game.Until(() => !_game.Stage.HasText("Your profile"));
        _game.Settle();
        _ = ModelRoot
            .Instance!.Get<RewardsUIManager>()
            .ShowArrival([new() { ProductIdentifier = "lxo2_store_iap_coin", Quantity = 20 }]);
        _game.Back();
        _game.Until(() => _game.Stage.HasText("Your profile"));
        _game.Settle();
        Assert.False(HasPrize());
        _game.Back();
        _game.Until(HasPrize);
    }

    private static bool HasPrize() =>
        ModelRoot.Instance!.DialogManager.DialogStack.GetDialog<RewardsDialogViewModel>() is not null;
}
