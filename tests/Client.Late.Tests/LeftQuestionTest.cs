using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>The player is asked something, and follows a notice or another link before he has answered.</summary>
public sealed class LeftQuestionTest : IDisposable
{
    private TestGame? _game;

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game?.Dispose();

    [Theory]
    [InlineData("a pass")]
    [InlineData("a blocked player")]
    [InlineData("pieces of a tile style")]
    [InlineData("one more row")]
    public void It_does_not_lie_over_where_he_is_led(string name)
    {
        var deed = Deeds.Find(name);
        _game = deed.MakeGame();
        deed.Begin(_game);
        _game.Settle();
        var question = Root.DialogManager.DialogStack.FirstDialog()!;
        _ = Root.DeepLinkManager.HandleLink("?lx_action=navigate&lx_screen=events_tab");
        _game.Until(static () => Root.NavigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.Events);
        _game.Settle();
        Assert.Equal(DialogLifecycle.Closed, question.DialogState.Value);
    }

    [Theory]
    [InlineData("a name")]
    [InlineData("a new motto")]
    [InlineData("a report")]
    public void Who_has_written_something_is_asked_before_he_is_led_away_and_goes_on(string name)
    {
        var deed = Deeds.Find(name);
        _game = deed.MakeGame();
        deed.Begin(_game);
        _game.Settle();
        var before = deed.Count(_game);
        _ = Root.DeepLinkManager.HandleLink("?lx_action=navigate&lx_screen=inbox");
        _game.TapText("Stay here");
        deed.Tap(_game);
        _game.Until(() => deed.IsDone(_game, before));
    }
}
