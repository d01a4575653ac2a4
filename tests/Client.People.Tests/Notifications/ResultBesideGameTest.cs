using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class ResultBesideGameTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Whoever_looks_at_a_result_while_he_plays_another_game_goes_on_with_that()
    {
        _game.BeginFirstGame();
        var ended = Root.GamesManager.GetGame(Root.GameboardManager.ActiveGameId.Value!.Value)!;
        _game.TapText("More");
        _game.Tap("Menu/Resign");
        _game.Tap("StandardDialog/Primary");
        _game.Until(() => _game.Stage.HasText("You resigned"));
        _game.Skip("Result");
        _game.TapText("Back to games");
        _game.UntilHome();
        _ = Root.DeepLinkManager.HandleLink("?lx_action=create&lx_user_id=1002");
        _game.Until(() => Root.GameboardManager.ActiveGameId.Value is { } id && id != ended.Id && BoardPlay.IsIdle);
        _game.Settle();

        GameEventBus.Instance.Dispatch(new EOGEvent(ended.Id!.Value));
        _game.TapText("See");
        _game.TapText("OK");
        _game.Settle();
        Assert.True(Root.NavigationManager.IsOnGameboardRoute && !Root.DialogManager.HasDialogs);
    }
}
