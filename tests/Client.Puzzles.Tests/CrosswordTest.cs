/*
 * Plays the daily crossword as a guest would, from the first visit to a solved grid, and checks
 * what becomes of coins, time, letters, clubs and prizes. BeginFirst opens the game and leads to
 * the open crossword, Solve types the missing letters, and the tests then cut the connection, move
 * the clock or open the game again. The properties below read the running game through
 * ModelRoot.Instance. Requests fail as NextCut says until a test sets it to Cut.None, and
 * SlowLine.Steady is static, so it has to be reset.
 */
using Lexaloo.App;
using Lexaloo.Clubs;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Time;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.People;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class CrosswordTest : IDisposable
{
    // A Monday: at weekends the list is longer than the screen.
    private readonly TestGame _game = new(TestContent.DailyWordSearch, new(2026, 12, 21, 12, 0, 0, TimeSpan.Zero));

    /// <summary>
    /// Asks for the root at each use, because the tests open the game more than once and the root
    /// may be null or another one by then.
    /// </summary>
    private static CrosswordsManager Crosswords => ModelRoot.Instance!.CrosswordsManager;

    private static CrosswordsCursor Cursor => ModelRoot.Instance!.CrosswordsUIManager.Cursor;

    private static long Coins => ModelRoot.Instance!.EconomyManager.CoinBalance;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_begins_a_game_after_a_crossword_is_told_to_wait_until_it_is_there()
    {
        BeginFirst();
        Solve();
        _game.TapText("Continue");
        _game.Until(() => _game.Stage.Has("PlaySomeoneNewAfterTurnCard/Act"));
        SlowLine.Steady = 2;
        try
        {
            _game.Tap("PlaySomeoneNewAfterTurnCard/Act");
            // The answer is still on its way, so the player must be told to wait instead of seeing
            // nothing happen.
            _game.Stage.Run(2);
            Assert.True(_game.Stage.HasText("One moment…"));
            _game.Until(static () => ModelRoot.Instance!.GameboardManager.ActiveGameId.Value > 0);
        }
        finally
        {
            // Static, so the tests that follow would be slow too if a failed check skipped this.
            SlowLine.Steady = null;
        }
    }

    [Fact]
    public void A_guest_solves_a_crossword_with_help_goes_on_to_the_word_search_and_wins_a_prize_on_the_third_day()
    {
        BeginFirst();
        // The coins may come after the crossword is open, and a count taken too early would spoil
        // the sums below.
        _game.Until(static () => Coins > 0);
        var coins = Coins;
        _game.Tap("Slips");
        _game.Until(() => Crosswords.Model.IsSeeWrongPowerupEnabled);
        _game.Tap("Letters");
        var begin = TimeUtils.ServerUnix();
        // Besides the 5 letters this waits until the server's clock, read as a whole number, has
        // moved on. Otherwise the time spent could still be 0, and its comparison below would
        // prove nothing.
        _game.Until(() => Crosswords.Model.FilledCells.Count == 5 && TimeUtils.ServerUnix() > begin);
        _game.Tap("Back");
        _game.Until(() => !_game.Stage.Has("Keys"));
        // Read once the crossword has closed, so that the time no longer runs on.
        var seconds = Crosswords.Model.TimeSpent;

        OpenEvents();
        _game.TapText("Crossword");
        _game.Until(() => _game.Stage.Has("Keys"));
        Assert.NotEqual(0, seconds);
        // The game was opened anew in between, so coins, letters and time must all have outlasted
        // the start. The two kinds of help cost 15 together.
        Assert.Equal((coins - 15, 5, seconds), (Coins, Crosswords.Model.FilledCells.Count, Crosswords.Model.TimeSpent));
        Solve();
        _game.TapText("Continue");
        _game.Until(() => _game.Stage.HasText("What’s next?") && _game.Stage.HasText("Next crossword"));
        // The number in the card's name depends on its place in the list, so the first of the nine
        // names that is on the stage is taken.
        _game.Tap(
            Enumerable
                .Range(1, 9)
                .Select(static place => $"WordSearchAfterTurnCard_0{place}/Act")
                .First(_game.Stage.Has)
        );
        _game.TapText("Got it");
        _game.FindAllWords();
        _game.Until(() => !ModelRoot.Instance!.Get<Outbox>().HasSomethingToSend);
        Assert.Contains(ModelRoot.Instance!.GuildsTrophyUIManager.SortedTrophySources, static source =>
            source.Type == TrophySourcesType.TrophySourceCrosswords
        );

        for (var day = 2; day <= 3; day++)
        {
            // What was done today has to reach the back end before the clock jumps, or it might
            // count for the next day.
            _game.Until(() => !ModelRoot.Instance!.Get<Outbox>().HasSomethingToSend);
            _game.Clock.Jump(TimeSpan.FromDays(1));
            OpenEvents();
            _game.Until(() => Crosswords.IsActiveAndReady && !Crosswords.IsCurrentPuzzleComplete);
            // Checked before each day's word search: neither the first nor the second has paid
            // anything, and the new day's crossword is still unsolved, with one completed in all.
            Assert.Equal((coins - 15, 1), (Coins, Crosswords.PuzzlesCompleted));
            _game.TapText("Word search");
            _game.FindAllWords();
        }
        // Only the third day in a row pays, namely 10 coins. Whoever began with 50 would have 35
        // after the help and 45 now.
        _game.Until(() => Coins == coins - 15 + 10);
    }

    [Fact]
    public void Who_closes_the_game_after_he_has_bought_help_finds_as_many_coins_as_he_had_left()
    {
        BeginFirst();
        _game.Until(static () => Coins > 0);
        _game.AwaitAnswers();
        var coins = Coins;
        // Cuts only the requests about the inventory, so the purchase lowers the coins on the
        // device while its message doesn't get through.
        _game.NextCut = static address =>
            address.Contains("inventory", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        _game.Tap("Slips");
        _game.Until(() => Coins < coins);
        coins = Coins;
        // Without a connection the new start can take the coins only from the device, so what is
        // compared is what was kept there.
        _game.FirstCut = static _ => Cut.Offline;
        _game.Open();
        _game.Until(static () => ModelRoot.Instance is not null && Coins > 0);
        Assert.Equal(coins, Coins);
    }

    [Fact]
    public void The_one_on_the_screen_stays_over_midnight_also_when_its_state_was_asked_for_in_vain()
    {
        BeginFirst();
        // This one letter marks the crossword: wherever one filled cell is found below, it is
        // still the same one.
        ModelRoot.Instance!.CrosswordsUIManager.PressKey("A");
        var wasAsked = false;
        _game.NextCut = address =>
        {
            var isAsked = address.Contains("user_puzzles/status", StringComparison.Ordinal);
            // Stays true after the first such request, whatever else is asked for later. The wait
            // below relies on it, as the test is about a request that failed.
            wasAsked |= isAsked;
            return isAsked ? Cut.BeforeRequest : Cut.None;
        };
        _game.GoTo(_game.Clock.GetUtcNow().AddHours(1));
        _game.Tap("Back");
        // Its title is on the screen that closes, too.
        _game.Until(() => wasAsked && !_game.Stage.Has("Keys"));
        _game.TapText("Crossword");
        _game.Until(() => _game.Stage.CanTap("Back") && _game.Stage.Has("Keys"));
        _game.Settle();

        _game.NextCut = static _ => Cut.None;
        // One second past the change of day, so that the next crossword is already due while the
        // old one is on the screen.
        _game.GoTo(_game.Clock.GetUtcNow().AddSeconds(Crosswords.TimeUntilRolloverSeconds + 1));
        GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());
        _game.Settle();
        // Still the old crossword with its one letter, although the day has changed and the game
        // has come back to the front.
        Assert.Single(Crosswords.Model.FilledCells);
        // It closes by itself.
        _game.Until(() => !_game.Stage.Has("Keys") && Crosswords.Model.FilledCells.Count == 0);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_closes_the_window_or_kills_the_game_gets_no_time_back(bool isKilled)
    {
        BeginFirst();
        // At least this much time has to be found again. A window that is closed sends a notice
        // before the game ends. In the other case the game gets none, only a pressed key, and must
        // have kept the time without it.
        _game.Stage.Run(20);
        if (isKilled)
            ModelRoot.Instance!.CrosswordsUIManager.PressKey("A");
        else
            _game.Stage.Stage.Notices.Quit();
        _game.Open();
        _game.Until(static () => ModelRoot.Instance is not null && Crosswords.IsActiveAndReady);
        // The lower bound is the time played above, the upper one leaves room for opening the
        // crossword and the game.
        Assert.InRange(Crosswords.Model.TimeSpent, 20, 60);
    }

    [Fact]
    public void Whoever_has_no_club_joins_one_by_the_solved_crossword_and_is_welcomed()
    {
        SolveWithoutClub();
        // SolveWithoutClub has waited for a recommendation, so there is one here.
        var club = ModelRoot.Instance!.GuildsUIManager.FirstOpenRecommendation!;
        _game.TapText($"Join {club.Name}");
        _game.Until(() => ModelRoot.Instance!.GuildsManager.CurrentGuild == club);
        _game.Tap("ClubWelcome/Ok");
        _game.Tap("CrosswordSolved/Continue");
    }

    [Fact]
    public void Enter_leads_on_from_a_solved_crossword_and_joins_no_club()
    {
        SolveWithoutClub();
        // Enter is pressed only once the button to join could be tapped, so that it really has
        // both ways to choose from.
        _game.Until(() => _game.Stage.CanTap("CrosswordSolved/Join"));
        _game.Settle();
        _game.Press(Key.Enter);
        _game.Until(() => !_game.Stage.Has("CrosswordSolved/Join"));
        _game.Settle();
        Assert.False(ModelRoot.Instance!.GuildsManager.IsInGuild);
    }

    [Fact]
    public void A_crossword_can_be_solved_without_a_connection_and_counts_when_it_is_back()
    {
        BeginFirst();
        SolveOffline();
        var solved = _game.Clock.GetUtcNow();
        _game.Until(() => _game.Stage.HasText("Solved!"));
        // Within five seconds by the game's own clock, so the player doesn't have to wait for
        // attempts to connect that fail.
        Assert.InRange(_game.Clock.GetUtcNow(), solved, solved.AddSeconds(5));
        _game.TapText("Continue");
        _game.Until(() => _game.Stage.HasText("You’re offline"));
        // The connection is back from here on. The outbox must then empty itself, and the
        // crossword counts without the player doing anything.
        _game.NextCut = static _ => Cut.None;
        _game.Until(() => !ModelRoot.Instance!.Get<Outbox>().HasSomethingToSend && Crosswords.PuzzlesCompleted == 1);
        _game.Until(() => !_game.Stage.HasText("You’re offline"));
    }

    /// <summary>The club gets the trophies as soon as the back end hears of it.</summary>
    [Fact]
    public void One_that_was_solved_without_a_connection_counts_in_what_crosswords_bring_the_club()
    {
        _game.OpenClubs();
        var clubs = ModelRoot.Instance!.GuildsManager;
        var founded = clubs.CreateGuildAsync("Anteaters", "", GuildInviteStatus.Open, "bee", "ZZ");
        _game.Until(() => founded.IsCompleted && clubs.HasValidCurrentGuild);
        var player = ModelRoot.Instance!.UserManager.CurrentUserId.Value;
        // Writes two earlier days straight into the back end, so that the two solved below are the
        // third and the fourth. The game has to be opened again to hear of them.
        _game.Backend.Do(call =>
            call.Data.Run(
                $"insert into crosswords_solved values ({player}, {"20261218"}, 60), ({player}, {"20261219"}, 60)"
            )
        );
        _game.Open();
        _game.Until(static () => ModelRoot.Instance is not null && Crosswords.PuzzlesCompleted == 2);
        OpenFirstCrossword();
        foreach (var steps in new[] { "3 of 3", "1 of 4" })
        {
            SolveOffline();
            // Awaited before the connection returns, so the device must have counted the crossword
            // by itself. The third fills the first goal with "3 of 3", and the fourth begins the
            // next with "1 of 4".
            _game.Until(() => _game.Stage.HasText(steps));
            _game.NextCut = static _ => Cut.None;
            _game.Until(static () => !ModelRoot.Instance!.Get<Outbox>().HasSomethingToSend);
            if (steps == "1 of 4")
                break;
            _game.Clock.Jump(TimeSpan.FromDays(1));
            OpenEvents();
            _game.TapText("Crossword");
            _game.Tap("Ok");
            _game.Until(() => _game.Stage.Has("Keys"));
        }
        // Two written into the back end and two solved without a connection.
        _game.Until(static () => Crosswords.PuzzlesCompleted == 4);
    }

    [Fact]
    public void Help_is_offered_to_whoever_is_stuck_and_a_full_grid_says_that_something_is_wrong()
    {
        const string Letters = "Stuck? This fills in 5 letters. Then type only the ones that are missing.";
        BeginFirst();
        _game.Stage.Run(15);
        // The offer mustn't come at once: after 15 seconds it isn't there yet, and then the test
        // waits for it.
        Assert.False(_game.Stage.HasText(Letters));
        _game.Until(() => _game.Stage.HasText(Letters));

        // Types a letter that is surely wrong: X, or Y where X would be right. Solve goes on from
        // the next cell and counts filled cells, not right ones, so it ends with a full grid that
        // has one mistake.
        _game.Stage.Type(Crosswords.BoardModel!.LetterAt(Cursor.Cell.Y, Cursor.Cell.X) == 'X' ? "Y" : "X");
        Solve();
        _game.Until(() => _game.Stage.HasText("Something isn’t right yet. This shows you what."));
        Assert.False(_game.Stage.HasText(Letters));
    }

    [Fact]
    public void Who_has_begun_one_may_finish_it_though_he_now_plays_first_in_another_language()
    {
        BeginFirst();
        var root = ModelRoot.Instance!;
        root.CrosswordsUIManager.PressKey("A");
        _game.Tap("Back");
        _game.Until(() => !_game.Stage.Has("Keys"));
        root.DialogManager.SpawnDialogWithData<SettingsEditLanguagesScreenViewModel>();
        _game.Tap("SettingsEditLanguageCell_01/Text");
        _game.Tap("SettingsEditLanguageCell_01/SetDefault");
        _game.Back();
        // The change of language must have taken effect before the crossword is opened again. The
        // one letter found at the end then shows that it is the crossword begun before.
        _game.Until(() => root.DailyChallengeManager.NextGame?.GameModel.Language == LocaleCode.DE);
        _game.AwaitAnswers();
        _game.Settle();
        _game.TapText("Crossword");
        _game.Until(() => _game.Stage.Has("Keys"));
        Assert.Single(Crosswords.Model.FilledCells);
    }

    [Fact]
    public void Keys_lead_to_the_next_word_and_back()
    {
        BeginFirst();
        _game.Settle();
        var first = Cursor.Word;
        _game.Press(Key.Tab);
        var second = Cursor.Word;
        _game.Press(Key.Down);
        // A set keeps equal words once, so 3 means that Tab and Down each led to a new word. Two
        // steps up then lead back to the first, which shows that Up also undoes what Tab did.
        Assert.Equal(3, new HashSet<object?> { first, second, Cursor.Word }.Count);
        _game.Press(Key.Up);
        _game.Press(Key.Up);
        Assert.Equal(first, Cursor.Word);
    }

    private void BeginFirst()
    {
        _game.Open();
        _game.Tap("Guest");
        OpenFirstCrossword();
    }

    /// <summary>
    /// Needs an open crossword, and types the right letter for the cell at the cursor until all
    /// cells are filled. It relies on the cursor moving on to an empty cell after each letter, as
    /// otherwise the count wouldn't grow and the loop wouldn't end. Cells filled by help count too:
    /// of 13 cells with 5 filled it types 8. The sum of the across words is the number of cells, as
    /// each cell lies in one of them.
    /// </summary>
    private void Solve()
    {
        _game.Settle();
        while (
            Crosswords.Model.FilledCells.Count < Crosswords.BoardModel!.AcrossWords.Sum(static word => word.Word.Length)
        )
            _game.Stage.Type($"{Crosswords.BoardModel!.LetterAt(Cursor.Cell.Y, Cursor.Cell.X)}");
    }

    /// <summary>
    /// Leaves the connection cut, so the caller has to set NextCut to Cut.None when it should
    /// return. Typing begins only once the game itself has noticed that it is offline.
    /// </summary>
    private void SolveOffline()
    {
        _game.NextCut = static _ => Cut.Offline;
        _game.Until(static () => !ModelRoot.Instance!.IsOnline.Value);
        Solve();
    }

    private void SolveWithoutClub()
    {
        // The clubs come first, since the solved crossword offers to join one only if a
        // recommendation is known by then.
        _game.OpenClubs();
        _game.Until(static () => ModelRoot.Instance!.GuildsUIManager.FirstOpenRecommendation is not null);
        _game.Tap("EventsHomeTab");
        // Its card comes with the clubs, and moves the crossword's.
        _game.Until(() => _game.Stage.HasText("Daily puzzle"));
        OpenFirstCrossword();
        Solve();
    }

    /// <summary>
    /// For the first visit alone, as it taps on the explanation with "Got it". Later visits in
    /// these tests tap on "Crossword" and go on from there. It ends when the keys are on the stage,
    /// which the callers rely on.
    /// </summary>
    private void OpenFirstCrossword()
    {
        _game.Tap("EventsHomeTab");
        _game.TapText("Crossword");
        _game.TapText("Got it");
        _game.Until(() => _game.Stage.HasText("by Ines Marlow"));
        _game.Tap("Ok");
        _game.Until(() => _game.Stage.Has("Keys"));
    }

    /// <summary>
    /// Starts the game anew instead of only changing the page, so what the tests check afterwards
    /// has been stored and read again.
    /// </summary>
    private void OpenEvents()
    {
        _game.Open();
        _game.Tap("EventsHomeTab");
    }
}
