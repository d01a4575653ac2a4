using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class SeasonPrizesTest : OnePlayerTest
{
    [Fact]
    public async Task Each_level_brings_its_prizes_once_and_the_pass_those_of_all_levels()
    {
        await Look();
        Assert.Equal(["0 free"], await Waiting());
        Give("goal_keys_80");
        Assert.Equal(["0 free", "1 free", "2 free"], await Waiting());
        await ClaimAll();
        await Look();
        Assert.Empty(await Waiting());

        Give("lxo_vip_pass");
        Assert.Equal(["0 gold", "1 gold", "2 gold"], await Waiting());
        var (_, inventory) = await _phone.Ask(WebMethod.Get, "hqx/inventory_items");
        var end = Seasons.StartOf(_time.GetUtcNow()) + Seasons.Length;
        Assert.Equal(end, DateTimeOffset.Parse((string)inventory.inventory_items.lxo2_ads_free_item_expiring.expires));
        await ClaimAll();
        Give("goal_keys_20");
        Assert.Equal(["3 free", "3 gold"], await Waiting());

        // What nobody has taken waits on, and the next season begins at its first level, without the pass.
        _time.Advance(TimeSpan.FromDays(28));
        await _phone.Return();
        await Look();
        Assert.Equal(["0 free", "3 free", "3 gold"], await Waiting());
    }

    [Fact]
    public async Task Whoever_enlarges_his_pass_when_its_season_has_just_ended_gets_the_next_one()
    {
        await Look();
        Give("lxo_vip_pass_plus_upgrade");
        Assert.Contains("0 gold", await Waiting());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_season_that_comes_again_names_coins_for_what_the_player_has_from_elsewhere(bool isLeft)
    {
        Give("lxo_vip_pass");
        var before = await Levels();
        Assert.StartsWith("sticker_", before[0][0]);
        if (!isLeft)
            await ClaimAll();
        // What came by this season goes on standing in it.
        Assert.Equal(before, await Levels());

        _time.Advance(2 * Seasons.Length);
        await _phone.Return();
        if (isLeft)
            await Claim((await Items()).Take(2));
        var again = await Levels();
        Assert.Equal(["season_coins_20", "season_coins_20"], again[0]);
        Assert.Equal(before[34], again[34]);
        await ClaimAll();
        Assert.Empty(await Waiting());
        Assert.Equal(again, await Levels());
    }

    [Fact]
    public async Task A_season_of_ordinary_play_brings_what_the_economy_allows()
    {
        for (var gift = 0; gift < 15; gift++)
            Give("goal_streak_keys");
        Assert.Equal(32, (await Waiting()).Count);
        await ClaimAll();
        var (_, inventory) = await _phone.Ask(WebMethod.Get, "hqx/inventory_items");
        var coins = (int)inventory.coins;
        int[] helpers =
        [
            .. new[] { "tile_swap_plus", "hindsight_product", "heat_map_product", "word_finder_product" }.Select(id =>
                (int)inventory.inventory_items[id].uses
            ),
        ];
        Assert.Equal(350, coins + helpers[0] * 10 + helpers[1] * 10 + helpers[2] * 20 + helpers[3] * 30);
    }

    /// <summary>Whoever reaches the day's goals on five days of seven, and nothing else.</summary>
    [Fact]
    public async Task A_year_has_13_seasons_whose_last_level_is_within_reach()
    {
        // Before, there may be the rest of another one.
        _time.Advance(Seasons.StartOf(_time.GetUtcNow()).AddDays(28) - _time.GetUtcNow());
        for (var season = 0; season < 13; season++)
        {
            for (var day = 0; day < 28; day++, _time.Advance(TimeSpan.FromDays(1)))
            {
                if (day % 7 >= 5)
                    continue;
                await _phone.Return();
                foreach (var keys in (int[])[20, 20, 30])
                    Give($"goal_keys_{keys}");
                // The week's first two, for 500 points.
                if (day % 7 == 4)
                    Give("goal_keys_50");
                await Look();
                await ClaimAll();
            }
            _backend.Do(call =>
                Assert.Equal(
                    32,
                    call.Data.Number(
                        $"""
                        select count(distinct source) from claimables
                        where source like {$"season {Seasons.StartOf(call.Now.AddSeconds(-1)).ToUnixTimeSeconds()} level %"} and is_claimed
                        """
                    )
                )
            );
        }
        // Of the season that has just begun.
        Assert.Equal(["0 free"], await Waiting());
    }

    /// <summary>The store is there all the same.</summary>
    [Theory]
    [InlineData("level_unlock_round_cost_to", "10", true)]
    [InlineData("level_unlock_round_cost_to", "0", false)]
    [InlineData("level_unlock_min_cost", "0", false)]
    [InlineData("level_unlock_max_cost", "5", false)]
    [InlineData("level_unlock_max_cost", "", false)]
    public async Task Whoever_is_late_can_have_the_next_level_unless_the_rows_say_no_price(
        string variable,
        string value,
        bool isForSale
    )
    {
        var time = new ManualTime();
        time.Advance(Seasons.StartOf(time.GetUtcNow()).AddDays(20) - time.GetUtcNow());
        var content = TestContent.With(("lxo3_season_pass", variable, value));
        using var backend = LocalBackend.Start(new BackendOptions { Clock = time, Content = content });
        using var phone = new Phone(backend);
        var player = new HqxId(await phone.Play());
        backend.Do(call => call.Feature<Wallet>().Give(call, player, "goal_keys_80", "gift"));
        var (status, packages) = await phone.Ask(WebMethod.Get, "hqx/packages/index_v2");
        var ids = ((JArray)packages).Select(static package => $"{package["package_identifier"]}").ToList();
        Assert.Equal((200, true), (status, ids.Contains("lxo_vip_pass")));
        Assert.Equal(isForSale, ids.Exists(static id => id.StartsWith("season_level_")));
    }

    private void Give(string package) =>
        _backend.Do(call => call.Feature<Wallet>().Give(call, _ann, package, $"{Guid.NewGuid()}"));

    private Task Look() => _phone.Ask(WebMethod.Get, "hqx/users/challenges?only_personal_challenges=true");

    private async Task<List<string?[]>> Levels() =>
        [
            .. (
                (JArray)
                    (await _phone.Ask(WebMethod.Get, "hqx/users/challenges?only_personal_challenges=true"))
                        .Answer
                        .challenges
            ).Single(one => one["level_rewards"] is JArray { Count: > 0 })["level_rewards"]!.Select(level =>
                new[] { (string?)level["grant_claimable"], (string?)level["grant_vip_claimable"] }
            ),
        ];

    private async Task<List<JToken>> Items() =>
        [
            .. ((JArray)(await _phone.Ask(WebMethod.Get, "hqx/inventory_items")).Answer.claimable_items).Where(item =>
                $"{item["data"]!["claim_type"]}" == "season_pass"
            ),
        ];

    private async Task<List<string>> Waiting() =>
        [
            .. (await Items())
                .Select(item => $"{item["data"]!["level"]} {((bool)item["data"]!["vip"]! ? "gold" : "free")}")
                .Order(),
        ];

    private async Task ClaimAll() => await Claim(await Items());

    private Task Claim(IEnumerable<JToken> items) =>
        _phone.Ask(
            WebMethod.Post,
            "hqx/inventory_items/claim",
            new { claimable_ids = string.Join(',', items.Select(item => item["id"])) }
        );
}
