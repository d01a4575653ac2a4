using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;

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
        var (self, ben) = (ModelRoot.Instance!.UserManager.CurrentUserId, _game.NewPlayer("Ben"));
        _game
            .Backend.Do(call =>
            {
                call.Feature<GameBook>().Open(call, ben, self, new() { CreateType = "Manual" }, out var game);
                foreach (var player in new[] { ben, self, ben, self })
                    call.Feature<GameBook>()
                        .Play(call, game!, new() { UserId = player, MoveIndex = game!.Moves.Count });
                call.Feature<GameBook>().GiveUp(call, game!, ben);
                call.Forget(ben);
            })
            .Finish();
        _game.TapText("Deleted\u00a0player");
        _game.Until(() => _game.Stage.HasText("Deleted\u00a0player ran out of time"));
        _game.Settle();
        Assert.False(_game.Stage.HasText("Rematch"));
    }
}
