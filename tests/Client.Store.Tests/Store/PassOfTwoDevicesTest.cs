using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public sealed class PassOfTwoDevicesTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_store_shows_a_gold_pass_that_was_bought_at_another_device_as_the_players()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Tap("StoreHomeTab");
        _game.Until(() => _game.Stage.HasText("A golden prize on every level"));
        var player = ModelRoot.Instance!.UserManager.CurrentUserId;

        _game.Backend.Do(call => call.Feature<Wallet>().Give(call, player, "lxo_vip_pass", "bought")).Finish();

        _game.Until(() => !_game.Stage.HasText("A golden prize on every level"));
        _game.TapText("It’s yours.");
        _game.Until(() => _game.Stage.HasText("Your gold pass"));
    }
}
