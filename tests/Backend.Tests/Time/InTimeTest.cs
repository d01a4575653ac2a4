using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>Ann plays on without a connection, and what she did arrives when its time is over.</summary>
public sealed class InTimeTest : OnePlayerTest
{
    private const string HiddenWord = "hqx/guilds_daily_puzzle/games";
    private const string Wheels = "hqx/users/challenges?challenge_types=CasualGamesChallenge";

    // A Friday.
    public InTimeTest()
        : base(new DateTimeOffset(2026, 3, 13, 12, 0, 0, TimeSpan.Zero)) { }

    [Theory]
    [InlineData(true, 1, true)]
    [InlineData(true, 6, true)]
    [InlineData(true, 9, false)]
    [InlineData(false, 1, false)]
    public async Task Puzzles_that_were_opened_in_time_count_for_some_days(bool areOpened, int days, bool isTaken)
    {
        // Else the first ones come before those of the day.
        _backend.Do(call => call.Data.Run($"insert into word_searches_solved values ({_ann.Value}, '20260101')"));
        var week = ((JArray)(await _phone.Ask(WebMethod.Get, Wheels)).Answer.challenges).Single();
        if (areOpened)
        {
            await Say(WebMethod.Get, "word_search");
            await Say(WebMethod.Post, "user_puzzles/fetch");
        }
        else
            _backend.Do(call => call.Data.Run($"delete from opened_puzzles"));
        _time.Advance(TimeSpan.FromDays(days));
        await _phone.Return();
        int[] answers =
        [
            await Say(WebMethod.Put, "word_search?puzzle_id=20260313"),
            await Say(WebMethod.Post, "user_puzzles/complete?puzzle_id=20260313&spent_time=60"),
            (await _phone.Ask(WebMethod.Post, "hqx/casual_games/record_progress", Solve(week))).Status,
        ];
        Assert.All(answers, status => Assert.Equal(isTaken, status == 200));
        Assert.Equal(isTaken ? 1 : 0, await CountBoxes("word_wheel"));
    }

    [Theory]
    [InlineData("word search")]
    [InlineData("crossword")]
    [InlineData("club puzzle")]
    [InlineData("word wheels")]
    public async Task A_puzzle_of_the_evening_keeps_the_streak_though_it_arrives_in_the_morning(string puzzle)
    {
        // One of this Monday's goals is a puzzle.
        _time.Advance(new DateTimeOffset(2026, 3, 16, 22, 0, 0, TimeSpan.Zero) - _time.GetUtcNow());
        await _phone.Return();
        _backend.Do(call => call.Data.Run($"insert into word_searches_solved values ({_ann.Value}, '20260101')"));
        var week = ((JArray)(await _phone.Ask(WebMethod.Get, Wheels)).Answer.challenges).Single();
        await Say(WebMethod.Get, "word_search");
        await Say(WebMethod.Post, "user_puzzles/fetch");
        var hidden = (await _phone.Ask(WebMethod.Post, HiddenWord)).Answer.data;
        var solvedAt = _time.GetUtcNow().AddMinutes(5).ToUnixTimeSeconds();
        _time.Advance(TimeSpan.FromHours(10));
        await _phone.Return();
        Assert.Equal(0, await Streak());
        var status = puzzle switch
        {
            "word search" => await Say(WebMethod.Put, "word_search?puzzle_id=20260316"),
            "crossword" => await Say(WebMethod.Post, "user_puzzles/complete?puzzle_id=20260316&spent_time=60"),
            "club puzzle" => (
                await _phone.Ask(
                    WebMethod.Post,
                    $"{HiddenWord}/move",
                    new
                    {
                        index = 0,
                        data = (string)hidden.board.winning_word,
                        type = "move",
                        ends_at = (int)hidden.ends_at,
                    }
                )
            ).Status,
            _ => (await _phone.Ask(WebMethod.Post, "hqx/casual_games/record_progress", Solve(week, solvedAt))).Status,
        };
        Assert.Equal(200, status);
        Assert.Equal(1, await Streak());
    }

    [Fact]
    public async Task Help_for_the_next_crossword_takes_no_badge_from_one_that_was_solved_before()
    {
        await Say(WebMethod.Post, "user_puzzles/fetch");
        _time.Advance(TimeSpan.FromDays(1));
        await _phone.Return();
        _backend.Do(call => call.Feature<Wallet>().Give(call, _ann, "lxo2_store_ftue", "test"));
        Assert.Equal(
            200,
            await Say(WebMethod.Post, "coin_products/purchase_and_use?product_identifier=letter_reveal_powerup")
        );
        await Say(WebMethod.Post, "user_puzzles/complete?puzzle_id=20260313&spent_time=60");
        _backend.Do(call => Assert.NotNull(Badges.TimeOf(call, _ann, Badges.CrosswordWithoutHelp)));
    }

    [Fact]
    public async Task The_gold_pass_belongs_to_the_season_in_which_it_was_ordered()
    {
        var end = Seasons.StartOf(_time.GetUtcNow()) + Seasons.Length;
        _time.Advance(end.AddHours(-1) - _time.GetUtcNow());
        await _phone.Return();
        _backend.Do(call => call.Feature<Wallet>().Give(call, _ann, "goal_keys_80", "keys"));
        var wish = new { request_id = "pass", product_id = "lxo_vip_pass" };
        await _phone.Ask(WebMethod.Post, "iap/v3/transactions/initialize", wish);
        var (_, order) = await _phone.Ask(WebMethod.Post, "device_store/purchases", wish);
        _time.Advance(TimeSpan.FromDays(1));
        await _phone.Return();
        var receipt = new
        {
            transaction_identifier = (string)JObject.Parse((string)order.receipt)["orderId"]!,
            receipt_data = (string)order.receipt,
            receipt_signature = (string)order.signature,
        };
        Assert.Equal(200, (await _phone.Ask(WebMethod.Post, "iap/v3/transactions", receipt)).Status);
        _backend.Do(call =>
        {
            Assert.True(SeasonPrizes.HasPass(call, _ann, end - Seasons.Length));
            Assert.False(SeasonPrizes.HasPass(call, _ann, end));
        });
        Assert.Equal(3, (await Waiting()).Count(static item => (bool?)item["data"]!["vip"] == true));
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(9, false)]
    public void A_guest_who_is_beaten_after_his_visit_leaves_his_frame_for_games_that_began_in_it(int days, bool isHis)
    {
        // Sunday evening of an odd week.
        _time.Advance(TimeSpan.FromDays(2.3));
        var frame = "";
        if (EventCalendar.NumberOf(GameDay.WeekOf(_time.GetUtcNow())) % 2 == 0)
            _time.Advance(TimeSpan.FromDays(7));
        List<long> games = [];
        _backend.Do(call =>
        {
            var number = EventCalendar.NumberOf(GameDay.WeekOf(call.Now));
            var visits = call.Options.Content.Rows<GuestVisit>();
            var visit = visits[number / 2 % visits.Count];
            frame = visit.Frame;
            for (var game = 0; game < 3; game++)
                games.Add(call.Feature<GameStore>().Add(call, "Any", [_ann, new(visit.Guest)], game, new()).Id);
        });
        _time.Advance(TimeSpan.FromDays(days));
        _backend.Do(call =>
        {
            foreach (var id in games)
            {
                var game = call.Feature<GameStore>().Find(call, id)!;
                call.Tell(new GameEnded(game, _ann, [9, 1], IsGivenUp: false));
            }
            Assert.Equal(isHis, call.Feature<Wallet>().Has(call, _ann, frame));
        });
    }

    /// <summary>All wheels of the week.</summary>
    private static object Solve(JToken week, long? solvedAt = null)
    {
        var puzzles = week["progress"]![0]!["game_data"]!["puzzles"]!.Select(puzzle => new
        {
            number = (int)puzzle["number"]!,
            moves = puzzle["board"]!["wordObjs"]!.Select(static word => (string)word[0]!),
            solvedAt,
        });
        return new { challenge_id = (long)week["id"]!, game_data = new { puzzles } };
    }

    /// <summary>Puzzles don't answer in JSON.</summary>
    private async Task<int> Say(WebMethod method, string path) =>
        (int)
            (await _phone.Await(_phone.Client.RequestString($"hqx/{path}", method, (string?)null)))
                .Response!
                .HtmlStatus;

    private async Task<int> Streak()
    {
        var (_, answer) = await _phone.Ask(WebMethod.Get, "hqx/users/challenges?only_personal_challenges=true");
        return (int)
            ((JArray)answer.challenges).Single(static found => $"{found["type"]}" == "PersonalDailyGoalChallenge")[
                "daily_goal_streaks"
            ]!["current_streak"]!;
    }

    private async Task<JArray> Waiting() =>
        (JArray)(await _phone.Ask(WebMethod.Get, "hqx/inventory_items")).Answer.claimable_items;

    private async Task<int> CountBoxes(string name) =>
        (await Waiting()).Count(item => $"{item["data"]!["package_identifier"]}".Contains(name));
}
