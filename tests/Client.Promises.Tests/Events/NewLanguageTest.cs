using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Simulation;

namespace Lexaloo.Tests;

public sealed class NewLanguageTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose()
    {
        SlowLine.Steady = null;
        _game.Dispose();
    }

    [Fact]
    public void Who_plays_first_in_another_language_sees_no_more_puzzles_of_the_last()
    {
        ChooseSpanish();
        _game.Until(() =>
        {
            Assert.False(_game.Stage.HasText("Crossword") || _game.Stage.HasText("In the kitchen"));
            return _game.Stage.HasText("En la cocina");
        });
        // It stays in its place.
        _game.Stage.Run(10);
        Assert.False(_game.Stage.HasText("Crossword"));
    }

    [Fact]
    public void His_next_board_of_the_day_is_in_the_new_one()
    {
        ChooseSpanish();
        _game.TapText("Daily challenge");
        _game.Until(static () => Simulation is not null);
        Assert.Equal(LocaleCode.ES, ((GameModel)Simulation!.Game).GameData.GameLang.Value);
    }

    private static GameSimulation? Simulation => ModelRoot.Instance!.GameboardManager.GameSimulation;

    private void ChooseSpanish()
    {
        Deeds.All.Single(static deed => deed.Name == "a language").Begin(_game);
        _game.Tap("SettingsEditLanguageCell_03");
        _game.Settle();
        SlowLine.Steady = 1;
        _game.Tap("SettingsEditLanguageCell_03/SetDefault");
        for (; !_game.Stage.CanTap("EventsHomeTab"); _game.Stage.Run(0.3f))
            _game.Back();
        _game.Tap("EventsHomeTab");
    }
}
