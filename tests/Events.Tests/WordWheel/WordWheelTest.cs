using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Common.Events;
using Lexaloo.Common.Time;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.WordWheel;

public sealed class WordWheelTest : IDisposable
{
    private TestApp _app = Make();

    private WordWheelManager Wheel => _app.Get<WordWheelManager>();

    private Outbox Outbox => _app.Get<Outbox>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Words_that_were_played_without_a_connection_are_there_on_both_sides_and_nine_wheels_bring_one_box()
    {
        Begin();
        _app.Answers.Lost = static request =>
            request.RequestId == "post_casual_games_record_progress" ? Loss.Answer : Loss.Nothing;
        Complete(3);
        _app.Run(5);
        Assert.True(Outbox.HasSomethingToSend);

        _app = _app.Restart();
        Begin();
        _app.Until(() => !Outbox.HasSomethingToSend);
        Assert.Equal(3, Wheel.NumComplete);
        Complete(6);
        _app.Until(() => !Outbox.HasSomethingToSend);
        _ = _app.Get<EconomyManager>().FetchCurrentUserInventory();
        var boxes = _app.Get<MysteryBoxManager>();
        _app.Until(() => boxes.GetUnclaimedMysteryBoxes(packageIds: ["lxo3_mystery_box_word_wheel"]).Count() == 1);
    }

    [Theory]
    [InlineData(3, 1, false)]
    [InlineData(10, 0, true)]
    public void Wheels_that_were_solved_in_time_bring_their_box_in_the_next_week(int days, int boxes, bool isTooLate)
    {
        Begin();
        _app.Answers.Lost = static request =>
            request.RequestId == "post_casual_games_record_progress" ? Loss.Request : Loss.Nothing;
        Complete(9);
        _app.Run(1);
        _app.Clock.Advance(TimeSpan.FromDays(days + 1.5));
        _app = _app.Restart();
        _ = _app.Get<OutboxUIManager>();
        Begin();
        _app.Until(() => !Outbox.HasSomethingToSend && Wheel.NumComplete == 0);
        _app.Run(1);
        Assert.Equal(isTooLate, _app.Stage.HasText("That was over already"));
        var fetch = _app.Get<EconomyManager>().FetchCurrentUserInventory();
        _app.Until(() => fetch.IsCompleted);
        var won = _app.Get<MysteryBoxManager>().GetUnclaimedMysteryBoxes(packageIds: ["lxo3_mystery_box_word_wheel"]);
        Assert.Equal(boxes, won.Count());
    }

    [Fact]
    public void A_wheel_counts_for_the_day_on_which_it_was_solved_though_it_arrives_on_the_next()
    {
        Begin();
        _app.Answers.Lost = static request =>
            request.RequestId == "post_casual_games_record_progress" ? Loss.Request : Loss.Nothing;
        Complete(1);
        _app.Run(1);
        var day = GameDay.Of(_app.Clock.GetUtcNow()).ToUnixTimeSeconds();
        _app.Clock.Advance(TimeSpan.FromHours(12));
        _app = _app.Restart();
        Begin();
        Assert.NotEqual(day, GameDay.Of(_app.Clock.GetUtcNow()).ToUnixTimeSeconds());
        _app.Until(() => !Outbox.HasSomethingToSend);
        _app.Backend.Do(call => Assert.Equal(day, call.Data.Number($"select max(day) from goal_deeds")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_ninth_wheel_s_box_opens_by_itself_however_late_the_back_end_answers(bool isLost)
    {
        Begin();
        Complete(8);
        _app.Until(() => !Outbox.HasSomethingToSend);
        var dialogs = _app.Get<DialogManager>();
        dialogs.SpawnDialogWithData<WordWheelScreenViewModel>(9);
        _app.Run(1);
        var answer = new TaskCompletionSource();
        _app.Answers.Held = request => IsProgress(request) && !isLost ? answer.Task : Task.CompletedTask;
        _app.Answers.Lost = request => IsProgress(request) && isLost ? Loss.Request : Loss.Nothing;
        var screen = dialogs.DialogStack.GetDialog<WordWheelScreenViewModel>()!;
        foreach (var word in Wheel.Puzzles[8].Board!.WordObjs)
            screen.Play((string)word[0]!);
        // The wheel is celebrated for less long.
        _app.Run(3);
        Assert.False(_app.Stage.HasText("All wheels complete!"));
        answer.SetResult();
        if (isLost)
        {
            _app.Until(() => _app.Stage.HasText("Your prize is waiting"));
            _app.Stage.Tap(text: "OK");
            _app.Until(() => _app.Stage.HasText("All wheels complete!"));
            _app.Run(1);
            _app.Answers.Lost = null;
            _app.Stage.Tap("Close");
            // It is sent again after a while.
            _app.Run(30);
        }
        _app.Until(() => dialogs.DialogStack.GetDialog<RewardsDialogViewModel>() is not null);

        static bool IsProgress(QSRRequest request) => request.RequestId == "post_casual_games_record_progress";
    }

    [Fact]
    public void The_first_hint_is_free_and_the_next_is_paid_once_though_its_answer_is_lost_and_the_game_ends()
    {
        Begin();
        var coins = _app.Get<EconomyManager>().CoinBalance;
        Hint("OK");
        Assert.Single(Wheel.Puzzles[0].Moves!);
        _app.Answers.Lost = static request =>
            request.RequestId == "post_casual_games_power_up" ? Loss.Answer : Loss.Nothing;
        Hint("10");
        Assert.Single(Wheel.Puzzles[0].Moves!);
        Assert.True(_app.Stage.HasText("On its way"));

        _app = _app.Restart();
        Begin();
        _app.Until(() => Wheel.Puzzles[0].Moves!.Count == 2 && !Outbox.HasSomethingToSend);
        _app.Until(() => _app.Get<EconomyManager>().CoinBalance == coins - 10);
    }

    [Fact]
    public void A_hint_whose_answer_comes_only_in_the_next_week_is_there_for_its_wheels()
    {
        Begin();
        Hint("OK");
        _app.Answers.Lost = static request =>
            request.RequestId == "post_casual_games_power_up" ? Loss.Answer : Loss.Nothing;
        Hint("10");

        _app.Skip(TimeSpan.FromDays(7));
        _app = _app.Restart();
        Begin();
        _app.Until(() => !Outbox.HasSomethingToSend);
        Assert.Equal(1, Wheel.HintsLeft);
    }

    /// <summary>Any goal that is reached makes them anew.</summary>
    [Fact]
    public void A_hint_shows_its_letter_though_news_of_the_wheels_came_while_the_player_read_what_it_is()
    {
        Begin();
        _ = _app.Get<WordWheelUIManager>().PurchaseHintFlow(1);
        _app.Run(1);
        GameEventBus.Instance.Dispatch(new ChallengesUpdatedEvent([]));
        _app.Stage.Tap(text: "OK");
        _app.Run(1);
        Assert.Single(Wheel.Puzzles[0].Moves!);
    }

    /// <summary>Of two versions of a wheel the longer one stays.</summary>
    [Fact]
    public void What_another_device_has_not_found_leaves_the_grid_when_that_has_found_more()
    {
        Begin();
        var words = Wheel.Puzzles[0].Board!.WordObjs.Select(static one => (string)one[0]!).ToArray();
        _app.Get<DialogManager>().SpawnDialogWithData<WordWheelScreenViewModel>(1);
        _app.Run(1);
        _app.Answers.Lost = static request =>
            request.RequestId == "post_casual_games_record_progress" ? Loss.Request : Loss.Nothing;
        Wheel.Play(Wheel.Puzzles[0], words[0]);
        _app.Run(1);
        var others = new JArray(words[1], words[2]);
        var player = _app.Get<UserManager>().CurrentUserId;
        _app.Backend.Do(call =>
        {
            var week = GameDay.WeekOf(call.Now).ToUnixTimeSeconds();
            call.Data.Run($"insert into word_wheels values ({player.Value}, {week}, 1, {others.ToString()}, false, 0)");
        });
        _app.Wait(Wheel.FetchWheels());
        _app.Run(1);
        var state = Wheel.StateOf(Wheel.Puzzles[0]);
        Assert.Equal([.. others.Select(static word => (string)word!)], state.WordsOnBoard);
        Assert.Equal(
            state.Filled.Count,
            _app.Stage.Find("Grid").Below<WordWheelCellViewModel>().Count(static cell => cell.IsFilled)
        );
    }

    /// <summary>Also when the second tap on the button comes at once.</summary>
    [Fact]
    public void No_letter_lies_under_another_after_shuffling()
    {
        Begin();
        _app.Get<DialogManager>().SpawnDialogWithData<WordWheelScreenViewModel>(1);
        _app.Run(1);
        var tiles = _app.Stage.Find("Wheel").Below<WordWheelTileViewModel>().ToList();
        for (var times = 0; times < 20; times++)
        {
            _app.Stage.Tap("Shuffle");
            _app.Run(0.05);
            _app.Stage.Tap("Shuffle");
            _app.Run(1);
            Assert.Distinct(tiles.Select(static tile => tile.Place.LocalPosition));
        }
    }

    [Fact]
    public void Who_is_through_buys_the_next_wheels_and_a_day_after_the_last_ones_three_more_are_free()
    {
        // Monday noon.
        _app.Skip(TimeSpan.FromDays(4.5));
        Begin();
        var coins = _app.Get<EconomyManager>().CoinBalance;
        Assert.Null(Wheel.PuzzlePricingInfo);
        for (var phase = 1; phase <= 3; phase++)
        {
            Complete(3);
            _app.Until(() => !Outbox.HasSomethingToSend);
            Assert.Null(Wheel.FirstPlayable);
            if (phase < 3)
                Buy();
        }
        Assert.Equal((coins - 40, 9), (_app.Get<EconomyManager>().CoinBalance, Wheel.Puzzles.Count));

        Buy();
        Assert.Equal((coins - 60, 12), (_app.Get<EconomyManager>().CoinBalance, Wheel.Puzzles.Count));
        Complete(3);
        _app.Until(() => !Outbox.HasSomethingToSend);
        Assert.InRange(Wheel.SecondsUntilUnlock, 23 * 60 * 60, 24 * 60 * 60);

        _app.Skip(TimeSpan.FromDays(1));
        _app.Until(() => Wheel.Puzzles.Count == 15);
        Assert.Equal((13, coins - 60), (Wheel.FirstPlayable!.Number, _app.Get<EconomyManager>().CoinBalance));
        Assert.Equal(15, Wheel.Puzzles.Select(static one => (string)one.Board!.WordObjs[0][0]!).Distinct().Count());
    }

    [Fact]
    public void Wheels_are_for_sale_once_their_price_is_known()
    {
        // Tuesday noon. On Monday they cost a scene.
        _app.Skip(TimeSpan.FromDays(5.5));
        var prices = new TaskCompletionSource();
        _app.Answers.Held = request => request.RequestId == "get_packages_index" ? prices.Task : Task.CompletedTask;
        Begin();
        Complete(6);
        _app.Get<DialogManager>().SpawnDialogWithData<WordWheelEventDialogViewModel>(false);
        _app.Run(1);
        Assert.False(_app.Stage.Has("WordWheelDialog/Unlock"));
        prices.SetResult();
        _app.Until(() => _app.Stage.Has("WordWheelDialog/Unlock"));
        Assert.Equal("20", _app.Stage.Text("WordWheelDialog/Unlock"));
    }

    [Fact]
    public void After_a_newer_game_has_brought_other_wheels_completed_ones_are_complete_and_begun_ones_begin_anew()
    {
        Begin();
        Complete(1);
        Wheel.Play(Wheel.Puzzles[1], (string)Wheel.Puzzles[1].Board!.WordObjs[1][0]!);
        _app.Until(() => !Outbox.HasSomethingToSend);
        // The older game had the last two of these wheels in the first places.
        foreach (var (now, then) in Wheel.Puzzles.Take(2).Zip(Wheel.Puzzles.TakeLast(2)))
        {
            var words = then.Board!.WordObjs.Select(static one => one[0]).Take(now.Moves!.Count);
            (now.Board, now.Moves) = (then.Board, new JArray(words));
            _app.Backend.Do(call =>
                call.Data.Run($"update word_wheels set moves = {now.Moves.ToString()} where puzzle = {now.Number}")
            );
        }
        // That stores them.
        Assert.True(Wheel.TakeFirstSight(WordWheelFlags.SeenBonusDialog));

        _app = _app.Restart();
        Begin();
        Assert.Equal((1, 2), (Wheel.NumComplete, Wheel.FirstPlayable!.Number));
        Assert.Empty(Wheel.Puzzles[1].Moves ?? []);
        Complete(8);
        _app.Until(() => !Outbox.HasSomethingToSend);
        var boxes = _app.Get<MysteryBoxManager>();
        _ = _app.Get<EconomyManager>().FetchCurrentUserInventory();
        _app.Until(() => boxes.GetUnclaimedMysteryBoxes(packageIds: ["lxo3_mystery_box_word_wheel"]).Count() == 1);
    }

    /// <param name="days">So long his machine sleeps on.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(4)]
    public void Whoever_still_plays_when_the_event_ends_learns_that(int days)
    {
        Begin();
        _app.Get<DialogManager>().SpawnDialogWithData<WordWheelScreenViewModel>(1);
        _app.Run(6);
        _app.Skip(TimeSpan.FromSeconds(Wheel.EventEndsAt - TimeUtils.ServerUnix()) + TimeSpan.FromDays(days));
        _app.Until(() => _app.Stage.HasText("Time’s up!"));
        _app.Run(4);
        Assert.False(_app.Get<DialogManager>().HasDialogs);
    }

    [Fact]
    public void Whoever_agrees_to_pay_for_more_wheels_when_the_event_has_ended_learns_that_and_keeps_his_coins()
    {
        // Friday noon, when all of the event's own wheels are open, and three more as soon as they are complete.
        _app.Skip(TimeSpan.FromDays(8.5));
        Begin();
        Complete(9);
        _app.Until(() => Wheel.Puzzles.Count == 12);
        Complete(3);
        _app.Until(() => !Outbox.HasSomethingToSend);
        var coins = _app.Get<EconomyManager>().CoinBalance;
        _ = _app.Get<WordWheelUIManager>().UnlockPuzzlesFlow(Wheel.PuzzlePricingInfo!);
        _app.Run(1);
        _app.Skip(TimeSpan.FromSeconds(Wheel.EventEndsAt - TimeUtils.ServerUnix()));
        _app.Stage.Tap(text: "20");
        _app.Run(5);
        Assert.True(_app.Stage.HasText("This offer is over"));
        Assert.Equal(coins, _app.Get<EconomyManager>().CoinBalance);
    }

    [Fact]
    public void A_free_hint_beckons_again_ten_seconds_after_a_word()
    {
        Begin();
        var dialogs = _app.Get<DialogManager>();
        dialogs.SpawnDialogWithData<WordWheelScreenViewModel>(1);
        _app.Run(1);
        var screen = dialogs.DialogStack.GetDialog<WordWheelScreenViewModel>()!;
        foreach (var word in new[] { (string)Wheel.Puzzles[0].Board!.WordObjs[0][0]!, "A" })
        {
            screen.BeginWord();
            screen.Play(word);
            _app.Run(9.5);
            Assert.Equal(1, screen.HintButton.Place.LocalScale.X);
            _app.Run(0.7);
            Assert.True(screen.HintButton.Place.LocalScale.X > 1);
        }
    }

    [Fact]
    public void A_link_opens_the_next_wheel_unless_it_is_of_another_week()
    {
        Begin();
        var flow = _app.Get<WordWheelUIManager>();
        Assert.NotNull(flow.GoalOf(new() { LxContentIdentifier = 1 }).Refusal);
        Assert.Equal(LinkGoal.Elsewhere, flow.GoalOf(new()));
        _ = flow.ExecuteDeepLink(new() { LxShowGame = true });
        _app.Run(1);
        Assert.True(_app.Stage.Has("WheelTile_05"));
    }

    [Theory]
    [InlineData("en", true)]
    [InlineData("de", false)]
    public void A_long_press_tells_what_a_word_means_if_that_is_known(string language, bool isTold)
    {
        Begin();
        var wheel = Wheel.Puzzles[0];
        var word = wheel.Board!.WordObjs[0];
        Wheel.Play(wheel, (string)word[0]!);
        var dialogs = _app.Get<DialogManager>();
        dialogs.SpawnDialogWithData<WordWheelScreenViewModel>(1);
        _app.Run(1);
        wheel.Locale = language;
        dialogs.DialogStack.GetDialog<WordWheelScreenViewModel>()!.ShowMeaning(new((int)word[1]!, (int)word[2]!));
        _app.Run(2);
        Assert.Equal(isTold, dialogs.DialogStack.GetDialog<DictionaryPreviewDialogViewModel>() is not null);
    }

    [Fact]
    public void A_letter_that_comes_while_something_covers_the_wheel_lies_there_afterwards()
    {
        Begin();
        var dialogs = _app.Get<DialogManager>();
        dialogs.SpawnDialogWithData<WordWheelScreenViewModel>(1);
        _app.Run(1);
        var screen = dialogs.DialogStack.GetDialog<WordWheelScreenViewModel>()!;
        screen.Object.Active = false;
        var word = (string)Wheel.Puzzles[0].Board!.WordObjs[0][0]!;
        Wheel.Play(Wheel.Puzzles[0], word);
        _app.Run(1);
        screen.Object.Active = true;
        _app.Run(1);
        Assert.Equal(
            word.ToUpperInvariant().Order(),
            screen.Object.Below<WordWheelCellViewModel>().SelectMany(static cell => cell.Letter).Order()
        );
    }

    private static TestApp Make() =>
        new(static table =>
            table
                .AddAllBelowFeatures()
                .AddFeaturesBeside<GameUIManager>()
                .AddFeaturesBeside<StoreUIManager>()
                .AddFeaturesBeside<GuildsManager>()
                .AddFeaturesBeside<WordWheelManager>()
        );

    private void Begin()
    {
        _ = new SceneObject("DialogRoot", box: false);
        _ = (_app.Get<WordWheelUIManager>(), _app.Get<EconomyManager>(), _app.Get<ExternalAssetManager>());
        _app.Play();
        _app.Until(() => Wheel.Puzzles.Count == 9);
        Assert.True(_app.Wait(Wheel.PrepareWords(Wheel.Puzzles[0])));
    }

    /// <summary>The price may be a scene, but coins do as well.</summary>
    private void Buy() =>
        Assert.Equal(
            Verdict.Taken,
            _app.Wait(Wheel.Unlock(Wheel.PuzzlePricingInfo!.PackageModel ?? Wheel.FallbackPricingInfo.PackageModel!))
        );

    private void Complete(int puzzles)
    {
        for (; puzzles > 0; puzzles--)
        {
            WordWheelPuzzleData puzzle = Wheel.FirstPlayable!;
            // Nobody finds more than a word a second.
            _app.Skip(TimeSpan.FromSeconds(puzzle.Board!.WordObjs.Count));
            foreach (var word in puzzle.Board!.WordObjs)
                Wheel.Play(puzzle, (string)word[0]!);
        }
    }

    private void Hint(string consent)
    {
        _ = _app.Get<WordWheelUIManager>().PurchaseHintFlow(Wheel.Puzzles[0].Number);
        _app.Run(1);
        _app.Stage.Tap(text: consent);
        _app.Run(5);
    }
}
