/*
 * Exercises a calendar of seven daily rewards over web requests, against a local backend whose
 * clock the tests move. A PUT to start_weekly_timer begins a week, a GET reads its state and a
 * POST claims a gift; Look, Claim and Take wrap the last two, and Coins reads the balance that
 * shows what was really paid out. Time passes through NextDay, which moves the shared clock before
 * the phone returns. One test needs a clock that also runs backwards and so starts a backend and a
 * phone of its own.
 */
using Brisko.Core.Net;
using Lexaloo.Backend;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class LoginWeekTest : IAsyncLifetime
{
    private const string Path = "hqx/daily_login_calendar_rewards";

    private readonly ManualTime _time = new();
    private readonly LocalBackend _backend;
    private readonly Phone _ann;

    public LoginWeekTest()
    {
        _backend = LocalBackend.Start(new BackendOptions { Clock = _time, Content = TestContent.Backend });
        _ann = new Phone(_backend);
    }

    public async ValueTask InitializeAsync() => await _ann.Play();

    public ValueTask DisposeAsync()
    {
        _ann.Dispose();
        _backend.Dispose();
        return ValueTask.CompletedTask;
    }

    [Fact]
    public async Task Five_of_seven_days_bring_the_box_and_then_a_new_week_begins()
    {
        // Before the first PUT no week runs, which shows as -1 seconds left and index 0. The same
        // triple after the seventh day proves that the old week is over.
        Assert.Equal((-1, 0, "unclaimed"), await Look());
        var coins = await Coins();
        var gifts = 0;
        for (var day = 0; day < 7; day++)
        {
            // Sent again on each day though the week already runs: the index must go on with the
            // day, so a repeated PUT may not restart the week.
            await _ann.Ask(WebMethod.Put, $"{Path}/start_weekly_timer");
            var (left, index, status) = await Look();
            Assert.Equal((day, "unclaimed"), (index, status));
            Assert.InRange(left, 1, 24 * 3600);
            // Leaving out day 2 makes six gifts, on days 0, 1, 3, 4, 5 and 6. The fifth falls on
            // day 5 and brings the box; the sixth must not bring another.
            if (day != 2)
            {
                var first = await Claim();
                gifts++;
                Assert.Equal(gifts == 5, first["granted_bonus_reward"] != null);
                // An answer may be lost, and another device may ask too.
                Assert.True(JToken.DeepEquals(first, await Claim()));
                Assert.Equal("claimed", (await Look()).Status);
            }
            await NextDay();
        }
        Assert.Equal((-1, 0, "unclaimed"), await Look());
        // Five coins each, but for the radar on the seventh day; the box may hold a radar or coins.
        Assert.Contains(await Coins() - coins, new[] { 25, 45 });
    }

    [Fact]
    public async Task A_clock_that_jumps_gives_each_day_once()
    {
        await Claim();
        var coins = await Coins();
        _time.Advance(TimeSpan.FromDays(400));
        await _ann.Return();
        Assert.Equal((-1, 0, "unclaimed"), await Look());
        // Claims twice on the new day, but the balance may grow by five only once, however many
        // days were jumped over.
        await Claim();
        await Claim();
        Assert.Equal(coins + 5, await Coins());
    }

    /// <param name="days">By how many the clock is wrong at one start, after four gifts.</param>
    [Theory]
    [InlineData(-5)]
    [InlineData(5)]
    [InlineData(-2500)]
    public async Task One_start_with_a_wrong_clock_costs_no_gifts(int days)
    {
        var clock = new TurnedClock(_time);
        using var backend = LocalBackend.Start(new BackendOptions { Clock = clock, Content = TestContent.Backend });
        using var ann = new Phone(backend);
        await ann.Play();
        for (var day = 0; day < 4; day++)
        {
            await See();
            await ann.Ask(WebMethod.Post, Path, new { reward = new { type = "coin" } });
            await Pass(1);
        }
        // After four claims the clock stands four days past the first gift. -5 leads to the day
        // before that gift and 5 to day 9, beyond the week. See sends its PUT there, which must
        // not replace the stored week; then the clock goes back.
        await Pass(days);
        await See();
        await Pass(-days);
        var week = (JArray)(await See()).weekly_calendar_state;
        Assert.Equal(4, week.Count(static gift => (string?)gift["status"] == "claimed"));

        async Task<dynamic> See()
        {
            await ann.Ask(WebMethod.Put, $"{Path}/start_weekly_timer");
            return (await ann.Ask(WebMethod.Get, Path)).Answer;
        }

        Task Pass(int count)
        {
            clock.Jump(TimeSpan.FromDays(count));
            return ann.Return();
        }
    }

    [Fact]
    public async Task A_gift_that_was_taken_without_a_connection_counts_if_the_player_had_seen_it()
    {
        await Look();
        var coins = await Coins();
        // Both times are read before NextDay moves the clock: seen is the moment of the Look
        // above, unseen lies a day before it.
        var (unseen, seen) = (_time.GetUtcNow().AddDays(-1), _time.GetUtcNow());
        await NextDay();
        Assert.Equal(422, (await Take(unseen)).Status);
        Assert.Equal((200, 200), ((await Take(seen)).Status, (await Take(seen)).Status));
        Assert.Equal(coins + 5, await Coins());
        // His week has begun with it, and today's gift still waits.
        Assert.Equal((1, "unclaimed"), ((await Look()).Index, (await Look()).Status));
        // Now nine days after seen, its week is over. The gift of the second day is refused,
        // although the player did look on that day.
        _time.Advance(TimeSpan.FromDays(8));
        await _ann.Return();
        Assert.Equal(422, (await Take(seen.AddDays(1))).Status);
    }

    [Theory]
    [InlineData(true, "2 3 4 5 6", 1)]
    [InlineData(true, "6 5 4 3 2 1 0", 1)]
    [InlineData(false, "6 5 4 3 2 1 0", 0)]
    public async Task Gifts_that_were_taken_without_a_connection_bring_one_box_at_most(
        bool begins,
        string order,
        int boxes
    )
    {
        var days = new DateTimeOffset[7];
        for (var day = 0; day < days.Length; day++)
        {
            // Without this PUT the days are only looked at, and then even seven gifts must bring
            // no box. With it, days 2 to 6 are just the five that a box needs.
            if (begins)
                await _ann.Ask(WebMethod.Put, $"{Path}/start_weekly_timer");
            await Look();
            days[day] = _time.GetUtcNow();
            await NextDay();
        }
        var found = 0;
        // Only an answer with status 200 and a bonus counts, so refused gifts are passed over and
        // a second box would show as 2.
        foreach (var day in order.Split(' ').Select(int.Parse))
            if ((await Take(days[day])) is (200, JObject answer) && answer["granted_bonus_reward"] is not null)
                found++;
        Assert.Equal(boxes, found);
    }

    private async Task NextDay()
    {
        _time.Advance(TimeSpan.FromDays(1));
        await _ann.Return();
    }

    private async Task<(int Left, int Index, string Status)> Look()
    {
        var week = (await _ann.Ask(WebMethod.Get, Path)).Answer;
        var index = (int)week.current_claim_index;
        return ((int)week.time_until_next_reward, index, (string)week.weekly_calendar_state[index].status);
    }

    private async Task<JObject> Claim() =>
        (JObject)(await _ann.Ask(WebMethod.Post, Path, new { reward = new { type = "coin" } })).Answer;

    /// <summary>
    /// Unlike Claim it names the moment of the claim in Unix seconds, and it hands back the status
    /// so that a refusal can be checked.
    /// </summary>
    private Task<(int Status, dynamic Answer)> Take(DateTimeOffset time) =>
        _ann.Ask(WebMethod.Post, Path, new { reward = new { type = "coin" }, time = time.ToUnixTimeSeconds() });

    private async Task<int> Coins() =>
        (int)(await _ann.Ask(WebMethod.Get, "hqx/coin_transactions/balance")).Answer.coin_balance;
}
