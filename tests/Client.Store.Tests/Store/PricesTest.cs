using Lexaloo.App;
using Lexaloo.People;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class PricesTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Prices_are_written_as_in_the_players_language_also_when_he_chooses_another()
    {
        _game.Open("de_DE");
        _game.Tap("Guest");
        _game.Tap("StoreHomeTab");
        _game.Until(() => _game.Stage.HasText("9,99\u00a0$"));
        ModelRoot.Instance!.DialogManager.SpawnDialogWithData<SettingsEditLanguagesScreenViewModel>();
        _game.TapText("Português");
        _game.Tap("Bar/Back");
        _game.Until(() => _game.Stage.HasText("US$\u00a09,99"));
    }
}
