using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>Each player has a line of his own, by which he hears at once what he has.</summary>
public sealed class NextLineTest : IDisposable
{
    private readonly TestGame _game = new();
    private int _gifts;

    private static ModelRoot Root => ModelRoot.Instance!;

    [Fact]
    public void Whoever_logs_in_next_hears_only_of_his_own_coins()
    {
        _game.Open();
        _game.LogIn("ann@example.com");
        AwaitLine();
        var ann = Root.LoginManager.HqxId;
        _game.LogOut();
        // She plays on elsewhere.
        for (var i = 0; i < 20; i++)
            Give(ann);
        _game.Stage.Run(2);

        _game.Tap("Guest");
        AwaitLine();
        _game.Until(static () => Root.EconomyManager.CoinBalance > 0);
        _game.Settle();
        var coins = Root.EconomyManager.CoinBalance;
        Assert.InRange(coins, 1, 199);
        Give(Root.LoginManager.HqxId);
        _game.Until(() => Root.EconomyManager.CoinBalance == coins + 10);
    }

    public void Dispose() => _game.Dispose();

    private void AwaitLine()
    {
        _game.UntilHome();
        _game.Until(static () => Root.HubletHelper.IsConnectedAndLogin.Value);
    }

    private void Give(HqxId player) =>
        _game
            .Backend.Do(call => call.Feature<Wallet>().Give(call, player, "daily_puzzle_streak_7", $"test {_gifts++}"))
            .Finish();
}
