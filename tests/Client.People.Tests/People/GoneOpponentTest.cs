using Lexaloo.Backend;

namespace Lexaloo.Tests;

public sealed class GoneOpponentTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_has_deleted_his_account_is_asked_for_no_rematch()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var ben = _game.NewPlayer("Ben");
        var id = _game.BeginGameOf(ben, turns: 4);
        _game
            .Backend.Do(call =>
            {
                call.Feature<GameBook>().GiveUp(call, call.Feature<GameStore>().Find(call, id)!, ben);
                call.Forget(ben);
            })
            .Finish();
        _game.TapText("Deleted\u00a0player");
        _game.Until(() => _game.Stage.HasText("You won: their time ran out"));
        _game.Settle();
        Assert.False(_game.Stage.HasText("Rematch"));
    }
}
