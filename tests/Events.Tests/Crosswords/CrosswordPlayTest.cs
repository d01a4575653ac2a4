using Brisko.Core.Net;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Common.Time;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Crosswords;

public sealed class CrosswordPlayTest : IDisposable
{
    private TestApp _app = Make();

    private CrosswordsManager Crosswords => _app.Get<CrosswordsManager>();

    private CrosswordsUIManager Flow => _app.Get<CrosswordsUIManager>();

    private CrosswordsCursor Cursor => Flow.Cursor;

    private Outbox Outbox => _app.Get<Outbox>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Letters_lead_through_the_word_and_on_to_the_next_and_backspace_leads_back()
    {
        Begin();
        var (first, second) = (Crosswords.BoardModel!.AcrossWords[0], Crosswords.BoardModel.AcrossWords[1]);
        Write(first.Word);
        Assert.Equal(second, Cursor.Word);
        Flow.PressKey("Backspace");
        Assert.Equal((first, first.GetLastCoordinate()), (Cursor.Word, Cursor.Cell));
        Flow.PressKey("Backspace");
        Assert.Null(Crosswords.GetFilledCell(Cursor.Cell.Y, Cursor.Cell.X));
        // The chosen square turns the direction.
        Cursor.Touch(Cursor.Cell);
        Assert.Equal(Orientation.Down, Cursor.Orientation);
        Cursor.GoToPreviousWord();
        Assert.Equal(Orientation.Down, Cursor.Word!.Orientation);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(int.MaxValue)]
    public void A_word_written_over_a_wrong_one_takes_its_place(int wrongWords)
    {
        Begin();
        var words = Crosswords.BoardModel!.AcrossWords;
        foreach (var wrong in words.Take(wrongWords))
            Write(new('Q', wrong.Word.Length));
        var first = words[0];
        Cursor.Touch(first.GetListOfCoordinates()[0]);
        if (Cursor.Word != first)
            Cursor.Touch(Cursor.Cell);
        Write(first.Word);
        Assert.Equal(
            first.Word,
            string.Concat(first.GetListOfCoordinates().Select(cell => Crosswords.GetFilledCell(cell.Y, cell.X)!.Letter))
        );
    }

    [Fact]
    public void A_crossword_that_was_solved_without_a_connection_counts_once()
    {
        Begin();
        foreach (var word in Crosswords.BoardModel!.AcrossWords)
            Write(word.Word);
        _app.Answers.Lost = static request =>
            request.RequestId == "post_user_puzzles_complete" ? Loss.Answer : Loss.Nothing;
        _ = Flow.StartCompletionFlowAsync(100);
        _app.Run(5);
        Assert.True(Outbox.HasSomethingToSend);

        _app = _app.Restart();
        _app.Clock.Advance(TimeSpan.FromDays(1));
        Begin();
        _app.Until(() => !Outbox.HasSomethingToSend);
        _app.Until(() => Crosswords.IsActiveAndReady);
        Assert.Equal(1, Crosswords.PuzzlesCompleted);
        Assert.False(Crosswords.IsCurrentPuzzleComplete);
        Assert.Empty(Crosswords.Model.FilledCells);
    }

    [Fact]
    public void No_way_leads_out_of_a_solved_crossword_before_its_result()
    {
        BeginOnScreen();
        foreach (var word in Crosswords.BoardModel!.AcrossWords)
            Write(word.Word);
        _app.Run(0.3);
        Assert.True(_app.Stage.Tap("Bar/Back"));
        _app.Run(3);
        Assert.True(_app.Stage.Has("CrosswordSolved"));
    }

    /// <summary>However late he hears of it.</summary>
    [Theory]
    [InlineData(false, "Solved already")]
    [InlineData(true, "your time")]
    public void Who_has_solved_it_on_another_device_before_reads_only_that_or_his_time(bool isLate, string words)
    {
        BeginOnScreen();
        var (player, day) = (
            _app.Get<UserManager>().CurrentUserId.Value,
            Crosswords.CurrentPuzzleId!.Value.ToIdString()
        );
        _app.Backend.Do(call => call.Data.Run($"insert into crosswords_solved values ({player}, {day}, {99})"));
        var answer = new TaskCompletionSource();
        if (!isLate)
            answer.SetResult();
        _app.Answers.Held = request =>
            request.RequestId == "post_user_puzzles_complete" ? answer.Task : Task.CompletedTask;
        foreach (var word in Crosswords.BoardModel!.AcrossWords)
            Write(word.Word);
        _app.Run(3);
        answer.TrySetResult();
        _app.Run(3);
        Assert.Equal((true, isLate), (_app.Stage.HasText(words), _app.Stage.Has("CrosswordSolved")));
        Assert.NotEqual(isLate, _app.Stage.Has("StandardDialog"));
    }

    [Fact]
    public void One_that_is_solved_as_its_day_ends_shows_as_such_and_leaves_the_next_one_to_be_played()
    {
        BeginOnScreen();
        var (solved, answer) = (Crosswords.CurrentPuzzleId, new TaskCompletionSource());
        var letters = Crosswords.BoardModel!.Cells.Count(char.IsLetter);
        _app.Answers.Held = request =>
            request.RequestId == "post_user_puzzles_complete" ? answer.Task : Task.CompletedTask;
        foreach (var word in Crosswords.BoardModel.AcrossWords)
            Write(word.Word);
        _app.Clock.Advance(TimeSpan.FromSeconds(Crosswords.TimeUntilRolloverSeconds + 1));
        _app.Until(() => Crosswords.CurrentPuzzleId != solved && Crosswords.IsCurrentPuzzleStatusFetched);
        answer.SetResult();
        _app.Until(() => _app.Stage.Has("CrosswordSolved"));
        _app.Run(1);
        Assert.Equal(
            (solved!.Value.ToUserFriendlyString(), letters, false),
            (
                _app.Stage.Text("CrosswordSolved/Over"),
                _app.Stage.Find("CrosswordSolved/Squares").Below<CrosswordsTileViewModel>().Count(one => one.HasLetter),
                _app.Stage.Has("CrosswordSolved/Next")
            )
        );
        Assert.False(Crosswords.IsCurrentPuzzleComplete);
    }

    [Fact]
    public void One_that_was_solved_while_the_clock_was_ahead_makes_room_for_today_s()
    {
        Begin();
        var end = Crosswords.Model.CurrentGame!.ExpiryTimestamp + 30 * TimeUtils.DayInSeconds;
        Crosswords.Change(model =>
            model.CurrentGame = new()
            {
                PuzzleId = "20991231",
                TimeTakenToCompleteSeconds = 50,
                ExpiryTimestamp = end,
            }
        );
        _app.Run(6);
        _app = _app.Restart();
        Begin();
        Assert.False(Crosswords.IsCurrentPuzzleComplete);
    }

    [Fact]
    public void A_solved_crossword_stays_solved_when_an_older_answer_comes_late()
    {
        Begin();
        var (asked, late) = AskForStatus();
        _app.Clock.Advance(TimeSpan.FromSeconds(100));
        _app.Wait(Crosswords.SubmitPuzzleCompletionAsync(100));
        late.SetResult();
        _app.Wait(asked);
        Assert.Equal((true, 1), (Crosswords.IsCurrentPuzzleComplete, Crosswords.PuzzlesCompleted));
    }

    [Fact]
    public void One_that_counts_late_is_among_the_solved_ones_though_an_older_answer_comes_after_it()
    {
        Begin();
        _app.Answers.Lost = static request =>
            request.RequestId == "post_user_puzzles_complete" ? Loss.Request : Loss.Nothing;
        _ = Flow.StartCompletionFlowAsync(1);
        _app.Run(5);
        var (_, late) = AskForStatus();
        _app.Answers.Lost = null;
        _ = Outbox.SendNow();
        _app.Until(() => !Outbox.HasSomethingToSend);
        late.SetResult();
        _app.Run(1);
        Assert.Equal(1, Crosswords.PuzzlesCompleted);
    }

    [Fact]
    public void Letters_that_were_paid_for_come_though_the_answer_is_lost_and_the_game_ends()
    {
        Begin();
        var coins = _app.Get<EconomyManager>().CoinBalance;
        _app.Answers.Lost = static request =>
            request.RequestId == "post_purchase_and_use_powerup" ? Loss.Answer : Loss.Nothing;
        _ = Flow.PurchasePowerupAsync(CrosswordsUIManager.RevealLetters);
        _app.Run(5);
        Assert.Empty(Crosswords.Model.FilledCells);

        _app = _app.Restart();
        Begin();
        _app.Until(() => !Outbox.HasSomethingToSend);
        Assert.Equal(5, Crosswords.Model.FilledCells.Count);
        Assert.All(Crosswords.Model.FilledCells, static cell =>
            Assert.Equal(CellLetterState.FilledByReveal, cell.State)
        );
        _app.Until(() => _app.Get<EconomyManager>().CoinBalance == coins - Crosswords.RevealLettersPowerupCost);
    }

    /// <summary>And whoever writes goes on behind them.</summary>
    [Fact]
    public void Letters_that_were_paid_for_are_first_of_all_those_that_are_missing_or_wrong()
    {
        Begin();
        var board = Crosswords.BoardModel!;
        foreach (var word in board.AcrossWords)
            Write(word.Word);
        var last = board.AcrossWords[^1];
        var (wrong, missing) = (last.GetListOfCoordinates()[0], last.GetLastCoordinate());
        Crosswords.RemoveFilledCell(missing.Y, missing.X);
        Crosswords.FillCell(wrong.Y, wrong.X, CellLetterState.FilledByUser, "?");
        var other = board.AcrossWords[0].GetListOfCoordinates()[0];
        Crosswords.RemoveFilledCell(other.Y, other.X);
        Cursor.Touch(missing);
        _ = Flow.PurchasePowerupAsync(CrosswordsUIManager.RevealLetters);
        _app.Until(() => Crosswords.Model.FilledCells.Count(IsBought) == 5);
        Assert.All([wrong, missing, other], cell => Assert.True(IsBought(Crosswords.GetFilledCell(cell.Y, cell.X)!)));

        static bool IsBought(FilledCell cell) => cell.State == CellLetterState.FilledByReveal;
    }

    [Fact]
    public void A_word_that_was_paid_for_is_one_in_which_something_is_missing_or_wrong()
    {
        Begin();
        var words = Crosswords.BoardModel!.AcrossWords;
        Write(words[0].Word);
        Cursor.Begin();
        _ = Flow.PurchasePowerupAsync(CrosswordsUIManager.RevealWord);
        _app.Until(() => Crosswords.Model.FilledCells.Exists(IsBought));
        Assert.Equal(
            words[1].GetListOfCoordinates().ToHashSet(),
            Crosswords.Model.FilledCells.Where(IsBought).Select(static cell => cell.Identifier).ToHashSet()
        );

        static bool IsBought(FilledCell cell) => cell.State == CellLetterState.FilledByReveal;
    }

    [Fact]
    public void A_letter_that_was_deleted_on_another_device_goes_here_as_well()
    {
        Begin();
        Write("AB");
        var notes = _app.Get<RemoteStorageManager>().Facade<RemoteStorageModel.Puzzles>().Model.Notes;
        var first = notes.Keys.First(static key => key.Contains(nameof(FilledCell), StringComparison.Ordinal));
        notes[first] = "";
        Assert.Single(Crosswords.Model.FilledCells);
    }

    [Fact]
    public void The_first_crossword_comes_while_the_player_reads_what_crosswords_are()
    {
        _ = _app.Get<CrosswordsUIManager>();
        _app.Play();
        _app.Until(() => Crosswords.IsActiveAndReady && _app.Get<FtueFlagManager>().FlagDataReady.Value);
        _ = Flow.BeginCrosswordPuzzleScreenEntryFlowAsync();
        _app.Until(() => _app.Stage.CanTapText("Got it"));
        _app.Run(2);
        // From now on nothing arrives.
        _app.Answers.Held = static _ => new TaskCompletionSource().Task;
        _app.Stage.Tap(text: "Got it");
        _app.Until(() => _app.Stage.CanTapText("Play"));
    }

    [Fact]
    public void Who_is_asked_whether_he_plays_as_the_day_turns_comes_to_the_new_one()
    {
        Begin();
        _app.Until(() => _app.Get<FtueFlagManager>().FlagDataReady.Value);
        _app.Get<FtueFlagManager>().SetFtueFlagData(FtueFlagType.CrosswordsOnePanelFtue, FtueFlagState.FtueComplete);
        var old = Crosswords.CurrentPuzzleId;
        _ = Flow.BeginCrosswordPuzzleScreenEntryFlowAsync();
        _app.Until(() => _app.Stage.CanTapText("Play"));
        _app.Clock.Advance(TimeSpan.FromSeconds(Crosswords.TimeUntilRolloverSeconds + 1));
        _app.Until(() => Crosswords.CurrentPuzzleId != old && Crosswords.IsCurrentPuzzleStatusFetched);
        _app.Run(1);
        Assert.False(Crosswords.IsCurrentPuzzleDefinitionFetched);
        // Nobody leads from here to the screen.
        using var expected = new RecordedLog();
        _app.Stage.Tap(text: "Play");
        _app.Until(() => Crosswords.IsCurrentPuzzleDefinitionFetched);
    }

    /// <summary>By then he may write another word, or have solved it all.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_word_that_comes_late_leaves_the_player_where_he_writes_or_waits_for_the_next_crossword(bool isSolved)
    {
        Begin();
        var words = Crosswords.BoardModel!.AcrossWords;
        _app.Answers.Lost = static request =>
            request.RequestId == "post_purchase_and_use_powerup" ? Loss.Answer : Loss.Nothing;
        _ = Flow.PurchasePowerupAsync(CrosswordsUIManager.RevealWord);
        _app.Until(() => _app.Stage.HasText("On its way"));
        if (isSolved)
        {
            _app.Run(100);
            foreach (var word in words)
                Write(word.Word);
            _ = Flow.StartCompletionFlowAsync(100);
            _app.Until(() => Crosswords.IsCurrentPuzzleComplete);
        }
        else
            Cursor.GoToNextWord();
        var place = Cursor.Cell;
        _app.Answers.Lost = null;
        // It is asked for again after a while.
        _app.Run(100);
        Assert.False(Outbox.HasSomethingToSend);
        Assert.Equal(place, Cursor.Cell);
        Assert.Equal(
            isSolved ? 0 : words[0].Word.Length,
            Crosswords.Model.FilledCells.Count(static cell => cell.State == CellLetterState.FilledByReveal)
        );
        Assert.Equal(isSolved, Crosswords.TakeHelpLeft(CrosswordsUIManager.RevealWord));
    }

    [Theory]
    [InlineData(Loss.Request, 0)]
    [InlineData(Loss.Answer, 10)]
    public void Help_that_comes_too_late_costs_nothing_or_helps_with_the_next_crossword(Loss loss, int cost)
    {
        Begin();
        var coins = _app.Get<EconomyManager>().CoinBalance;
        _app.Answers.Lost = request => request.RequestId == "post_purchase_and_use_powerup" ? loss : Loss.Nothing;
        _ = Flow.PurchasePowerupAsync(CrosswordsUIManager.RevealLetters);
        _app.Until(() => _app.Stage.HasText("On its way"));

        _app = _app.Restart();
        _app.Clock.Advance(TimeSpan.FromDays(1));
        Begin();
        _app.Until(() => !Outbox.HasSomethingToSend);
        _app.Until(() => _app.Get<EconomyManager>().CoinBalance == coins - cost);
        Assert.Empty(Crosswords.Model.FilledCells);
        _app.Wait(Crosswords.FetchCurrentPuzzleDefinitionAsync());
        _app.Get<DialogManager>().SpawnDialogWithData<CrosswordsScreenViewModel>();
        _app.Run(1);
        Assert.Equal(cost == 0, _app.Stage.Has("Helpers/Letters/Price"));
        _ = Flow.PurchasePowerupAsync(CrosswordsUIManager.RevealLetters);
        _app.Until(() => Crosswords.Model.FilledCells.Count == 5);
        _app.Run(0.1);
        Assert.True(_app.Stage.Has("Helpers/Letters/Price"));
        Assert.Equal(coins - 10, _app.Get<EconomyManager>().CoinBalance);
    }

    [Fact]
    public void Help_that_an_older_version_has_asked_for_comes_and_is_paid_once()
    {
        Begin();
        var coins = _app.Get<EconomyManager>().CoinBalance;
        var game = Crosswords.Model.CurrentGame!.PuzzleId;
        var first = _app.Kit<IQSRService>()
            .Send<ProtoCoinProductBuyUseResponse>(
                new("post_purchase_and_use_powerup", "test")
                {
                    Service = _app.Kit<IQSRService>().Settings.HqxServer,
                    Method = "coin_products/purchase_and_use",
                    Parameters = new() { ["product_identifier"] = CrosswordsUIManager.RevealLetters },
                    IdempotencyKey = "old",
                },
                WebMethod.Post
            );
        Assert.True(_app.Wait(first).IsSuccessful);
        Crosswords.Change(model =>
            model.PendingHelp = new(game, CrosswordsUIManager.RevealLetters, "old", [new(0, 0), new(1, 0)])
        );
        _app.Run(6);

        _app = _app.Restart();
        Begin();
        _app.Until(() => Crosswords.Model.FilledCells.Count == 2);
        Assert.Null(Crosswords.Model.PendingHelp);
        _app.Until(() => _app.Get<EconomyManager>().CoinBalance == coins - 10);
    }

    [Fact]
    public void A_new_one_lies_there_as_soon_as_the_day_turns_though_the_player_was_still_at_the_old_one()
    {
        BeginOnScreen();
        _app.Run(4);
        Write("AB");
        Assert.True(Crosswords.IsCurrentPuzzleBegun);
        var old = Crosswords.CurrentPuzzleId;
        _app.Clock.Advance(TimeSpan.FromSeconds(Crosswords.TimeUntilRolloverSeconds + 1));
        _app.Until(() => Crosswords.CurrentPuzzleId != old);
        _app.Until(() => !_app.Get<DialogManager>().HasDialogs);
        Assert.False(Crosswords.IsCurrentPuzzleBegun);
    }

    [Fact]
    public void Testers_see_the_next_day_after_minutes_and_today_again_when_they_are_done()
    {
        Begin();
        var today = Crosswords.CurrentPuzzleId;
        Crosswords.SetDebugRolloverModeStartingDate(2024, 2, 30);
        Crosswords.SetDebugRolloverModeStartingDate(2024, 2, 28);
        Crosswords.SetDebugRolloverModeEnabled(true);
        _app.Until(() => Crosswords.IsCurrentPuzzleStatusFetched);
        Assert.Equal(new PuzzleId(2024, 2, 28), Crosswords.CurrentPuzzleId);
        _app.Wait(Crosswords.FetchCurrentPuzzleDefinitionAsync());
        var first = Crosswords.BoardModel!;
        Crosswords.DebugFillGridWithCorrectLetters();
        Assert.Equal(first.Cells.Count(char.IsLetter), Crosswords.Model.FilledCells.Count);

        _app.Clock.Advance(TimeSpan.FromMinutes(10));
        _app.Until(() => Crosswords.IsCurrentPuzzleStatusFetched);
        Assert.Equal(new PuzzleId(2024, 2, 29), Crosswords.CurrentPuzzleId);
        Assert.Empty(Crosswords.Model.FilledCells);
        _app.Wait(Crosswords.FetchCurrentPuzzleDefinitionAsync());
        Assert.NotEqual(first.Cells, Crosswords.BoardModel!.Cells);

        Crosswords.SetDebugRolloverModeEnabled(false);
        _app.Until(() => Crosswords.CurrentPuzzleId == today);
    }

    [Fact]
    public void The_back_end_counts_a_crossword_once_and_keeps_those_to_come()
    {
        Begin();
        var service = new CrosswordsService(Outbox);
        var today = Crosswords.CurrentPuzzleId!.Value;
        var tomorrow = new DateTime(today.Year, today.Month, today.Day).AddDays(1);
        _app.Clock.Advance(TimeSpan.FromSeconds(100));
        Assert.Equal(1, _app.Wait(service.CompletePuzzle(new(today.ToIdString(), 100))).ResponseValue!.Progress);
        Assert.Equal(1, _app.Wait(service.CompletePuzzle(new(today.ToIdString(), 100))).ResponseValue!.Progress);
        Assert.Equal(409, _app.Wait(service.CompletePuzzle(new(today.ToIdString(), 101))).Response!.Status);
        var next = new PuzzleId(tomorrow.Year, tomorrow.Month, tomorrow.Day);
        Assert.Equal(400, _app.Wait(service.CompletePuzzle(new(next.ToIdString(), 100))).Response!.Status);
        Assert.Equal(404, _app.Wait(service.FetchPuzzleDefinition(next)).Response!.Status);
        Assert.Equal(409, _app.Wait(service.CompletePuzzle(new("20240229", 100))).Response!.Status);
        Assert.Equal(404, _app.Wait(service.PurchasePowerup(new("", "everything", []), null)).Response!.Status);
    }

    [Fact]
    public void Letters_sparkle_however_quickly_they_are_written_anew()
    {
        BeginOnScreen();
        var (place, width) = (Cursor.Cell, Crosswords.BoardModel!.Width);
        var tile = _app.Stage.Find("Grid/Squares").Children[place.X + place.Y * width].Get<CrosswordsTileViewModel>()!;
        Write("A");
        _app.Run(0.1);
        Assert.Equal((8, 0), (tile.Sparkles.Count, tile.Dust.Count));
        Flow.PressKey("Backspace");
        _app.Run(0.1);
        Assert.Equal(8, tile.Dust.Count);
        Write("B");
        _app.Run(0.1);
        Assert.Equal(16, tile.Sparkles.Count);
    }

    [Fact]
    public void Whoever_wants_no_club_sees_the_offer_fade_and_can_not_join_any_more()
    {
        var progression = _app.Get<FeatureProgressionManager>();
        Begin();
        _app.Until(() => progression.IsFeatureProgressionReadyObservable.Value);
        progression.OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        _app.Until(() => _app.Get<GuildsManager>().IsEnabledAndFeatureUnlocked);
        _app.Get<DialogManager>()
            .SpawnDialogWithData<CrosswordsCompletionDialogViewModel>(Crosswords.Model.CurrentGame, true);
        _app.Run(1);
        var page = _app.Stage.Find("Choice").Above<CrosswordsCompletionDialogViewModel>()!;
        var skip = _app.Stage.Find("Choice/Skip").Box!.Position;
        _app.Stage.Tap("Choice/Skip");
        _app.Run(0.2);
        Assert.InRange(page.Offer.Alpha, 0.1f, 0.9f);
        Assert.False(_app.Stage.Has("Continue"));
        _app.Stage.Tap("Choice/Join");
        Assert.True(page.ClubsOneClickJoinButtonToggle);
        _app.Run(0.5);
        Assert.True(_app.Stage.CanTap("Continue"));
        Assert.False(_app.Stage.Has("Choice"));
        // By habit nobody joins a club.
        Assert.Equal(skip.Y, _app.Stage.Find("Continue").Box!.Position.Y, 0.1);
    }

    private static TestApp Make() =>
        new(static table =>
            table
                .AddAllBelowFeatures()
                .AddFeaturesBeside<GameUIManager>()
                .AddFeaturesBeside<StoreUIManager>()
                .AddFeaturesBeside<GuildsManager>()
                .AddFeaturesBeside<CrosswordsManager>()
        );

    private void Begin()
    {
        _ = new SceneObject("DialogRoot", box: false);
        _ = (Flow, _app.Get<EconomyManager>(), _app.Get<ExternalAssetManager>());
        _app.Play();
        _app.Until(() => Crosswords.IsCurrentPuzzleStatusFetched);
        _app.Wait(Crosswords.FetchCurrentPuzzleDefinitionAsync());
        Cursor.Begin();
    }

    private void BeginOnScreen()
    {
        Begin();
        _app.Get<DialogManager>().SpawnDialogWithData<CrosswordsScreenViewModel>();
        _app.Run(1);
    }

    /// <returns>The answer is on its way until the test ends that.</returns>
    private (Task<bool> Asked, TaskCompletionSource Late) AskForStatus()
    {
        var (isAnswered, late) = (false, new TaskCompletionSource());
        _app.Answers.Held = request =>
        {
            if (request.RequestId != "get_user_puzzles_status")
                return Task.CompletedTask;
            isAnswered = true;
            return late.Task;
        };
        var asked = Crosswords.FetchCurrentPuzzleStatusAsync();
        _app.Until(() => isAnswered);
        return (asked, late);
    }

    private void Write(string word)
    {
        foreach (var letter in word)
            Flow.PressKey($"{letter}");
    }
}
