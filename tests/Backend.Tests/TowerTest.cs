/*
 * Plays the tower event through the same HTTP requests a phone sends, against a local back end
 * whose clock the test moves. Each test enters a climb, picks a card per level and leaves, then
 * compares the coin balance before and after, so that money is the final judge of what the answers
 * claim. The constructor sets the clock and starts the back end, and InitializeAsync must then log
 * the player in before Give can write to his inventory. Ask expects success, while refusals go
 * through the phone directly.
 */
using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>A player climbs the tower, with lost answers and cards that end the climb.</summary>
public sealed class TowerTest : IAsyncLifetime
{
    private const string Bust = "dedid_adozav_bust_identifier";

    private readonly ManualTime _time = new();
    private readonly LocalBackend _backend;
    private readonly Phone _phone;
    private HqxId _player;

    public TowerTest()
    {
        // A Thursday of a week with an even number.
        _time.Advance(new DateTimeOffset(2026, 3, 19, 12, 0, 0, TimeSpan.Zero) - _time.GetUtcNow());
        // The back end shares the clock object, so later calls to Advance move its time too. It
        // starts only after the date is set.
        _backend = LocalBackend.Start(new BackendOptions { Clock = _time, Content = TestContent.Backend });
        _phone = new Phone(_backend);
    }

    public async ValueTask InitializeAsync() => _player = new HqxId(await _phone.Play());

    public ValueTask DisposeAsync()
    {
        // The phone talks to the back end, so it goes first.
        _phone.Dispose();
        _backend.Dispose();
        return ValueTask.CompletedTask;
    }

    /// <summary>
    /// With 100 coins the balance goes 100, 101, 81: the first entry is free although it names a
    /// cost of 20, leaving pays 1 coin however often it is asked, and the second entry takes 20
    /// once for two requests.
    /// </summary>
    [Fact]
    public async Task Whoever_leaves_in_time_keeps_what_he_has()
    {
        Give(100);
        var coins = await CountCoins();
        var climb = await Ask("paid_entry");
        Assert.Equal((1, 20), ((int)climb.current_level, (int)climb.paid_entry_cost));
        climb = await Ask("select", new { level = 1, card = 2 });
        Assert.Equal(2, (int)climb.current_level);
        // The answer was lost.
        Assert.Equal($"{climb}", $"{await Ask("select", new { level = 1, card = 0 })}");
        Assert.Equal(coins, await CountCoins());
        climb = await Ask("complete");
        Assert.Equal((0, 1), ((int)climb.current_level, (int)climb.rewards[0].quantity));
        await Ask("complete");
        Assert.Equal(coins + 1, await CountCoins());

        // The second climb of the day costs something, once, and nothing for whoever takes it for free.
        Assert.Equal(409, (await _phone.Ask(WebMethod.Post, "hqx/dedid_adozav/paid_entry", new { cost = 0 })).Status);
        await Ask("paid_entry");
        await Ask("paid_entry");
        Assert.Equal(coins + 1 - 20, await CountCoins());
    }

    /// <summary>Else it would say that he can leave with all he has won.</summary>
    [Fact]
    public async Task The_player_s_other_device_hears_of_each_card()
    {
        // The tablet has to listen before the card is picked, or the message could pass unheard.
        using var tablet = new Ear(_backend);
        await tablet.LogIn(_player);
        await Ask("paid_entry");
        await Ask("select", new { level = 1, card = 2 });
        string? line;
        // Other messages may come first. A null line also ends the loop, since null is not equal
        // to false, and then fails the check below.
        do line = await tablet.Hear();
        while (line?.Contains("\"current_level\":2", StringComparison.Ordinal) == false);
        Assert.StartsWith("ipub type:hqx|challenge-progress", line);
    }

    [Fact]
    public Task A_card_that_ends_the_climb_can_be_bought_off_and_each_climb_is_paid_once() => Climb(60);

    /// <summary>
    /// Explicit keeps the long run out of ordinary runs; it starts only when asked for by name.
    /// </summary>
    [Fact(Explicit = true)]
    public Task Ten_thousand_climbs_are_each_paid_once() => Climb(10_000);

    private async Task Climb(int count)
    {
        // The entries alone cost 9,999 × 20 = 199,980 coins in the long run, and buying on comes
        // on top.
        Give(10_000_000);
        var (tops, busts) = (0, 0);
        for (var climbs = 0; climbs < count; climbs++)
        {
            if (climbs % 1000 == 0)
                await _phone.Return();
            _time.Advance(TimeSpan.FromSeconds(5));
            var before = await CountCoins();
            var climb = await Ask("paid_entry");
            var spent = before - await CountCoins();
            Assert.Equal(climbs == 0 ? 0 : 20, spent);
            while ((int)climb.current_level > 0)
            {
                // Level and protection are read before the pick, because its answer replaces
                // climb.
                var level = (int)climb.current_level;
                var wasProtected = (int)climb.protected_levels > 0 || level is 1 or 5;
                climb = await Ask("select", new { level, card = climbs % 4 });
                if (climb.is_bust != true)
                    continue;
                Assert.False(wasProtected);
                Assert.Equal(Bust, (string)climb.cards[climbs % 4].id);
                busts++;
                // The first bust of the whole run is free to buy off, even if the offer is
                // declined; a later one at level 3 costs 45.
                var cost = (int)climb.desperate_buy_cost;
                Assert.Equal(busts == 1 ? 0 : 15 * level, cost);
                // Climbs 0, 3, 6 and so on buy themselves back in, asking twice and paying once;
                // the others leave with nothing.
                if (climbs % 3 != 0)
                {
                    climb = await Ask("complete");
                    Assert.Empty(climb.rewards);
                    continue;
                }
                climb = await Ask("desperate_buy");
                await Ask("desperate_buy");
                spent += cost;
            }
            // Only coin prizes change the balance, so other rewards are left out of the sum.
            var won = ((JArray)climb.rewards)
                .Where(prize => (string?)prize["id"] == "mystery_box_coin")
                .Sum(prize => (int)prize["quantity"]!);
            Assert.Equal(before - spent + won, await CountCoins());
            tops += (int)climb.cards_level == 10 && climb.is_bust != true && won > 0 ? 1 : 0;
        }
        // A climb that was bought on can bust again, so the rate may exceed 1. For 60 climbs the
        // bounds allow 30 to 150 busts.
        Assert.InRange((double)busts / count, 0.5, 2.5);
        Assert.InRange((double)tops / count, 0.08, 0.6);
    }

    [Fact]
    public async Task The_end_of_the_event_pays_out()
    {
        var coins = await CountCoins();
        await Ask("paid_entry");
        await Ask("select", new { level = 1, card = 0 });
        // Nobody asks for the reward: once the event is over, coming back is enough to be paid,
        // and leaving by hand is then refused.
        _time.Advance(TimeSpan.FromDays(5));
        await _phone.Return();
        Assert.Equal(coins + 1, await CountCoins());
        Assert.Equal(409, (await _phone.Ask(WebMethod.Post, "hqx/dedid_adozav/complete", new { })).Status);
    }

    /// <summary>
    /// Sets the balance rather than adding to it, as the row is replaced.
    /// </summary>
    private void Give(int coins) =>
        _backend.Do(call =>
            call.Data.Run(
                $"insert or replace into inventory values ({_player.Value}, {Wallet.Coins}, {coins}, {call.Unix}, null)"
            )
        );

    private async Task<dynamic> Ask(string what, object? body = null)
    {
        var (status, answer) = await _phone.Ask(WebMethod.Post, $"hqx/dedid_adozav/{what}", body ?? new { });
        Assert.True(status == 200, $"{what}: {status} {answer}");
        return answer;
    }

    private async Task<int> CountCoins() => (int)(await _phone.Ask(WebMethod.Get, "hqx/inventory_items")).Answer.coins;
}
