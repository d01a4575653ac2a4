using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Simulation;

namespace Lexaloo.Tests;

public sealed class NewLanguageTest : IDisposable
{
    // As the settings list them.
    private const int German = 1;
    private const int English = 2;
    private const int Spanish = 3;

    private readonly TestGame _game = new();

    public NewLanguageTest()
    {
        Deeds.Find("a language").Begin(_game);
        SlowLine.Steady = 1;
    }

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
        Choose(German);
        ChooseSpanishOnceAsked("word_search");
        _game.Until(() =>
        {
            Assert.False(_game.Stage.HasText("In the kitchen") || _game.Stage.HasText("In der Küche"));
            return _game.Stage.HasText("En la cocina");
        });
    }

    [Fact]
    public void Nor_does_he_see_the_crossword_that_only_that_one_has()
    {
        Choose(German);
        _game.Until(static () => !ModelRoot.Instance!.CrosswordsManager.IsEnabled);
        Prefer(English);
        ChooseSpanishOnceAsked("assignments");
        _game.Until(() =>
        {
            Assert.False(_game.Stage.HasText("Crossword"));
            return _game.Stage.HasText("En la cocina");
        });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void His_next_board_of_the_day_is_in_the_new_one(bool hasChangedHisMind)
    {
        if (hasChangedHisMind)
        {
            Choose(German);
            ChooseSpanishOnceAsked("daily_challenges");
        }
        else
            ChooseSpanish();
        _game.TapText("Daily challenge");
        _game.Until(static () => Simulation is not null);
        Assert.Equal(LocaleCode.ES, ((GameModel)Simulation!.Game).GameData.GameLang.Value);
    }

    private static GameSimulation? Simulation => ModelRoot.Instance!.GameboardManager.GameSimulation;

    /// <summary>The answer for the language before is on its way then.</summary>
    private void ChooseSpanishOnceAsked(string question)
    {
        var isAsked = false;
        _game.NextCut = address =>
        {
            isAsked |= address.Contains(question, StringComparison.Ordinal);
            return Cut.None;
        };
        _game.Until(() => isAsked);
        ChooseSpanish();
    }

    private void ChooseSpanish()
    {
        Choose(Spanish);
        for (; !_game.Stage.CanTap("EventsHomeTab"); _game.Stage.Run(0.3f))
            _game.Back();
        _game.Tap("EventsHomeTab");
    }

    private void Choose(int language)
    {
        _game.Tap($"SettingsEditLanguageCell_0{language}");
        Prefer(language);
    }

    private void Prefer(int language) => _game.Tap($"SettingsEditLanguageCell_0{language}/SetDefault");
}
