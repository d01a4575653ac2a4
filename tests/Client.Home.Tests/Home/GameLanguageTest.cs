using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public sealed class GameLanguageTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Games_say_in_which_language_they_are_only_to_who_plays_in_several()
    {
        _game.Open("de_DE", "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        _game.Until(() => BoardPlay.IsIdle && !_game.Stage.Has("StartOfGame"));
        _game.Back();
        _game.Until(() => _game.Stage.HasText("Hoot"));
        _game.Settle();
        Assert.False(_game.Stage.Has("Who/Language"));

        var settings = ModelRoot.Instance!.SettingsManager;
        settings.SetLocaleEnabled(LocaleCode.FR, true);
        settings.UpdateLocalesForUser();
        _game.Settle();
        _game.Open("de_DE");
        _game.Until(() => _game.Stage.Has("Who/Language"));
        Assert.Equal("DE", _game.Stage.Text("Who/Language"));
    }
}
