using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Simulation.Board;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.WordSearch;

public sealed class WordSearchTest : IDisposable
{
    private TestApp _app = Make();

    private WordSearchManager Search => _app.Get<WordSearchManager>();

    private Outbox Outbox => _app.Get<Outbox>();

    public void Dispose() => _app.Dispose();

    [Theory]
    [InlineData(5, 0, 5, 0)]
    [InlineData(5, 2, 5, 0)]
    [InlineData(5, 3, 5, 5)]
    [InlineData(-4, 4, -4, 4)]
    [InlineData(1, -6, 0, -6)]
    [InlineData(0, 0, 0, 0)]
    public void A_finger_is_led_in_one_of_eight_directions(int x, int y, int expectedX, int expectedY) =>
        Assert.Equal(
            new Coord(10 + expectedX, 10 + expectedY),
            WordSearchLettersViewModel.Snap(new(10, 10), new(10 + x, 10 + y))
        );

    [Fact]
    public void A_word_counts_once_and_in_both_directions()
    {
        Begin();
        var word = Search.BoardModel!.WordsLeftToFind.First();
        var backwards = new HighlightedWordModel(string.Concat(word.Word.Reverse()), word.End, word.Start);
        Assert.Equal(word.Word, Search.GetFoundWordFromSelectedWord(backwards)?.Word);
        Search.SaveFoundWord(word);
        Assert.Null(Search.GetFoundWordFromSelectedWord(backwards));
        Assert.Null(Search.GetFoundWordFromSelectedWord(word));
    }

    [Fact]
    public void A_word_that_was_found_stays_found_where_an_update_has_hidden_it()
    {
        Begin();
        Search.SaveFoundWord(Search.BoardModel!.WordsLeftToFind.First());
        _app.Backend.Do(static call =>
        {
            var puzzle = JObject.Parse(call.Data.Text($"select puzzle from kept_puzzles")!);
            puzzle["Rows"] = new JArray(puzzle["Rows"]!.Reverse());
            call.Data.Run($"update kept_puzzles set puzzle = {puzzle.ToString()}");
        });
        // As on the player's next device.
        Search.Model.Board = null;
        _app.Wait(Search.FetchWordSearchPuzzle());
        var found = Assert.Single(Search.BoardModel!.WordsFound);
        Assert.Equal(found.Word, WordSearchHelper.Read(Search.BoardModel, found.Start, found.End));
    }

    /// <summary>The answer comes late, or the game ends while the last word is celebrated.</summary>
    [Theory]
    [InlineData(Loss.Answer)]
    [InlineData(Loss.Nothing)]
    public void The_third_brings_coins_and_shows_them_though_the_game_ended_with_it(Loss loss)
    {
        Begin();
        var coins = _app.Get<EconomyManager>().CoinBalance;
        for (var day = 0; day < 3; day++)
        {
            Solve();
            if (day == 2)
                _app.Answers.Lost = request =>
                    request.RequestId == "put_complete_word_search_puzzle" ? loss : Loss.Nothing;
            if (day < 2 || loss != Loss.Nothing)
                _ = Search.CompleteWordSearchPuzzle();
            _app.Run(5);
            Assert.Equal((day + 1, 3), Search.RewardProgress);
            if (day == 2)
                break;
            Assert.Equal(day + 1, Search.Model.NumPuzzlesComplete);
            Assert.False(Search.IsPuzzleReadyToPlay);
            _app.Clock.Advance(TimeSpan.FromSeconds(Search.TimeToRolloverSeconds + 1));
            _app.Until(() => Search.IsPuzzleReadyToPlay);
        }
        Assert.Equal(loss != Loss.Nothing, Outbox.HasSomethingToSend);

        _app = _app.Restart();
        Begin();
        _app.Until(() => _app.Get<DialogManager>().DialogStack.GetDialog<RewardsDialogViewModel>() is not null);
        _app.Until(() => Search.Model.NumPuzzlesComplete == 3);
        Assert.Equal((0, 4), Search.RewardProgress);
        _app.Until(() => _app.Get<EconomyManager>().CoinBalance == coins + 10);
    }

    [Fact]
    public void The_last_word_counts_though_the_game_ends_with_it()
    {
        Begin();
        Solve();
        _app.Run(0.5);
        _app = _app.Restart();
        Begin();
        _app.Until(() => Search.Model.NumPuzzlesComplete == 1 && !Outbox.HasSomethingToSend);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_solved_one_stays_among_those_though_an_older_answer_comes_after_it(bool countsLate)
    {
        Begin();
        _app.Run(5);
        if (countsLate)
        {
            _app.Answers.Lost = static request =>
                request.RequestId == "put_complete_word_search_puzzle" ? Loss.Request : Loss.Nothing;
            SolveAndTell();
        }
        var (isAnswered, late) = (false, new TaskCompletionSource());
        _app.Answers.Held = request =>
        {
            if (request.RequestId != "get_word_search_puzzle")
                return Task.CompletedTask;
            isAnswered = true;
            return late.Task;
        };
        _ = Search.FetchWordSearchPuzzle();
        _app.Until(() => isAnswered);
        _app.Answers.Lost = null;
        if (countsLate)
            _ = Outbox.SendNow();
        else
            SolveAndTell();
        _app.Until(() => !Outbox.HasSomethingToSend);
        late.SetResult();
        _app.Run(1);
        Assert.Equal((1, 3), Search.RewardProgress);

        void SolveAndTell()
        {
            Solve();
            _ = Search.CompleteWordSearchPuzzle();
            _app.Run(5);
        }
    }

    [Fact]
    public void The_next_one_stays_though_its_day_began_while_the_last_word_was_celebrated()
    {
        Begin();
        Solve();
        _app.Until(() => !Outbox.HasSomethingToSend);
        _app.Clock.Advance(TimeSpan.FromSeconds(Search.TimeToRolloverSeconds + 1));
        _app.Until(() => Search.IsPuzzleReadyToPlay);
        _app.Wait(Search.CompleteWordSearchPuzzle());
        Assert.True(Search.IsPuzzleReadyToPlay);
    }

    [Fact]
    public void The_first_hint_is_a_gift_and_the_next_one_costs_coins()
    {
        Begin();
        var economy = _app.Get<EconomyManager>();
        _app.Until(() => Search.HintRemainingInventory == 1);
        var coins = economy.CoinBalance;
        for (var hints = 1; hints <= 2; hints++)
        {
            var hint = _app.Get<WordSearchUIManager>().AttemptShowHint();
            _app.Until(() => hint.IsCompleted);
            Assert.Equal(hints, Search.BoardModel!.HintData.Sum(static hint => hint.Indices.Count));
        }
        Assert.Equal((coins - 10, 0), (economy.CoinBalance, Search.HintRemainingInventory));
        _app.Answers.Lost = static request => request.RequestId == "use_power_up" ? Loss.Answer : Loss.Nothing;
        _ = _app.Get<WordSearchUIManager>().AttemptShowHint();
        _app.Until(() => _app.Stage.HasText("On its way"));
    }

    [Fact]
    public void A_hint_has_no_price_until_that_is_known()
    {
        var prices = new TaskCompletionSource();
        _app.Answers.Held = request => request.RequestId == "get_packages_index" ? prices.Task : Task.CompletedTask;
        Begin();
        Search.MarkFtueInfoDialogSeen();
        _app.Until(() => Search.HintRemainingInventory == 1);
        _ = _app.Get<WordSearchUIManager>().AttemptShowHint();
        _app.Until(() => Search.HintRemainingInventory == 0);
        _app.Get<DialogManager>().SpawnDialogWithData<WordSearchScreenViewModel>();
        _app.Run(1);
        Assert.False(_app.Stage.Has("HintPrice"));
        prices.SetResult();
        _app.Until(() => _app.Stage.Has("HintPrice"));
        Assert.Equal("10", _app.Stage.Text("HintPrice/Cost"));
    }

    [Fact]
    public void The_next_hint_shows_its_price_as_soon_as_the_last_one_is_used()
    {
        Begin();
        Search.MarkFtueInfoDialogSeen();
        _app.Until(() => Search.HintRemainingInventory == 1);
        _app.Get<DialogManager>().SpawnDialogWithData<WordSearchScreenViewModel>();
        _app.Run(2);
        Assert.False(_app.Stage.Has("HintPrice"));
        var inventory = new TaskCompletionSource();
        _app.Answers.Held = request => request.Method == "inventory_items" ? inventory.Task : Task.CompletedTask;
        _app.Stage.Tap("WordSearch/Screen/Sheet/Panel/Hint");
        _app.Until(() => Search.HintRemainingInventory == 0);
        _app.Run(1);
        Assert.Equal("10", _app.Stage.Text("HintPrice/Cost"));
    }

    [Fact]
    public void Whoever_still_searches_when_the_day_turns_learns_that_and_finds_the_next_one()
    {
        Begin();
        Search.MarkFtueInfoDialogSeen();
        var old = Search.BoardModel!.Id;
        _app.Get<DialogManager>().SpawnDialogWithData<WordSearchScreenViewModel>();
        _app.Run(1);
        _app.Clock.Advance(TimeSpan.FromSeconds(Search.TimeToRolloverSeconds + 1));
        _app.Until(() => Search.BoardModel is { } next && next.Id != old);
        _app.Run(0.5);
        Assert.True(_app.Stage.HasText("Time’s up!"));
        _app.Run(4);
        Assert.False(_app.Get<DialogManager>().HasDialogs);
    }

    [Fact]
    public void The_clock_stands_still_while_the_player_looks_at_something_else()
    {
        Begin();
        Search.MarkFtueInfoDialogSeen();
        var dialogs = _app.Get<DialogManager>();
        var screen = dialogs.SpawnDialogWithData<WordSearchScreenViewModel>()!;
        _app.Run(4);
        var other = dialogs.SpawnStandardErrorDialog()!;
        _app.Run(30);
        other.Close();
        _app.Run(4);
        screen.Close();
        _app.Run(1);
        Assert.InRange(Search.BoardModel!.TimeSpentOnPuzzle, 5, 9);
    }

    [Fact]
    public void A_second_finger_doesnt_end_the_word_of_the_first()
    {
        Begin();
        Search.MarkFtueInfoDialogSeen();
        var screen = _app.Get<DialogManager>().SpawnDialogWithData<WordSearchScreenViewModel>()!;
        _app.Until(() => _app.Stage.Has("WordSearchLetter_90"));
        _app.Run(1);
        _app.Stage.Put("WordSearchLetter_01", finger: 0);
        _app.Stage.Put("WordSearchLetter_12", finger: 1);
        _app.Stage.Lift(finger: 1);
        Assert.Equal(
            $"{Search.BoardModel!.Rows[0][0]}",
            screen.Dialog!.Get<WordSearchScreenViewModel>()!.CurrentBuiltWord
        );
        _app.Stage.Lift(finger: 0);
        Assert.Equal("", screen.Dialog!.Get<WordSearchScreenViewModel>()!.CurrentBuiltWord);
    }

    [Fact]
    public void New_players_go_on_to_the_next_one_at_once_or_wait_for_its_time()
    {
        var later = _app.Clock.GetUtcNow().AddMinutes(10);
        _app.Answers.Answer("get_word_search_puzzle", Describe("CAT", DateTimeOffset.UnixEpoch));
        _app.Answers.Answer(
            "put_complete_word_search_puzzle",
            Describe("DOG", DateTimeOffset.UnixEpoch),
            Describe("COW", later)
        );
        Begin();
        Search.MarkFtueInfoDialogSeen();
        _app.Get<DialogManager>().SpawnDialogWithData<WordSearchScreenViewModel>();
        foreach (var (word, next) in new[] { ("CAT", "DOG"), ("DOG", "Next word search") })
        {
            _app.Until(() => _app.Stage.Has("WordSearchLetter_03"));
            _app.Run(1);
            _app.Stage.Drag("WordSearchLetter_03", "WordSearchLetter_01");
            Assert.Equal(word, _app.Stage.Text("BuiltWord"));
            _app.Until(() => _app.Stage.Has("Continue"));
            _app.Run(1);
            if (next == "DOG")
                _app.Stage.Tap("Continue");
            _app.Until(() => _app.Stage.HasText(next));
        }
        Assert.Equal("colors_COW", _app.Get<WordSearchColorDLCSystem>().GetThemeKey(null));
        Assert.False(Search.IsPuzzleReadyToPlay);
        _app.Clock.Advance(TimeSpan.FromMinutes(11));
        Assert.True(Search.IsPuzzleReadyToPlay);
        _app.Until(() => !_app.Stage.HasText("Next word search"));

        static string Describe(string word, DateTimeOffset locked) =>
            $$"""
                {"data": {
                    "lockedUntilTimestamp": "{{locked:yyyy-MM-ddTHH:mm:ssZ}}",
                    "puzzleData": {"id": "{{word}}", "category": "Animals", "wordsToFind": ["{{word}}"],
                        "theme": {"colorThemeKey": "colors_{{word}}"}, "gameBoard": {
                        "rows": [{"columns": ["{{word[0]}}", "{{word[1]}}", "{{word[2]}}"]}]
                    } }
                } }
                """;
    }

    private static TestApp Make() =>
        new(
            static table =>
                table
                    .AddAllBelowFeatures()
                    .AddFeaturesBeside<GameUIManager>()
                    .AddFeaturesBeside<StoreUIManager>()
                    .AddFeaturesBeside<GuildsManager>()
                    .AddFeaturesBeside<WordSearchManager>()
                    .AddThemes(),
            content: TestContent.DailyWordSearch
        );

    private void Begin()
    {
        _ = new SceneObject("DialogRoot", box: false);
        _ = (_app.Get<WordSearchUIManager>(), _app.Get<EconomyManager>(), _app.Get<ExternalAssetManager>());
        _app.Play();
        _app.Until(() => Search.BoardModel is not null);
    }

    private void Solve()
    {
        foreach (var word in Search.BoardModel!.WordsLeftToFind.ToList())
            Search.SaveFoundWord(word);
    }
}
