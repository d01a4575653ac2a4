using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class WatchToEarnTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Two_scenes_a_day_bring_coins_on_home()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.HasText("New game"));
        _game.Stage.Run(1);
        _game.UntilCard(() => _game.Stage.Has("Watch"));
        _game.Stage.Run(1);
        var coins = Root.EconomyManager.CoinBalance;

        _game.Tap("Watch");
        WatchScene();
        _game.Until(() => _game.Stage.Has("WatchAgain"));
        Assert.Equal(coins + 5, Root.EconomyManager.CoinBalance);
        Assert.False(_game.Stage.Has("Watch"));

        _game.Stage.Run(1);
        _game.Tap("WatchAgain");
        WatchScene();
        _game.Until(() => _game.Stage.HasText("That was the last scene for today."));
        Assert.Equal(coins + 10, Root.EconomyManager.CoinBalance);
    }

    [Fact]
    public void What_a_scene_has_brought_too_late_comes_with_the_next_start()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.HasText("New game"));
        var (player, coins) = (Root.UserManager.CurrentUserId, Root.EconomyManager.CoinBalance);
        _game.Close();
        _game.Backend.Do(call =>
            call.Feature<Wallet>()
                .AddClaimable(call, player, "ad_coins", "ad late", new() { ClaimType = new(ClaimType.WatchToEarn) })
        );

        _game.Open();

        _game.Until(() => _game.Stage.HasText("Here you go!"));
        Assert.Equal(coins + 5, Root.EconomyManager.CoinBalance);
    }

    private void WatchScene()
    {
        _game.Until(() => _game.Stage.HasText("then 5 coins are yours"));
        _game.Stage.Run(11);
        _game.Clock.Jump(TimeSpan.FromSeconds(10));
        _game.Tap("AdScreen/Close");
    }
}
