using Lexaloo.App;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class WordSearchTest : IDisposable
{
    private readonly TestGame _game = new();

    private static WordSearchManager Search => ModelRoot.Instance!.WordSearchManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_guest_draws_over_the_words_of_the_day_until_all_are_found()
    {
        Begin();
        _game.FindAllWords();
        _game.Until(() => _game.Stage.HasText("What’s next?"));
        Assert.True(ModelRoot.Instance!.WordSearchManager.BoardModel!.IsSolved);
        _game.Tap("AfterTurnOverlay/Screen/Panel/Close");
        _game.Tap("GamesHomeTab");
        _game.UntilHome();
    }

    [Fact]
    public void A_solved_one_says_so_until_the_answer_comes()
    {
        Begin();
        _game.Until(() => _game.Stage.Has("WordSearchLetter_90"));
        _game.Settle();
        SlowLine.Steady = 1.5;
        foreach (var word in Search.BoardModel!.WordsLeftToFind.ToList())
            _game.DrawOver(word);
        _game.Until(() => _game.Stage.HasText("One moment…"));
        Assert.True(_game.Stage.HasText("Solved!"));
    }

    [Fact]
    public void Whoever_closes_the_game_while_it_is_explained_leaves_no_error()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("EventsHomeTab");
        _game.TapText("Word search");
        _game.Until(() => _game.Stage.HasText("Got it"));
        _game.Settle();
        using var log = new RecordedLog();
        _game.Close();
        Assert.DoesNotContain(log.Texts, static text => text.Contains("disposed", StringComparison.Ordinal));
    }

    /// <summary>In a wide window the games' panel, which has such a card too, lies beside that of the events.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_hint_at_its_card_comes_once(bool isWide)
    {
        const string Hint = "You can go on here. The words that you’ve found stay.";
        _game.Device = isWide ? Device.Window1280 : Device.Phone375;
        Begin();
        Leave("WordSearchLetter_01");
        _game.Until(() => _game.Stage.HasText(Hint));
        var panel = _game.Stage.Find("Tooltip").Above<ScreenViewModel>();
        Assert.True(panel!.IsPanelActive);
        _game.Until(() => !_game.Stage.HasText(Hint));
        _game.TapText("Crossword");
        _game.TapText("Got it");
        _game.Tap("Ok");
        _game.Tap("TopKeys/W");
        Leave("TopKeys/W");
        _game.Until(() => _game.Stage.HasText("Continue"));
        _game.Settle();
        Assert.False(_game.Stage.HasText(Hint));
    }

    /// <param name="isOpen">The game stays open until then.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void On_the_next_day_nobody_reads_of_the_solved_one_while_the_next_one_is_on_its_way(bool isOpen)
    {
        // To a Monday: at weekends the list is longer than the screen.
        _game.Clock.Jump(TimeSpan.FromDays(4));
        Begin();
        _game.FindAllWords();
        _game.Tap("AfterTurnOverlay/Screen/Panel/Close");
        _game.Until(() => _game.Stage.Describe().Contains("\"Next one in 3h"));
        var isAsked = false;
        Func<string, Cut> holdUp = address =>
        {
            var isLate = address.Contains("word_search", StringComparison.Ordinal);
            isAsked |= isLate;
            SlowLine.Steady = isLate ? 3 : 0.05;
            return Cut.None;
        };
        if (isOpen)
        {
            _game.NextCut = holdUp;
            _game.GoTo(_game.Clock.GetUtcNow().AddDays(1));
        }
        else
        {
            _game.Clock.Jump(TimeSpan.FromDays(1));
            _game.FirstCut = holdUp;
            _game.Open();
            _game.Tap("EventsHomeTab");
        }
        _game.Until(() => isAsked);
        _game.Until(() =>
        {
            Assert.False(_game.Stage.HasText("Next one in 0s"));
            return Search.IsPuzzleReadyToPlay;
        });
        _game.TapText("Word search");
        _game.Until(() => _game.Stage.Has("WordSearchLetter_01"));
    }

    private void Begin()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("EventsHomeTab");
        _game.TapText("Word search");
        _game.TapText("Got it");
    }

    private void Leave(string screen)
    {
        _game.Until(() => _game.Stage.Has(screen));
        _game.Settle();
        while (_game.Stage.Has(screen))
        {
            _game.Back();
            _game.Stage.Run(1);
        }
    }

    /// <summary>Then there is one a day.</summary>
    [Fact]
    public void The_first_three_come_some_hours_apart_and_at_the_end_the_game_asks_how_they_were()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(static () => Search.IsPuzzleReadyToPlay);
        Search.MarkFtueInfoDialogSeen();
        for (var number = 1; number <= 3; number++)
        {
            _game.Until(static () => Search.IsPuzzleReadyToPlay);
            _game.Tap("EventsHomeTab");
            _game.TapText("Word search");
            _game.FindAllWords();
            _game.Until(() =>
                Search.Model.NumPuzzlesComplete == number && !ModelRoot.Instance!.Get<Outbox>().HasSomethingToSend
            );
            if (number == 3)
                break;
            Assert.False(Search.IsPuzzleReadyToPlay);
            ModelRoot.Instance!.DialogManager.ForceCloseAllDialogs();
            _game.Tap("EventsHomeTab");
            _game.TapText("Word search");
            _game.Until(() => _game.Stage.HasText("Solved! The next one comes in 3h 59m."));
            _game.GoTo(_game.Clock.GetUtcNow().AddHours(4));
        }
        _game.Until(static () => Search.Model is { IsAllPuzzlesComplete: true, IsOnCurrentUserVariant: true });
        _game.TapText("Continue");
        _game.Until(() => _game.Stage.HasText("You’ve found them all!"));
        _game.Back();
        // The solved one doesn't stay behind.
        _game.Until(() => !_game.Stage.Has("WordSearchLetter_01"));
        // Its card tells of the next one.
        _game.Tap("EventsHomeTab");
        _game.TapText("Word search");
        _game.Until(() => _game.Stage.HasText("Solved! The next one comes in 2h 59m."));
    }
}
