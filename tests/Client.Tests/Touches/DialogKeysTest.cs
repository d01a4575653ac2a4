using Lightbox;

namespace Lexaloo.Tests;

public sealed class DialogKeysTest : IDisposable
{
    private readonly TestGame _game = new() { Device = Device.Window1280 };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Enter_takes_the_advised_answer_and_never_one_that_loses_something_or_costs_coins()
    {
        _game.BeginFirstGame();
        foreach (var (button, question) in new[] { ("Pass", "Pass this turn?"), ("Resign", "Resign this game?") })
        {
            _game.Tap("Tools/More");
            _game.Tap($"Menu/{button}");
            _game.Until(() => _game.Stage.CanTap("StandardDialog/Secondary"));
            _game.Press(Key.Enter);
            _game.Until(() => !_game.Stage.HasText(question));
        }
        _game.Until(() => _game.Stage.CanTap("Tools/More"));
        Assert.True(BoardPlay.IsIdle);

        _game.Tap("Header/Back");
        _game.Tap("StoreHomeTab");
        _game.Tap("CoinPack_01/Buy");
        _game.Until(() => _game.Stage.HasText("Cancel"));
        _game.Press(Key.Enter);
        _game.Settle();
        Assert.True(_game.Stage.HasText("Cancel"));
    }

    [Fact]
    public void Enter_gives_up_nothing_that_is_still_to_be_written()
    {
        _game.Open();
        _game.TapText("Use my e-mail");
        _game.Until(() => _game.Stage.CanTap("LoginEmail/Cancel"));
        _game.Settle();
        // A click beside the field has ended the writing.
        Selection.Object = null;
        _game.Press(Key.Enter);
        _game.Settle();
        Assert.True(_game.Stage.Has("LoginEmail/Cancel"));
    }
}
