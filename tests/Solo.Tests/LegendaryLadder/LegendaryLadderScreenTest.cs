/*
 * Checks the screens of the ladder event against a back end that the tests change directly, by
 * queries and by the features of a call. Each test asks for the managers first, moves the clock to
 * a time when the event runs, and logs in after that. Answers can be held back or lost by request,
 * which brings about the states between a request and its answer. Dialogs and runs are then
 * followed by stepping the app until a text or a value appears.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Solo;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Solo;

public sealed class LegendaryLadderScreenTest : IDisposable
{
    // Not the whole ladder fits on it.
    private readonly TestApp _app = new(
        static table =>
            table
                .AddAllBelowFeatures()
                .AddFeaturesBeside<UserViewModel>()
                .AddFeaturesBeside<GameboardViewModel>()
                .AddThemes()
                .AddStore()
                .AddLegendaryLadder(),
        device: Device.ShortPhone375
    );

    public void Dispose() => _app.Dispose();

    [Fact]
    public void The_score_for_the_top_leads_there()
    {
        var ladder = Open();
        _app.Run(2);
        _app.Stage.Tap(text: "Got it");
        _app.Run(2);
        _app.Stage.Press(Key.Back);
        _app.Run(1);
        _app.Stage.Press(Key.Back);
        _app.Run(1);
        // Opponents count from 0, so the last index is the top.
        var score = ladder.GetGameTargetScore(ladder.NumberOfBots - 1);
        Assert.Equal($"{score}", _app.Stage.Text("Goal/TopScore"));
        // The 7 is out of view before the tap and in view after it, which proves that the list has
        // moved. On a device that holds the whole ladder this would fail.
        Assert.False(_app.Stage.HasText("7"));
        _app.Stage.Tap("Goal");
        _app.Run(2);
        Assert.True(_app.Stage.HasText("7"));
    }

    [Fact]
    public void It_shows_no_number_of_coins_before_that_is_told()
    {
        var told = new TaskCompletionSource();
        // Holds back the two answers that could tell the number, and lets the others through at
        // once. It has to be in place before Open, which logs in.
        _app.Answers.Held = request =>
            request.RequestId is "get_inventory_items" or "get_games" ? told.Task : Task.CompletedTask;
        Open();
        _app.Run(1);
        // Empty and not 0, which would look like a real balance.
        Assert.Equal("", _app.Stage.Text("Wallet/Coins/Count"));
        told.SetResult();
        _app.Until(() => _app.Stage.Text("Wallet/Coins/Count") == "100");
    }

    [Fact]
    public void Each_box_says_what_it_was_won_for()
    {
        var ladder = _app.Get<LegendaryLadderManager>();
        // Asked for before the login, so that they exist when its answers come.
        _ = (_app.Get<ExternalAssetManager>(), _app.Get<LegendaryLadderUIManager>());
        _app.Clock.Advance(TimeSpan.FromDays(5));
        var player = _app.Play();
        _app.Backend.Do(call =>
        {
            Add(ClaimType.LegendaryLadderNormal, "mystery_box_ladder_targets");
            Add(ClaimType.LegendaryLadderBonus, "mystery_box_ladder_opponents");

            void Add(ClaimType type, string box) =>
                call.Feature<Wallet>().AddClaimable(call, player, box, box, new() { ClaimType = new(type) });
        });
        _app.Get<EconomyManager>().FetchCurrentUserInventory();
        // Both boxes have to be known first, or the opening could miss one.
        _app.Until(() => ladder.GetUnclaimedMysteryBoxes().Count() == 2);
        _ = _app.Get<LegendaryLadderUIManager>().OpenWaitingBoxes();
        // The box for the scores comes first. Its text has to show before Continue leads on to the
        // one for the opponents.
        _app.Until(() => _app.Stage.HasText("You reached every score!"));
        _app.Until(() => _app.Stage.HasText("All yours"));
        _app.Run(1);
        _app.Stage.Tap("Buttons/Continue");
        _app.Until(() => _app.Stage.HasText("You beat them all!"));
    }

    [Fact]
    public void No_power_is_asked_for_that_was_picked_on_another_device()
    {
        var ladder = _app.Get<LegendaryLadderManager>();
        _ = (_app.Get<ExternalAssetManager>(), _app.Get<LegendaryLadderUIManager>());
        _app.Clock.Advance(TimeSpan.FromDays(5));
        _app.Play();
        _app.Until(() => ladder.IsChallengeActive);
        Assert.Equal(Verdict.Taken, _app.Wait(ladder.StartRunAsync()));
        var game = _app.Wait(ladder.CreateGame(0))!;
        // Brings the powers to choose from, which the dialog and the lines below need.
        _app.Wait(ladder.FetchChallengeForUpdate());
        var question = _app.Get<DialogManager>()
            .SpawnDialogWithData<LegendaryLadderSelectAbilityViewModel>(game, null)!;
        _app.Run(2);
        Assert.True(_app.Stage.HasText("Pick a power"));
        var power = ladder.NormalAbilityChoices!.Abilities[0].Id;
        // The number before the choice, to compare with at the end.
        var rules = game.GameData.ExtraRules!.Count;
        // Does what a choice on another device leaves behind: the power on the level, and the
        // game's data changed by those who listen and then saved. This app hears of it by its next
        // fetch.
        _app.Backend.Do(call =>
        {
            call.Data.Run($"update ladder_levels set chosen = {power}");
            var stored = call.Feature<GameStore>().Find(call, game.Id!.Value)!;
            call.Tell(new GameDataSent(stored, new()));
            call.Feature<GameStore>().Save(call, stored);
        });
        _app.Wait(ladder.FetchChallengeForUpdate());
        // Nobody taps here; the dialog has to close by itself once the choice is known.
        _app.Until(() => question.WhenClosed.IsCompleted);
        // One more rule, for one power.
        Assert.Equal(rules + 1, game.GameData.ExtraRules.Count);
    }

    [Fact]
    public void Whoever_has_paid_for_a_run_and_heard_nothing_of_it_goes_on_with_it()
    {
        var (ladder, economy) = (_app.Get<LegendaryLadderManager>(), _app.Get<EconomyManager>());
        _ = (_app.Get<ExternalAssetManager>(), _app.Get<LegendaryLadderUIManager>());
        _app.Clock.Advance(TimeSpan.FromDays(5));
        var player = _app.Play();
        _app.Until(() => ladder.IsChallengeActive);
        var price = ladder.EntryCost;
        _app.Backend.Do(call =>
        {
            // One finished run for each free entry uses them up. They are marked as over, so that
            // none of them is taken for an open run.
            for (var run = ladder.FreeEntriesRemaining; run > 0; run--)
                call.Data.Run(
                    $"insert into ladder_runs (player, event, is_over) values ({player.Value}, {ladder.ChallengeId}, 1)"
                );
            var wallet = call.Feature<Wallet>();
            // Leaves exactly the price: with 500 coins and a price of 100 it takes 400. One run
            // can be paid, a second one can't.
            wallet.Take(call, player, Wallet.Coins, wallet.Count(call, player, Wallet.Coins) - price, "test");
        });
        Assert.True(_app.Wait(ladder.FetchChallengeForUpdate()));
        economy.FetchCurrentUserInventory();
        _app.Run(1);
        Assert.Equal((price, 0), (economy.CoinBalance, ladder.FreeEntriesRemaining));

        using var log = new RecordedLog();
        // The request arrives and is carried out, but its answer gets lost. That is how a paid run
        // comes about of which the app knows nothing.
        _app.Answers.Lost = asked => asked.RequestId == "get_users_challenges_by_id" ? Loss.Answer : Loss.Nothing;
        Assert.Null(_app.Wait(Play()));
        _app.Answers.Lost = null;
        // The same call again, now with nothing lost. It has to find the paid run, as there are no
        // coins left for another.
        _ = Play();
        _app.Until(() => ladder.GetActiveGame() is not null);
        // Paid once, by the first attempt.
        Assert.Equal(0, economy.CoinBalance);

        Task<GameModel?> Play() =>
            _app.Get<LegendaryLadderUIManager>().Play(LegendaryLadderCreateGameSource.YourTurnAutoStart);
    }

    private LegendaryLadderManager Open()
    {
        var ladder = _app.Get<LegendaryLadderManager>();
        _app.Get<LegendaryLadderUIManager>();
        // The event is not running when the app begins; after five days it is.
        _app.Clock.Advance(TimeSpan.FromDays(5));
        _app.Play();
        _app.Until(() => ladder.IsChallengeActive);
        _app.Get<DialogManager>().SpawnDialogWithData<LegendaryLadderLadderScreenViewModel>();
        return ladder;
    }
}
