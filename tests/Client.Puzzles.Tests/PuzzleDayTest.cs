using Lexaloo.App;
using Lexaloo.Events;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>The day turns while a guest solves its puzzles.</summary>
public sealed class PuzzleDayTest : IDisposable
{
    // A Monday.
    private readonly TestGame _game = new(TestContent.DailyWordSearch, new(2026, 12, 21, 12, 0, 0, TimeSpan.Zero));

    private static ModelRoot Root => ModelRoot.Instance!;

    private DateTimeOffset NextDay
    {
        get
        {
            var now = _game.Clock.GetUtcNow();
            var turn = new DateTimeOffset(now.Date.AddHours(7), TimeSpan.Zero);
            return turn > now ? turn : turn.AddDays(1);
        }
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_wheel_goes_on_and_whoever_solves_another_puzzle_is_told_and_finds_the_next_one_in_the_tab()
    {
        _game.Open();
        _game.Tap("Guest");
        var words = _game.OpenWheel();
        _game.Draw(words[0]);
        TurnDay();
        _game.Until(() => Root.WordWheelManager.LastPlayable!.Number == 6);
        _game.Draw(words[1]);
        Assert.Equal(2, Root.WordWheelManager.Puzzles[0].Moves!.Count);
        _game.Tap("Back");

        _game.TapText("Crossword");
        _game.TapText("Got it");
        _game.Tap("Ok");
        _game.Until(() => _game.Stage.Has("Keys"));
        _game.Settle();
        _game.Stage.Type("AB");
        TurnDay();
        _game.Until(() => _game.Stage.HasText("Time’s up!"));
        _game.Until(() => _game.Stage.HasText("New today"));
        Assert.Empty(Root.CrosswordsManager.Model.FilledCells);

        _game.TapText("Word search");
        _game.TapText("Got it");
        _game.Settle();
        var search = Root.WordSearchManager;
        search.SaveFoundWord(search.BoardModel!.WordsLeftToFind.First());
        TurnDay();
        _game.Until(() => _game.Stage.HasText("Time’s up!"));
        _game.Until(() =>
            !_game.Stage.Has("WordSearchLetter_01") && _game.Stage.HasText(search.BoardModel!.CategoryName)
        );
        Assert.Equal((0, 0), (search.BoardModel!.WordsFound.Count, search.BoardModel.TimeSpentOnPuzzle));
    }

    [Fact]
    public void A_solved_word_search_keeps_its_colours_when_the_next_one_is_there()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("EventsHomeTab");
        _game.TapText("Word search");
        _game.TapText("Got it");
        _game.Until(() => _game.Stage.Has("WordSearchLetter_90"));
        _game.Settle();
        foreach (var word in Root.WordSearchManager.BoardModel!.WordsLeftToFind.ToList())
            _game.DrawOver(word);
        _game.Until(() => _game.Stage.CanTapText("Continue"));
        var ground = _game.Stage.Find("Sheet").Get<UIGradient>()!;
        var solved = (Root.WordSearchManager.BoardModel!.ColorThemeKey, ground.ColorKeys);
        TurnDay();
        _game.Until(() => Root.WordSearchManager.BoardModel!.ColorThemeKey != solved.ColorThemeKey);
        _game.Settle();
        Assert.Equal(solved.ColorKeys, ground.ColorKeys);
    }

    [Fact]
    public void Whose_day_ends_while_he_buys_help_is_told_that_and_no_more()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("EventsHomeTab");
        _game.TapText("Crossword");
        _game.TapText("Got it");
        _game.Tap("Ok");
        _game.Until(() => _game.Stage.CanTap("Letters"));
        _game.Settle();
        _game.GoTo(NextDay.AddSeconds(-1));
        SlowLine.Steady = 1.5;
        _game.Stage.Tap("Letters");
        _game.Until(() => _game.Stage.HasText("Time’s up!"));
        _game.Stage.Run(4);
        Assert.False(_game.Stage.HasText("That didn’t work"));
    }

    private void TurnDay() => _game.GoTo(NextDay);
}
