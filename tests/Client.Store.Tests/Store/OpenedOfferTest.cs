using Lexaloo.App;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class OpenedOfferTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_leaves_the_game_open_finds_each_offer_when_it_opens()
    {
        _game.BeginFirstGame();
        var player = Root.LoginManager.HqxId.Value;
        _game.Backend.Do(call => call.Data.Run($"insert into offer_moves values ({player}, 19)"));
        _game.PlayWord((GameModel)BoardPlay.Board.Simulation.Game);
        _game.VisitGames();
        _game.CloseGreetings();
        _game.Tap("StoreHomeTab");
        _game.Until(() => _game.Stage.HasText("Welcome box"));

        // The first is over, and those of the next weekends come by themselves.
        foreach (var saturday in (int[])[2, 9])
        {
            _game.Settle();
            _game.GoTo(new(2027, 1, saturday, 8, 0, 0, TimeSpan.Zero));
            _game.VisitGames();
            _game.CloseGreetings();
            _game.Tap("StoreHomeTab");
            _game.Until(() => _game.Stage.HasText("Word lover’s box"));
            Assert.False(_game.Stage.HasText("Welcome box"));
        }
    }

    [Fact]
    public void Who_is_about_to_buy_something_else_as_one_opens_does_not_buy_that()
    {
        _game.BeginFirstGame();
        var player = Root.LoginManager.HqxId.Value;
        _game.Backend.Do(call => call.Data.Run($"insert into offer_moves values ({player}, 19)"));
        SlowLine.Lag = 20;
        _game.PlayWord((GameModel)BoardPlay.Board.Simulation.Game);
        _game.Back();
        _game.Tap("StoreHomeTab");
        _game.Until(() => _game.Stage.CanTap("PackageCard_01/BuyWithCoins"));
        _game.Stage.Run(2);
        Assert.False(_game.Stage.HasText("Welcome box"));
        var place = StageTouch.CenterOf(_game.Stage.Find("PackageCard_01/BuyWithCoins"));
        _game.Until(() => _game.Stage.HasText("Welcome box"));
        _game.Stage.Run(0.1f);
        _game.Stage.Tap(place);
        _game.Stage.Run(2);
        Assert.False(_game.Stage.Has("PurchaseSheet"));
    }
}
