/*
 * Tests that whatever is sent through the Outbox takes effect once, even when requests or answers
 * get lost. Each test starts a whole app in the constructor and waits until the shop is loaded
 * with 100 coins. It then scripts the back end through Answers, sends a deed and looks at the
 * verdict: Taken and Refused settle it, Open keeps it for another try. Time, connection and
 * restarts are driven by hand, so that the retries happen within the test.
 */
using Brisko.Core.Net;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Tests.Game;

public sealed class OutboxTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private TestApp _app = new(static table => table.AddAllBelowFeatures());

    public OutboxTest()
    {
        Begin();
        // The balances that the tests expect count from these 100 coins, so nothing may be bought
        // before they are there.
        _app.Until(() => Economy.HasFetchedPackages.Value && Economy.CoinBalance == 100);
    }

    /// <summary>
    /// Looked up at each use, because a test may put a restarted app into _app.
    /// </summary>
    private EconomyManager Economy => _app.Get<EconomyManager>();

    private Outbox Outbox => _app.Get<Outbox>();

    private (int Coins, int Helpers) Owned =>
        (Economy.CoinBalance, Economy.GetRemainingUses(EconomyManager.StoreHindsightProductId));

    public void Dispose()
    {
        // The app goes first, so that the log is still there while it closes.
        _app.Dispose();
        _log.Dispose();
    }

    [Theory]
    [InlineData(Loss.Request)]
    [InlineData(Loss.Answer)]
    public void What_nobody_answered_is_open_and_a_second_tap_asks_for_the_same(Loss loss)
    {
        // Only the purchase is lost, and everything else is answered. With Loss.Answer the back
        // end may have booked it already, which is why the second tap must not count as a new
        // purchase.
        _app.Answers.Lost = request => request.RequestId == "post_coin_transactions" ? loss : Loss.Nothing;
        Assert.Equal(Verdict.Open, Buy());
        Assert.True(Outbox.HasSomethingToSend);
        _app.Answers.Lost = null;
        Assert.Equal(Verdict.Taken, Buy());
        Assert.False(Outbox.HasSomethingToSend);
        // One package costs 10 coins and brings one use, so two taps have led from 100 to 90 and
        // not to 80.
        Assert.Equal((90, 4), Owned);
        // And this is another one.
        Assert.Equal(Verdict.Taken, Buy());
        // With nothing open any more, the next tap is a new purchase: 80 coins and 5 uses.
        Assert.Equal((80, 5), Owned);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_open_comes_by_itself_also_after_the_end_of_the_game(bool hasEnded)
    {
        _app.Answers.Lost = static request =>
            request.RequestId == "post_coin_transactions" ? Loss.Request : Loss.Nothing;
        Assert.Equal(Verdict.Open, Buy());
        if (hasEnded)
        {
            // The loss still holds at the restart, so the purchase has to outlive the old app
            // unsent.
            _app = _app.Restart();
            Begin();
        }
        _app.Answers.Lost = null;
        // Nobody taps again here; the Outbox has to try by itself within the time that runs.
        _app.Run(seconds: 30);
        _app.Until(() => !Outbox.HasSomethingToSend && Owned == (90, 4));
    }

    [Fact]
    public void What_is_refused_late_is_told_and_so_is_what_the_back_end_has_forgotten()
    {
        // With 0 days the purchase is asked for once more and refused. With 31 days it is too old
        // and is given up without a request. The player is told in both cases.
        foreach (var days in new[] { 0, 31 })
        {
            _app.Answers.Answer("post_coin_transactions", static _ => (0, ""));
            Assert.Equal(Verdict.Open, Buy());
            // Counted after the first try, so that only what goes out after the connection returns
            // makes a difference.
            var asked = _app.Answers.Asked.Count;
            _app.Answers.Answer("post_coin_transactions", static _ => (422, ""));
            // The clock moves while the app is offline, so that no retry slips in before the whole
            // time has passed.
            _app.IsOnline.Value = false;
            _app.Clock.Advance(TimeSpan.FromDays(days));
            _app.IsOnline.Value = true;
            _app.Run(seconds: 30);
            _app.Until(() => _app.Stage.HasText("It didn’t work after all"));
            Assert.Equal((days == 0 ? 1 : 0, false), (_app.Answers.Asked.Count - asked, Outbox.HasSomethingToSend));
            // The message has to be gone before the second round, which waits for the same text.
            _app.Stage.Tap(text: "OK");
            _app.Run(seconds: 1);
        }
    }

    /// <summary>
    /// After one minute the refusal is told. After 8 * 24 * 60 = 11520 minutes, which are eight
    /// days, the wish is dropped silently.
    /// </summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(8 * 24 * 60, false)]
    public void Whoever_comes_back_much_later_hears_no_more_of_a_game_that_never_began(int minutes, bool isTold)
    {
        _app.Answers.Answer("game", static _ => (0, ""));
        var wish = new NewGame(default, GameType.SoloSeries, Challenge: 1, Goal: 0);
        var request = new QSRRequest("game", "test") { Method = "games", Deed = wish };
        Assert.Equal(Verdict.Open, _app.Wait(Outbox.Send<EmptyResponse>(request, WebMethod.Post)).Verdict);
        _app.Answers.Answer("game", static _ => (422, ""));
        _app.IsOnline.Value = false;
        _app.Clock.Advance(TimeSpan.FromMinutes(minutes));
        _app.IsOnline.Value = true;
        _app.Until(() => !Outbox.HasSomethingToSend);
        // Gives a message time to appear, as otherwise the silent case would pass merely by
        // looking too early.
        _app.Run(seconds: 3);
        Assert.Equal(isTold, _app.Stage.HasText("It didn’t work after all"));
    }

    [Fact]
    public void Nothing_is_forgotten_by_a_clock_that_may_be_wrong()
    {
        _app.Answers.Lost = static _ => Loss.Request;
        Assert.Equal(Verdict.Open, Buy());
        // As long as the offset to the server's clock is in doubt and no request gets through,
        // even 400 days must not make the purchase too old. With a clock that holds, 31 days are
        // enough for that.
        TimeUtils.ShouldRevalidateClientServerOffset = true;
        _app.Clock.Advance(TimeSpan.FromDays(400));
        _app.Wait(Outbox.SendNow().ContinueWith(static _ => true, TaskScheduler.Default));
        Assert.True(Outbox.HasSomethingToSend);
    }

    /// <summary>
    /// Here 404 alone is a refusal of the deed itself. The other failures, and 0 for no answer at
    /// all, say nothing final about it, so it stays open. A success counts whatever its body is:
    /// "[1, 2]" doesn't fit an EmptyResponse and is still Taken.
    /// </summary>
    [Theory]
    [InlineData(200, "[1, 2]", Verdict.Taken)]
    [InlineData(204, "", Verdict.Taken)]
    [InlineData(404, "", Verdict.Refused)]
    [InlineData(401, "", Verdict.Open)]
    [InlineData(403, "", Verdict.Open)]
    [InlineData(408, "", Verdict.Open)]
    [InlineData(410, "", Verdict.Open)]
    [InlineData(418, "", Verdict.Open)]
    [InlineData(423, "", Verdict.Open)]
    [InlineData(429, "", Verdict.Open)]
    [InlineData(503, "", Verdict.Open)]
    [InlineData(0, "", Verdict.Open)]
    public void Only_an_answer_about_it_judges_it(int status, string text, Verdict verdict)
    {
        _app.Answers.Answer("postcard", _ => (status, text));
        var request = new QSRRequest("postcard", "test") { Method = "postcards", Deed = new Postcard(1) };
        Assert.Equal(verdict, _app.Wait(Outbox.Send<EmptyResponse>(request, WebMethod.Post)).Verdict);
        // Asked with a new Postcard, so an open deed is found by its value and not by the object
        // that was sent.
        Assert.Equal(verdict == Verdict.Open, Outbox.IsOpen(new Postcard(1)));
        Assert.False(Outbox.IsOpen(new Postcard(2)));
    }

    [Fact]
    public void Of_what_can_be_taken_back_the_latest_counts()
    {
        // No try succeeds, so all three choices pass through the waiting Outbox before the back
        // end begins to answer.
        _app.Answers.Answer("mute", static _ => (0, ""));
        foreach (var (partner, isMuted) in new[] { (1, true), (2, true), (1, false) })
            _app.Wait(
                Outbox.Send<EmptyResponse>(
                    new("mute", "test")
                    {
                        Deed = new Mute(partner, isMuted),
                        LatestOf = $"{partner}",
                        Data = new { partner, isMuted },
                    },
                    WebMethod.Post
                )
            );
        // The bodies of the failed tries are skipped by this count, and only those of the final
        // sending are compared.
        var asked = _app.Answers.Asked.Count;
        _app.Answers.Answer("mute", static _ => (200, ""));
        _app.Wait(Outbox.SendNow().ContinueWith(_ => true));
        // The second choice about partner 1 has the same LatestOf as the first and replaces it. It
        // goes to the end of the line and doesn't take over the old place, so partner 2 comes
        // first.
        Assert.Equal(
            ["""{"partner":2,"isMuted":true}""", """{"partner":1,"isMuted":false}"""],
            _app.Answers.Bodies("mute").Skip(asked)
        );
    }

    [Fact]
    public void What_the_player_chooses_never_overtakes_an_earlier_choice_and_only_the_last_of_those_that_wait_is_sent()
    {
        var answer = new TaskCompletionSource();
        // Four numbered answers are ready, one for each choice. The numbers that come back show
        // which request a choice got its answer from.
        _app.Answers.Answer("mute", "1", "2", "3", "4");
        _app.Answers.Held = request => request.RequestId == "mute" ? answer.Task : Task.CompletedTask;
        var choices = new List<Task<ServiceClientResult<int>>>();
        foreach (var isMuted in new[] { true, false, true, false })
        {
            choices.Add(
                Outbox.Send<int>(
                    new("mute", "test")
                    {
                        Deed = new Mute(1, isMuted),
                        LatestOf = "1",
                        Data = isMuted,
                    },
                    WebMethod.Post
                )
            );
            // Lets the first request go out before the next choice is made; the later ones find it
            // still unanswered and have to wait.
            _app.Run(seconds: 1);
        }
        Assert.Single(_app.Answers.Asked);
        answer.SetResult();
        _app.Until(() => choices.TrueForAll(static choice => choice.IsCompleted));
        Assert.Equal(["true", "false"], _app.Answers.Bodies("mute"));
        // The first choice gets its own answer. The second and third were replaced while they
        // waited, and their callers get the answer to the fourth, so nobody waits forever.
        Assert.Equal([1, 2, 2, 2], choices.Select(static choice => choice.Result.ResponseValue));
        Assert.False(Outbox.HasSomethingToSend);
    }

    [Fact]
    public void A_change_of_the_profile_takes_an_earlier_one_along_that_would_undo_it()
    {
        var profile = _app.Get<UserManager>().CurrentUserProfile.Value!;
        _app.Answers.Lost = static request => request.RequestId == "put_profiles" ? Loss.Request : Loss.Nothing;
        Change(new() { ["first_name"] = "Ann", ["last_name"] = "Bee" });
        Change(new() { ["first_name"] = "Eve", ["age"] = 30 });
        // Both changes have become one: first_name is Eve from the later, last_name is Bee from
        // the earlier, and age is 30. If the older one were sent by itself after the newer, it
        // would bring Ann back.
        Assert.Single(Outbox.GetOpen<ProfileChange>());
        _app.Answers.Lost = null;
        _app.Run(seconds: 30);
        _app.Until(() => (profile.FirstName, profile.LastName, profile.Age) == ("Eve", "Bee", 30));

        void Change(Dictionary<string, object?> fields)
        {
            _app.Wait(_app.Get<ProfileManager>().UpdateProfile(profile, fields));
            // A change counts as on its way although its request was lost, because it is still
            // open in the Outbox.
            Assert.True(_app.Get<ProfileManager>().IsOnItsWay(fields));
        }
    }

    [Fact]
    public void What_the_clubs_sell_is_paid_once_too()
    {
        _app.Answers.Answer("post_coin_products_purchase", static _ => (0, ""));
        for (var taps = 0; taps < 2; taps++)
            Assert.Equal(
                Verdict.Open,
                _app.Wait(Economy.PurchaseCoinProduct(new() { ItemIdentifier = "bronze-1" }, new(0, "test"))).Verdict
            );
        // Both taps got no answer, and all requests carry one and the same key, by which the back
        // end can tell that they mean one purchase.
        Assert.Single(_app.Answers.Asked.Select(static request => request.IdempotencyKey).Distinct());
    }

    [Fact]
    public void A_game_with_somebody_blocked_isnt_asked_for_again()
    {
        var other = new HqxId(1001);
        var block = JsonConvert.SerializeObject(new { hqx_users = new[] { new { hqx_id = other.Value } } });
        // The block goes straight to the back end, past the app's own managers, so the refusal has
        // to come from the answer to the game request.
        _app.Wait(_app.Kit<ServiceClientBase>().RequestString("networkaccount/block", WebMethod.Post, block));
        var game = _app.Get<GamesManager>().CreateStandardGame(other, GameCreateType.Rematch, GameType.Classic);
        Assert.Throws<CreateGameException>(() => _app.Wait(game));
        // The refusal is final: the wish doesn't stay behind to be sent again.
        Assert.False(Outbox.HasSomethingToSend);
    }

    private sealed record Mute(int Partner, bool IsMuted);

    /// <summary>
    /// Being records, deeds with the same values are equal, so a test can make a new one to ask
    /// about an old one.
    /// </summary>
    private sealed record Postcard(int Number);

    /// <summary>
    /// Asks for the same package each time; whether this is a repeat or a new purchase depends on
    /// what is still open.
    /// </summary>
    private Verdict Buy() => _app.Wait(Economy.PurchasePackage(Economy.GetPackageModel("lxo2_hindsight_1"))).Verdict;

    /// <summary>
    /// Has to be called again after a restart, because the new app has neither these managers nor a
    /// player yet.
    /// </summary>
    private void Begin()
    {
        _ = (Economy, _app.Get<OutboxUIManager>());
        _app.Play();
    }
}
