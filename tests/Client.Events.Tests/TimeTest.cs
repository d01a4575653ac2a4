/*
 * Checks what a break in time does to hints, dialogs, puzzle timers, countdowns, repeated requests
 * and the realtime scheduler. OpenEvents comes first in each test: it creates the game, signs in
 * as a guest and stops on the events tab, and until then neither _game nor Root can be used. Most
 * tests then let Happen bring about one Mishap, and compare the texts on the stage or the state
 * behind ModelRoot before and after. StaysThrough does this for texts that have to outlast the
 * mishap and still go away by themselves.
 */
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>
/// Whatever the player could look at waits for him, what takes its time goes on, and what has a date goes by the clock of
/// the back end, which lies on the same machine.
/// </summary>
public sealed class TimeTest : IDisposable
{
    private const string Hint = "You can go on here. The words that you’ve found stay.";

    /// <summary>
    /// Set by OpenEvents and not by a constructor, because tests begin at different times of day.
    /// Dispose reads it without a check, so a test has to call OpenEvents first.
    /// </summary>
    private TestGame _game = null!;

    public enum Mishap
    {
        TenMinutesMinimized,
        EightHoursAsleep,
        ClockPutForward,
        ClockPutBack,
    }

    /// <summary>
    /// A new Mishap is picked up here by itself, but Happen needs a case for it, or else it is
    /// treated as the clock put back.
    /// </summary>
    public static TheoryData<Mishap> Mishaps => [.. Enum.GetValues<Mishap>()];

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [MemberData(nameof(Mishaps))]
    public void A_hint_can_be_read(Mishap mishap)
    {
        OpenEvents();
        // Reset before the event goes out, so that the hint counts as not yet seen when it is
        // asked for.
        Root.WordSearchManager.Model.HasSeenFtueTooltip = false;
        GameEventBus.Instance.Dispatch(WordSearchShowGameModeCellFtue.Instance);
        StaysThrough(mishap, Hint);
    }

    [Theory]
    [MemberData(nameof(Mishaps))]
    public void A_dialog_that_closes_itself_can_be_read(Mishap mishap)
    {
        OpenEvents();
        Root.DialogManager.SpawnDialogWithData<TimesUpBannerDialogViewModel>();
        StaysThrough(mishap, "Time’s up!");
    }

    [Theory]
    [MemberData(nameof(Mishaps))]
    public void A_puzzles_time_is_that_in_which_the_player_could_look(Mishap mishap)
    {
        OpenEvents();
        _game.TapText("Word search");
        _game.TapText("Got it");
        _game.Until(() => _game.Stage.HasText("0:05"));
        Happen(mishap);
        // Two seconds of looking are left between 0:05 and 0:07. If the ten minutes or the eight
        // hours were counted, the timer would leap past 0:07 and this wait would fail.
        _game.Until(() => _game.Stage.HasText("0:07"));
    }

    /// <summary>
    /// The day turns about 7:00, so 23:55 is 7:05 away from it. Ten minutes later 6:55 are left, an
    /// hour forward 6:05 and an hour back 8:05. Eight hours of sleep end at 7:55, after the turn,
    /// with 23:05 to the next one. Whole hours are shown, rounded down.
    /// </summary>
    [Theory]
    [InlineData(Mishap.TenMinutesMinimized, "6 hours left")]
    [InlineData(Mishap.EightHoursAsleep, "23 hours left")]
    [InlineData(Mishap.ClockPutForward, "6 hours left")]
    [InlineData(Mishap.ClockPutBack, "8 hours left")]
    public void A_countdown_and_the_days_turn_go_by_the_clock(Mishap mishap, string left)
    {
        // Another hour begins in a few minutes, and another day in seven hours.
        OpenEvents(new(23, 55));
        _game.Until(() => _game.Stage.HasText("7 hours left"));
        var puzzle = Root.CrosswordsManager.CurrentPuzzleId;
        Happen(mishap);
        _game.Stage.Run(3);
        Assert.True(_game.Stage.HasText(left), _game.Stage.Describe());
        // Of the four mishaps, the long sleep alone crosses the turn of the day, so the puzzle has
        // to change there and nowhere else.
        if (mishap == Mishap.EightHoursAsleep)
            _game.Until(() => puzzle != Root.CrosswordsManager.CurrentPuzzleId);
        else
            Assert.Equal(puzzle, Root.CrosswordsManager.CurrentPuzzleId);
    }

    [Fact]
    public void There_is_a_crossword_also_on_the_day_to_which_the_clock_is_put_back()
    {
        OpenEvents();
        _game.Machine.Jump(TimeSpan.FromDays(-1));
        _game.Stage.Run(3);
        _game.Until(() => _game.Stage.HasText("Crossword"));
    }

    /// <summary>Until he has unlocked it, he sees nothing of the game.</summary>
    [Fact]
    public void Whoever_opens_the_laptop_again_learns_that_the_time_of_his_puzzle_was_over()
    {
        OpenEvents(new(23, 55));
        _game.TapText("Crossword");
        _game.TapText("Got it");
        _game.Tap("Ok");
        _game.Until(() => _game.Stage.Has("Keys"));
        _game.Settle();
        _game.Sleep(TimeSpan.FromHours(8));
        // Half a minute without any input must not use up the banner. The key typed below is the
        // first sign that he is back, and from then on it may close.
        _game.Stage.Run(30);
        Assert.True(_game.Stage.HasText("Time’s up!"), _game.Stage.Describe());
        _game.Stage.Type("A");
        _game.Until(() => !_game.Stage.HasText("Time’s up!"));
    }

    /// <summary>Its pauses grow to two minutes.</summary>
    [Theory]
    [InlineData(Mishap.TenMinutesMinimized, 5)]
    [InlineData(Mishap.EightHoursAsleep, 1)]
    [InlineData(Mishap.ClockPutForward, 0)]
    [InlineData(Mishap.ClockPutBack, 0)]
    public void A_request_that_failed_is_asked_again_in_time(Mishap mishap, int asked)
    {
        OpenEvents();
        var count = 0;
        // The count is raised with each try and is never below zero, so every answer is false and
        // the request goes on repeating.
        using var request = new RepeatedRequest(Root.IsOnline, () => Task.FromResult(++count < 0));
        request.Begin();
        _game.Until(() => count == 5);
        _game.Stage.Run(10);
        // From here on the count holds what is asked during and after the mishap. The five tries
        // before it serve to let the pauses grow.
        count = 0;
        Happen(mishap);
        _game.Stage.Run(11);
        // Ten minutes at two minutes a pause make 600 / 120 = 5 requests. A sleep of eight hours
        // brings one, not 240, and a jump of the clock none. The one more that is allowed is for a
        // pause that happens to end within the eleven seconds.
        Assert.InRange(count, asked, asked + 1);
        _game.Stage.Run(120);
        // The count isn't reset in between, and 120 seconds are one full pause, so both bounds
        // rise by one.
        Assert.InRange(count, asked + 1, asked + 2);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_takes_its_time_counts_a_sleep_once(bool isAskedBeforeFirstFrame)
    {
        OpenEvents();
        var (before, sleep) = (Root.RealtimeScheduler.Elapsed, TimeSpan.FromHours(8));
        if (isAskedBeforeFirstFrame)
        {
            // The scheduler is asked while the machine has slept but no frame has run. The machine
            // is then set back, so that the sleep below leads to the same point: 8 - 8 + 8 hours.
            // Counting both would give 16.
            _game.Machine.Sleep(sleep);
            _ = Root.RealtimeScheduler.Elapsed;
            _game.Machine.Sleep(-sleep);
        }
        _game.Sleep(sleep);
        Assert.InRange((Root.RealtimeScheduler.Elapsed - before).TotalHours, 7.99, 8.01);
    }

    private void OpenEvents(TimeOnly? time = null)
    {
        _game = new TestGame(time: new(new DateOnly(2026, 12, 21), time ?? new(12, 0), TimeSpan.Zero));
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Tap("EventsHomeTab");
        _game.Until(() => _game.Stage.Has("WordSearchModeCard"));
        // What is on its way through a jump of the clock isn't valid on the other side.
        _game.Until(static () => Root.EconomyManager.HasFetchedInventorySinceColdLaunch.Value);
        _game.Settle();
        _game.Stage.Run(3);
    }

    private void StaysThrough(Mishap mishap, string text)
    {
        _game.Until(() => _game.Stage.HasText(text));
        Happen(mishap);
        // Half a second of frames lets the game react to the mishap before the text is looked for.
        // The last wait then shows that the text was held up and not stuck.
        _game.Stage.Run(0.5f);
        Assert.True(_game.Stage.HasText(text));
        _game.Until(() => !_game.Stage.HasText(text));
    }

    private void Happen(Mishap mishap)
    {
        switch (mishap)
        {
            case Mishap.TenMinutesMinimized:
                _game.Stage.Stage.Notices.Pause(true);
                // Ten minutes pass in 600 frames of a second each, all between the two notices, so
                // the game is stepped while it is paused.
                for (var seconds = 0; seconds < 600; seconds++)
                    _game.Stage.Frame(TimeSpan.FromSeconds(1));
                _game.Stage.Stage.Notices.Pause(false);
                break;
            case Mishap.EightHoursAsleep:
                _game.Sleep(TimeSpan.FromHours(8));
                break;
            default:
                // Just the clock moves here, by an hour either way. No frames run, unlike in the
                // first case.
                _game.Machine.Jump(TimeSpan.FromHours(mishap == Mishap.ClockPutForward ? 1 : -1));
                break;
        }
    }
}
