using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Encryption;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class WalletTest : IAsyncLifetime
{
    private static readonly HqxId Ann = new(1100);

    private readonly LocalBackend _backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
    private readonly Phone _ann;

    public WalletTest() => _ann = new Phone(_backend);

    public async ValueTask InitializeAsync() => await _ann.Play();

    [Fact]
    public async Task Who_asks_for_everything_gets_what_the_rows_allow_once()
    {
        var (_, packages) = await _ann.Ask(WebMethod.Get, "hqx/packages/index_v2");
        foreach (var package in packages)
            for (var i = 0; i < 2; i++)
                await Grant((string)package.package_identifier);
        var inventory = await Fetch();
        Assert.Equal((200, 0), ((int)inventory.coins, WaitingIn(inventory).Count));
        foreach (
            var helper in (string[])["word_finder_product", "heat_map_product", "tile_swap_plus", "hindsight_product"]
        )
            Assert.Equal(3, (int)inventory.inventory_items[helper].uses);
        Assert.Equal(422, await Grant("lxo2_store_ftue"));
        Assert.Equal(404, await Grant("lxo2_hindsight_1"));
        Assert.Equal(404, await Grant("no package"));
        AssertBalanced();
    }

    [Fact]
    public async Task Coins_buy_what_both_sides_know()
    {
        await Grant("lxo2_store_ftue");
        Assert.Equal(422, (await Buy("lxo3_word_finder_1", "word_finder_product", 5)).Status);
        Assert.Equal(404, (await Buy("lxo2_store_ftue", "lxo2_store_iap_coin", 100)).Status);
        for (var i = 1; i <= 3; i++)
        {
            var (_, bought) = await Buy("lxo3_word_finder_1", "word_finder_product", 1);
            Assert.Equal((-30, "word_finder_product"), ((int)bought.coin_adjustment, (string)bought.purchased[0]));
        }
        Assert.Equal(422, (await Buy("lxo3_word_finder_1", "word_finder_product", 1)).Status);
        var (_, used) = await Use("word_finder_product");
        Assert.Equal(2, (int)used.inventory_quantity);
        Assert.Equal(422, (await Use("tile_swap_plus")).Status);
        Assert.Equal(10, (int)(await _ann.Ask(WebMethod.Get, "hqx/coin_transactions/balance")).Answer.coin_balance);
        AssertBalanced();
    }

    [Fact]
    public async Task What_waits_is_claimed_once_by_whom_it_is_for()
    {
        using var ben = new Phone(_backend);
        await ben.Play();
        long id = 0;
        for (var i = 0; i < 2; i++)
            _backend.Do(call =>
                id = call.Feature<Wallet>()
                    .AddClaimable(
                        call,
                        Ann,
                        "lxo2_store_ftue",
                        "goal 2",
                        new() { ClaimType = new StringEnum<ClaimType>(ClaimType.DailyGoal) }
                    )
            );
        List<JToken> all = WaitingIn(await Fetch());
        var waiting = Assert.Single(all);
        Assert.Equal(("daily_goal", id), ((string)waiting["data"]!["claim_type"]!, (long)waiting["id"]!));

        var claim = new { claimable_ids = $"{id},77,x" };
        Assert.Empty((JObject)(await ben.Ask(WebMethod.Post, "hqx/inventory_items/claim", claim)).Answer);
        for (var i = 0; i < 2; i++)
        {
            var (_, claimed) = await _ann.Ask(WebMethod.Post, "hqx/inventory_items/extended_claim", claim);
            Assert.Equal("100", (string)claimed.claimable_items[$"{id}"][0].package.lxo2_store_iap_coin);
        }
        var inventory = await Fetch();
        Assert.Equal((100, 0), ((int)inventory.coins, WaitingIn(inventory).Count));
        AssertBalanced();
    }

    [Fact]
    public async Task All_clients_of_a_player_hear_of_it_with_a_rising_number()
    {
        // The season's first prize waits from now on.
        await Fetch();
        using var ear = new Ear(_backend);
        await ear.LogIn(_ann);
        long last = 0;
        foreach (var package in (string[])["lxo2_store_ftue", "lxo2_hindsight_ftue"])
        {
            await Grant(package);
            var pushed = (await ear.Hear())!.Split(" msg:");
            Assert.Equal("ipub type:hqx|inventory-updated", pushed[0]);
            dynamic inventory = JObject.Parse(pushed[1]);
            Assert.Equal(100, (int)inventory.coins);
            Assert.InRange((long)inventory.inventory_version, last + 1, long.MaxValue);
            last = inventory.inventory_version;
        }
        Assert.Equal(last, (long)(await Fetch()).inventory_version);
        Assert.Equal(
            last,
            (long)(await _ann.Ask(WebMethod.Get, "hqx/games?get_current_user=true")).Answer.user.inventory_version
        );
    }

    [Fact]
    public void Nobody_owes_anything_and_nobody_has_too_much()
    {
        _backend.Do(call =>
        {
            var wallet = call.Feature<Wallet>();
            Assert.False(wallet.Take(call, Ann, Wallet.Coins, 1, "a"));
            wallet.Give(call, Ann, "lxo2_store_ftue", "b");
            call.Data.Run($"update inventory set count = 2147483600");
            wallet.Give(call, Ann, "lxo2_store_ftue", "c");
            Assert.Equal(int.MaxValue, wallet.Count(call, Ann, Wallet.Coins));
        });
    }

    public ValueTask DisposeAsync()
    {
        _ann.Dispose();
        _backend.Dispose();
        return ValueTask.CompletedTask;
    }

    private async Task<dynamic> Fetch() => (await _ann.Ask(WebMethod.Get, "hqx/inventory_items")).Answer;

    /// <summary>Besides the season's first prize, which waits for everybody.</summary>
    private static List<JToken> WaitingIn(dynamic inventory) =>
        [
            .. ((JArray)inventory.claimable_items).Where(static item =>
                (string?)item["data"]!["claim_type"] != "season_pass"
            ),
        ];

    private async Task<int> Grant(string package) =>
        (await Send("hqx/packages/grant", new() { ["package_id"] = package, ["user_id"] = "1" })).Status;

    private Task<(int Status, dynamic Answer)> Buy(string package, string product, int count) =>
        Send(
            "hqx/coin_transactions",
            new()
            {
                ["package_identifier"] = package,
                ["package_products"] = new[] { new PackageProductMetaData(product, count) },
            }
        );

    private Task<(int Status, dynamic Answer)> Use(string product) =>
        _ann.Ask(WebMethod.Post, "hqx/inventory_items/use", new { product_identifier = product, game_id = 0 });

    private Task<(int Status, dynamic Answer)> Send(string path, Dictionary<string, object?> payload) =>
        _ann.Ask(WebMethod.Post, path, new { data = CryptoUtils.EncryptPayload(payload, "WordGame") });

    private void AssertBalanced() =>
        _backend.Do(call =>
            Assert.Null(
                call.Data.Text(
                    $"""
                    select product from inventory
                    where count <> (
                        select sum(count) from ledger
                        where ledger.player = inventory.player and ledger.product = inventory.product
                    )
                    """
                )
            )
        );
}
