using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class OffersTest
{
    [Theory]
    [InlineData("2026-01-01T00:00:00Z", "2026-01-03T07:00:00Z", 2921)]
    [InlineData("2026-01-04T12:00:00Z", "2026-01-03T07:00:00Z", 2921)]
    [InlineData("2026-01-05T08:00:00Z", "2026-01-10T07:00:00Z", 2922)]
    public async Task Who_has_made_some_moves_has_offers_and_one_each_weekend(string now, string weekend, int version)
    {
        var clock = new ManualTime();
        clock.Advance(DateTimeOffset.Parse(now) - clock.GetUtcNow());
        using var backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend, Clock = clock });
        using var phone = new Phone(backend);
        var player = new HqxId(await phone.Play());
        Assert.Empty(await Fetch());
        backend.Do(call => Offers.Open(call, player, "lxo3_offer_welcome"));
        backend.Do(call => Offers.Open(call, player, "lxo3_offer_weekend"));
        var offers = await Fetch();

        AssertDates(offers["lxo3_offer_welcome"], now, days: 3);
        AssertDates(offers["lxo3_offer_weekend"], weekend, days: 2);
        Assert.Equal((1, version), (Version("lxo3_offer_welcome"), Version("lxo3_offer_weekend")));

        int Version(string offer) => (int)offers[offer]["version"]!;

        async Task<Dictionary<string, JToken>> Fetch()
        {
            var asked = new { assignments = new[] { new { experiment = "lxo3_offers" } } };
            var (_, answer) = await phone.Ask(WebMethod.Post, "optimize/v3/assignments", asked);
            var config = JObject.Parse((string)((JArray)answer.data).Single()["variables"]!["config_data"]!);
            return config["packages"]!.ToDictionary(offer => (string)offer["package_identifier"]!);
        }
    }

    [Fact]
    public async Task An_offer_is_sold_once_and_only_while_it_is_on()
    {
        var clock = new ManualTime();
        using var backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend, Clock = clock });
        using var phone = new Phone(backend);
        var player = new HqxId(await phone.Play());
        Assert.Equal(404, await Buy("too early"));
        backend.Do(call => Offers.Open(call, player, "lxo3_offer_welcome"));
        Assert.Equal(200, await Buy("first"));
        // An answer that was lost is given again.
        Assert.Equal(200, await Buy("first"));
        // Until the player has it, he hears that he has paid for it, and not that it is over.
        var (_, again) = await phone.Ask(WebMethod.Post, "iap/v3/transactions/initialize", Wish("second"));
        Assert.Equal((true, 409), ((bool)again.auth_result.success, await Buy("second")));
        backend.Do(call =>
        {
            call.Player = player;
            Assert.False(call.Feature<Offers>().IsOn(call, "lxo3_offer_welcome"));
        });

        using var other = new Phone(backend);
        var late = new HqxId(await other.Play());
        backend.Do(call => Offers.Open(call, late, "lxo3_offer_welcome"));
        clock.Advance(TimeSpan.FromDays(3));
        await other.Return();
        Assert.Equal(404, (await other.Ask(WebMethod.Post, "device_store/purchases", Wish("late"))).Status);

        async Task<int> Buy(string request) =>
            (await phone.Ask(WebMethod.Post, "device_store/purchases", Wish(request))).Status;

        static object Wish(string request) => new { request_id = request, product_id = "lxo3_offer_welcome" };
    }

    private static void AssertDates(JToken offer, string begin, int days)
    {
        var expected = DateTimeOffset.Parse(begin);
        Assert.Equal(
            (expected, expected.AddDays(days)),
            ((DateTimeOffset)offer["start_date"]!, (DateTimeOffset)offer["end_date"]!)
        );
    }
}
