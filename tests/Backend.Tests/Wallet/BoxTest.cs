using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class BoxTest : IAsyncLifetime
{
    private const string Bronze = "mystery_box_week_bronze";

    private static readonly HqxId Ann = new(1100);

    private readonly LocalBackend _backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
    private readonly Phone _ann;

    public BoxTest() => _ann = new Phone(_backend);

    public async ValueTask InitializeAsync() => await _ann.Play();

    [Fact]
    public void Rolls_come_as_often_as_they_weigh_and_hold_what_was_promised()
    {
        const int Draws = 100_000;
        _backend.Do(call =>
        {
            foreach (var box in TestContent.Backend.Economy.Packages.Where(static one => one.Rolls.Count > 0))
            {
                var line = box.Package.PackageProducts!.Single();
                var found = new Dictionary<string, int>();
                for (var i = 0; i < Draws; i++)
                {
                    var contents = Open(call, line);
                    var text = Describe(contents);
                    found[text] = found.GetValueOrDefault(text) + 1;
                    if (found[text] == 1)
                        AssertPromised(line.RollPreview!, contents);
                }
                var weights = box.Rolls.Sum(static roll => roll.Probability);
                foreach (var roll in box.Rolls)
                {
                    var package = TestContent.Backend.Economy.Packages.Single(one =>
                        one.Package.PackageIdentifier == roll.PackageIdentifier
                    );
                    var share = (double)roll.Probability / weights;
                    Assert.InRange(
                        found[Describe(package.Package.PackageProducts!)],
                        (share - 0.01) * Draws,
                        (share + 0.01) * Draws
                    );
                }
                Assert.Equal(box.Rolls.Count, found.Count);
            }
        });
    }

    [Fact]
    public async Task Whoever_claims_a_box_hears_what_was_in_it_and_the_same_again()
    {
        long id = 0;
        _backend.Do(call => id = call.Feature<Wallet>().AddClaimable(call, Ann, Bronze, "week 1", new()));
        var claim = new { claimable_ids = $"{id}" };
        var (_, first) = await _ann.Ask(WebMethod.Post, "hqx/inventory_items/claim", claim);
        var (_, second) = await _ann.Ask(WebMethod.Post, "hqx/inventory_items/claim", claim);
        var contents = (JObject)first[$"{id}"][0].package;
        Assert.True(JToken.DeepEquals(contents, second[$"{id}"][0].package));
        Assert.False(contents.ContainsKey(Bronze));
        var (_, inventory) = await _ann.Ask(WebMethod.Get, "hqx/inventory_items");
        Assert.Equal((int)contents["mystery_box_coin"]!, (int)inventory.coins);
    }

    [Fact]
    public async Task A_prize_that_the_game_has_no_more_keeps_no_other_box_shut()
    {
        var ids = "";
        _backend.Do(call =>
            ids = string.Join(
                ',',
                ((string[])["box_of_last_year", Bronze]).Select(box =>
                    call.Feature<Wallet>().AddClaimable(call, Ann, box, box, new())
                )
            )
        );
        var (_, inventory) = await _ann.Ask(WebMethod.Get, "hqx/inventory_items");
        Assert.Equal("mystery_box_lost_prize", (string)inventory.claimable_items[0].data.package_identifier);
        var (status, opened) = await _ann.Ask(WebMethod.Post, "hqx/inventory_items/claim", new { claimable_ids = ids });
        Assert.Equal((200, 2), ((int)status, ((JObject)opened).Count));
    }

    public ValueTask DisposeAsync()
    {
        _ann.Dispose();
        _backend.Dispose();
        return ValueTask.CompletedTask;
    }

    private static IReadOnlyList<PackageProductResponse> Open(Call call, PackageProductResponse line)
    {
        var given = new ProductGiven(Ann, line, "");
        call.Tell(given);
        return given.Instead!;
    }

    private static string Describe(IEnumerable<PackageProductResponse> lines) =>
        string.Join(' ', lines.Select(static line => $"{line.ProductIdentifier}*{line.Quantity}"));

    private static void AssertPromised(List<PreviewItem> preview, IReadOnlyList<PackageProductResponse> contents)
    {
        foreach (var item in preview)
        {
            var count = contents.Where(line => Knows(item.Name.Value, line)).Sum(static line => line.Quantity);
            Assert.InRange(count, item.Min, item.Max);
        }
        Assert.All(contents, line => Assert.Contains(preview, item => Knows(item.Name.Value, line)));
    }

    private static bool Knows(PreviewItemType type, PackageProductResponse line) =>
        type switch
        {
            PreviewItemType.Coin => line.ProductType == CoinProductType.Coin,
            PreviewItemType.CustomTile => line.ProductType == CoinProductType.Tileset,
            PreviewItemType.PowerUp => line.ProductType == CoinProductType.Consumable,
            PreviewItemType.TimedWordRadar => line.ProductIdentifier == "mystery_box_heat_map_timed_powerup",
            PreviewItemType.TimedSwapPlus => line.ProductIdentifier == "tile_swap_plus_timed_powerup",
            _ => false,
        };
}
