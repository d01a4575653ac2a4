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
    public void Who_changes_his_mind_sees_no_puzzles_of_the_language_in_between()
    {
        ChooseGermanBeforeSpanish("word_search");
        _game.Until(() =>
        {
            Assert.False(_game.Stage.HasText("In the kitchen") || _game.Stage.HasText("In der Küche"));
            return _game.Stage.HasText("En la cocina");
        });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void His_next_board_of_the_day_is_in_the_new_one(bool hasChangedHisMind)
    {
        if (hasChangedHisMind)
            ChooseGermanBeforeSpanish("daily_challenges");
        else
            ChooseSpanish();
        _game.TapText("Daily challenge");
        _game.Until(static () => Simulation is not null);
        Assert.Equal(LocaleCode.ES, ((GameModel)Simulation!.Game).GameData.GameLang.Value);
    }

    private static GameSimulation? Simulation => ModelRoot.Instance!.GameboardManager.GameSimulation;

    private void ChooseSpanish()
    {
        OpenLanguages();
        Choose(3);
        OpenEvents();
    }

    /// <param name="question">The German answer to it is on its way when he changes his mind.</param>
    private void ChooseGermanBeforeSpanish(string question)
    {
        OpenLanguages();
        Choose(1);
        var isAsked = false;
        _game.NextCut = address =>
        {
            isAsked |= address.Contains(question, StringComparison.Ordinal);
            return Cut.None;
        };
        _game.Until(() => isAsked);
        Choose(3);
        OpenEvents();
    }

    private void OpenLanguages()
    {
        Deeds.All.Single(static deed => deed.Name == "a language").Begin(_game);
        SlowLine.Steady = 1;
    }

    private void Choose(int language)
    {
        _game.Tap($"SettingsEditLanguageCell_0{language}");
        _game.Tap($"SettingsEditLanguageCell_0{language}/SetDefault");
    }

    private void OpenEvents()
    {
        for (; !_game.Stage.CanTap("EventsHomeTab"); _game.Stage.Run(0.3f))
            _game.Back();
        _game.Tap("EventsHomeTab");
    }
}
