/*
 * Follows one player through collections that last 56 days each: tokens buy items, the last item
 * brings the capstone, and what is left can be swapped once the collection has ended. The tests
 * talk to the back end through the phone's requests, but give packages directly through the
 * wallet. They move the clock by hand and call Return on the phone after each move, before asking
 * anything else. Current supplies the id and content that the other helpers work on.
 */
using Brisko.Core.Net;
using Lexaloo.Backend;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class CollectionTest : OnePlayerTest
{
    private const int ItemsOfCollection = 8;

    /// <summary>
    /// Starts the clock at the end of one run, which is the first moment of the next. The tests
    /// count on this: 55 days later the same collection is still on, and 56 days later it is over.
    /// </summary>
    public CollectionTest()
        : base(CollectionRun.Of(new ManualTime().GetUtcNow()).End) { }

    [Fact]
    public async Task Tokens_buy_each_thing_once_and_the_last_brings_the_final_piece()
    {
        var (id, collection) = await Current();
        var items = ItemsOf(collection);
        Assert.Equal(ItemsOfCollection, items.Count);
        Assert.Equal(422, (await Unlock(id, items[0])).Status);

        // The cost is an object with one property, so the first First is that property and the
        // second its value.
        var needed = PartsOf(collection, "items").Sum(static item => (int)item.Value["cost"]!.First!.First!);
        Assert.Equal(140, needed);
        GiveTokens(needed);
        // Each item is asked for twice and gives the same answer. Were the repeat charged, the 140
        // tokens would not last until the final item.
        foreach (var item in items.SkipLast(1))
        {
            Assert.Equal([item], await Unlocked(id, item));
            Assert.Equal([item], await Unlocked(id, item));
        }
        // The capstone can't be asked for by itself, not even with seven of the eight items owned.
        // It comes in the answer to the eighth.
        var final = PartsOf(collection, "capstone").Single().Name;
        Assert.Equal(422, (await Unlock(id, final)).Status);
        Assert.Equal([items[^1], final], await Unlocked(id, items[^1]));
        Assert.Equal((0, ItemsOfCollection + 1), (await Tokens(id), await CountOwned()));

        // Its things come round again, as the player's.
        _time.Advance(TimeSpan.FromDays(2 * 56));
        await _phone.Return();
        Assert.Equal(ItemsOfCollection + 1, await CountOwned());
        Assert.NotEqual(id, (await Current()).Id);
    }

    [Theory]
    [InlineData(1, "coins", "lxo2_store_iap_coin 20")]
    [InlineData(1, "paint", "tileset_oak 1")]
    [InlineData(1, "hindsight", null)]
    [InlineData(-1, "coins", null)]
    // Asked for on the last day, without a connection.
    [InlineData(31, "coins", "lxo2_store_iap_coin 20")]
    [InlineData(38, "coins", null)]
    public async Task What_is_left_becomes_one_prize_within_30_days_after_the_end(int day, string kind, string? prize)
    {
        // Of the 160 tokens the items take 140, which leaves the 20 that are swapped below.
        var (id, collection) = await Current();
        GiveTokens(160);
        foreach (var item in ItemsOf(collection))
            await Unlock(id, item);
        _time.Advance(TimeSpan.FromDays(56 + day));
        await _phone.Return();

        for (var time = 0; time < 2; time++)
        {
            var (status, answer) = await Ask(
                "collections/convert_tokens",
                new { collection_id = id, conversions = new[] { new { tokens = 20, type = kind } } }
            );
            // Only the first request can win a prize; the repeat is refused, as the tokens are
            // gone.
            if (time > 0 || prize is null)
                Assert.Equal(422, status);
            else
                Assert.Equal(prize, $"{answer.coin_products[0].product_identifier} {answer.coin_products[0].quantity}");
        }
        await Ids(0);
        // A refused swap keeps the 20 tokens while they still count, as on day -1 or with an
        // unknown kind on day 1. On day 38 they have lapsed, so the balance is 0 although no prize
        // was given.
        Assert.Equal(prize is null && day < 30 ? 20 : 0, await Tokens(id));
    }

    [Fact]
    public async Task Clients_hear_of_a_new_collection_and_keep_the_last_as_long_as_its_tokens_count()
    {
        var first = Assert.Single(await Ids(0));
        // Asking with the present time gives nothing, as no collection has begun since. After a
        // change the whole list comes, newest first.
        Assert.Empty(await Ids(Now));
        GiveTokens(10);
        var known = Now;
        _time.Advance(TimeSpan.FromDays(56));
        await _phone.Return();
        Assert.Equal([first + 1, first], await Ids(known));
        known = Now;
        _time.Advance(TimeSpan.FromDays(30));
        await _phone.Return();
        Assert.Equal([first + 1], await Ids(known));
        // The clock of the last time was wrong.
        Assert.Equal([first + 1], await Ids(Now + 1000));
    }

    [Fact]
    public async Task Whoever_reaches_the_last_free_level_of_each_season_completes_each_collection()
    {
        // Counts the coins of the swaps that succeed. The first two runs spend all their tokens,
        // and the other four leave 140 each, hence 560 at the end.
        var coins = 0;
        for (var run = 0; run < 6; run++)
        {
            var (id, collection) = await Current();
            for (var season = 0; season < 2; season++)
            {
                for (var gift = 0; gift < 15; gift++)
                    Give("goal_streak_keys");
                await ClaimLevels();
                // Two seasons fill one collection. The second step is a day short, 28 + 27 = 55,
                // so that the items are unlocked on the last day; the day added further down ends
                // the collection and allows the swap.
                _time.Advance(TimeSpan.FromDays(season == 0 ? 28 : 27));
                await _phone.Return();
            }
            // Items owned from an earlier run are also answered with 200 but cost nothing, which
            // is why the 140 tokens remain.
            foreach (var item in ItemsOf(collection))
                Assert.Equal(200, (await Unlock(id, item)).Status);
            Assert.True((bool)PartsOf((await Current()).Collection, "capstone").Single().Value["unlocked"]!);
            // From the third on they are the player's from the start.
            Assert.Equal(run < 2 ? 0 : 140, await Tokens(id));
            _time.Advance(TimeSpan.FromDays(1));
            await _phone.Return();
            var (status, _) = await Ask(
                "collections/convert_tokens",
                new { collection_id = id, conversions = new[] { new { tokens = 140, type = "coins" } } }
            );
            coins += status == 200 ? 140 : 0;
        }
        Assert.Equal(4 * 140, coins);
    }

    private long Now => _time.GetUtcNow().ToUnixTimeSeconds();

    private static List<string> ItemsOf(JObject collection) =>
        [.. PartsOf(collection, "items").Select(static item => item.Name)];

    /// <summary>
    /// Yields the properties in the order of the answer, with the item's id as name and its state
    /// as value. The tests rely on that order when they leave the last item for the end.
    /// </summary>
    private static IEnumerable<JProperty> PartsOf(JObject collection, string part) =>
        ((JObject)collection[part]!).Properties();

    /// <summary>
    /// A new Guid marks each gift as one of its own, so equal packages add up.
    /// </summary>
    private void Give(string package) =>
        _backend.Do(call => call.Feature<Wallet>().Give(call, _ann, package, $"{Guid.NewGuid()}"));

    /// <summary>
    /// Rounds up to whole packages: 15 would give 20 tokens, and 0 gives none.
    /// </summary>
    private void GiveTokens(int count)
    {
        for (var given = 0; given < count; given += 10)
            Give("season_tokens_10");
    }

    private Task<(int Status, dynamic Answer)> Ask(string path, object body) =>
        _phone.Ask(WebMethod.Post, $"hqx/{path}", body);

    /// <summary>
    /// An answer without collection_ids becomes an empty list, which is how the tests see that
    /// nothing is new.
    /// </summary>
    private async Task<List<int>> Ids(long since) =>
        (
            (JArray?)
                (await _phone.Ask(WebMethod.Get, $"hqx/collection_ids?collections_since={since}")).Answer.collection_ids
        )?.ToObject<List<int>>() ?? [];

    /// <summary>
    /// Takes the first id, as the newest collection is listed first, and so needs at least one to
    /// be listed.
    /// </summary>
    private async Task<(string Id, JObject Collection)> Current()
    {
        var id = $"{(await Ids(0))[0]}";
        var (_, answer) = await _phone.Ask(WebMethod.Get, $"hqx/users/collections?collection_ids={id}");
        return (id, (JObject)answer[id]);
    }

    private Task<(int Status, dynamic Answer)> Unlock(string collection, string item) =>
        Ask("collections/unlock_item", new { collection_id = collection, item_id = item });

    private async Task<List<string>> Unlocked(string collection, string item) =>
        ((JArray)(await Unlock(collection, item)).Answer.items_unlocked).ToObject<List<string>>()!;

    private async Task<int> CountOwned()
    {
        var collection = (await Current()).Collection;
        return PartsOf(collection, "items")
            .Concat(PartsOf(collection, "capstone"))
            .Count(static item => (bool)item.Value["unlocked"]!);
    }

    /// <summary>
    /// The inventory has an entry for each collection's own tokens; a missing entry counts as 0.
    /// </summary>
    private async Task<int> Tokens(string collection) =>
        (int?)
            (await _phone.Ask(WebMethod.Get, "hqx/inventory_items"))
                .Answer
                .inventory_items[$"collection_token_{collection}"]
                ?.uses
        ?? 0;

    /// <summary>
    /// Claims whatever is claimable in one request, with the ids joined by commas. The status is
    /// not looked at here, so a failed claim shows up later as an item that can't be unlocked.
    /// </summary>
    private async Task ClaimLevels()
    {
        var (_, inventory) = await _phone.Ask(WebMethod.Get, "hqx/inventory_items");
        var ids = ((JArray)inventory.claimable_items).Select(static item => item["id"]);
        await Ask("inventory_items/claim", new { claimable_ids = string.Join(',', ids) });
    }
}
