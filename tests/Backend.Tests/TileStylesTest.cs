using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Encryption;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class TileStylesTest : IAsyncLifetime
{
    private readonly LocalBackend _backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
    private readonly Phone _phone;
    private readonly Phone _opponentsPhone;
    private HqxId _ann;
    private HqxId _bob;

    public TileStylesTest() => (_phone, _opponentsPhone) = (new Phone(_backend), new Phone(_backend));

    public async ValueTask InitializeAsync() =>
        (_ann, _bob) = (new HqxId(await _phone.Play()), new HqxId(await _opponentsPhone.Play()));

    [Fact]
    public async Task Pieces_go_to_the_favourite_then_to_the_nearest_style_and_what_is_left_becomes_coins()
    {
        Assert.Equal(["tileset_oak 3", "tileset_completed 1"], Give("tile_style_bundle"));
        Assert.Equal(200, await Prefer("tileset_candy"));
        Assert.Equal(422, await Prefer("tileset_plume"));
        for (var bundle = 0; bundle < 2; bundle++)
            Assert.Equal(["tileset_candy 3"], Give("tile_style_bundle"));
        Assert.Equal(["tileset_candy 1", "tileset_candy 1"], Give("tileset_piece", 2));
        Assert.Equal(["tileset_candy 1", "tileset_completed 1", "tileset_honey 2"], Give("tile_style_bundle"));
        Assert.Equal(["oak 3/3 done", "candy 9/9 done", "honey 2/6", "denim 0/12"], await Styles());

        // A second one of a whole style is worth something too.
        Assert.Equal(["tileset_plume 1", "tileset_completed 1"], Give("tileset_plume"));
        Assert.Equal(["mystery_box_coin 20"], Give("tileset_plume"));
        Give("tileset_honey");
        Give("tileset_denim");
        Assert.Equal(["mystery_box_coin 20", "mystery_box_coin 20", "mystery_box_coin 20"], Give("tile_style_bundle"));
        var (_, sold) = await _phone.Ask(WebMethod.Get, "hqx/packages/active_identifiers");
        Assert.DoesNotContain("tile_style_bundle", ((JArray)sold.active_identifiers).Values<string>());
        // A client that hasn't heard of it still shows them.
        Assert.Equal(404, await Buy("tile_style_bundle", "tileset_piece", 3));
    }

    [Fact]
    public async Task Clients_learn_that_a_style_was_redrawn_by_its_version()
    {
        using var next = LocalBackend.Start(
            new BackendOptions
            {
                Content = new(static path =>
                    path == "tiles/tileset_oak.svg" ? new MemoryStream([1]) : TestContent.Backend.Open(path)
                ),
            }
        );
        using var phone = new Phone(next);
        await phone.Play();
        var (before, after) = (await Versions(_phone), await Versions(phone));
        Assert.Equal(["tileset_oak"], before.Keys.Where(style => before[style] != after[style]));

        static async Task<Dictionary<string, uint>> Versions(Phone phone)
        {
            var answer = await phone.Await(
                phone.Client.RequestString("hqx/custom_tiles", WebMethod.Get, (string?)null)
            );
            return ProtoCustomTilesFetchStaticDataResponse
                .Parser.ParseFrom(answer.Response!.Bytes)
                .Responses.ToDictionary(static style => style.TilesetId, static style => style.AssetBundleVersion);
        }
    }

    [Fact]
    public async Task One_wears_what_one_has_in_all_games_or_in_one_and_others_see_it()
    {
        Assert.Equal(422, await Wear("tileset_oak"));
        Give("tileset_oak");
        Give("tileset_plume");
        var (first, second) = (await Begin(), await Begin());
        Assert.Equal(200, await Wear("tileset_plume", first));
        Assert.Equal(422, await Wear("tileset_plume", 7));
        Assert.Equal(["tileset_plume in default", " in default"], await WornBefore(_opponentsPhone, first, second));
        Assert.Equal(200, await Wear("tileset_oak"));
        Assert.Equal(
            ["tileset_plume in tileset_oak", " in tileset_oak"],
            await WornBefore(_opponentsPhone, first, second)
        );
        Assert.Equal(200, await Wear("default", first));
        Assert.Equal(["default in tileset_oak", " in tileset_oak"], await WornBefore(_phone, first, second));
    }

    public ValueTask DisposeAsync()
    {
        _phone.Dispose();
        _opponentsPhone.Dispose();
        _backend.Dispose();
        return ValueTask.CompletedTask;
    }

    private List<string> Give(string package, int times = 1)
    {
        var given = new List<string>();
        for (var i = 0; i < times; i++)
            _backend.Do(call =>
                given.AddRange(
                    call.Feature<Wallet>()
                        .Give(call, _ann, package, $"{Guid.NewGuid()}")
                        .Products.Select(line => $"{line.ProductIdentifier} {line.Quantity}")
                )
            );
        return given;
    }

    private async Task<int> Buy(string package, string product, int quantity)
    {
        var order = new Dictionary<string, object?>
        {
            ["package_identifier"] = package,
            ["package_products"] = new[] { new { product_identifier = product, quantity } },
        };
        return (
            await _phone.Ask(
                WebMethod.Post,
                "hqx/coin_transactions",
                new { data = CryptoUtils.EncryptPayload(order, "WordGame") }
            )
        ).Status;
    }

    private async Task<long> Begin()
    {
        var (_, game) = await _phone.Ask(WebMethod.Post, "hqx/games", new { opponent_id = _bob.Value });
        return (long)game.id;
    }

    private async Task<int> Prefer(string style) =>
        (
            await _phone.Ask(
                WebMethod.Put,
                "hqx/custom_tiles/favorite",
                new { tile_roll_group = "boxes", tileset_id = style }
            )
        ).Status;

    private async Task<int> Wear(string style, long? game = null) =>
        (await _phone.Ask(WebMethod.Put, "hqx/custom_tiles/active", new { tileset_id = style, game_id = game })).Status;

    private async Task<List<string>> Styles()
    {
        var (_, answer) = await _phone.Ask(WebMethod.Get, "hqx/custom_tiles/user");
        return
        [
            .. ((JArray)answer.tileset_inventory)
                .OrderByDescending(style => (long?)style["completed_at"] > 0)
                .ThenBy(style => (int)style["collection_target"]!)
                .Select(style =>
                    $"{$"{style["tileset_id"]}"["tileset_".Length..]} "
                    + $"{style["collection_progress"]}/{style["collection_target"]}"
                    + ((long?)style["completed_at"] > 0 ? " done" : "")
                ),
        ];
    }

    /// <summary>What Ann wears in each game and elsewhere, as somebody's client is told.</summary>
    private async Task<List<string>> WornBefore(Phone phone, params long[] games)
    {
        var (_, answer) = await phone.Ask(WebMethod.Get, "hqx/games?moves_since=0");
        return
        [
            .. from id in games
            let game = ((JArray)answer.games).Single(game => (long)game["id"]! == id)
            let ann = game["users"]!.Single(user => (long)user["id"]! == _ann.Value)
            select $"{ann["custom_tileset_id_for_game"]} in {ann["custom_tileset_id"]}",
        ];
    }
}
