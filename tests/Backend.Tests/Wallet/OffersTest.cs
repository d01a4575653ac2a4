using Brisko.Core.Net;
using Lexaloo.Backend;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class OffersTest
{
    [Theory]
    [InlineData("2026-01-01T00:00:00Z", "2026-01-03T07:00:00Z", 2921)]
    [InlineData("2026-01-04T12:00:00Z", "2026-01-03T07:00:00Z", 2921)]
    [InlineData("2026-01-05T08:00:00Z", "2026-01-10T07:00:00Z", 2922)]
    public async Task New_players_and_weekends_have_offers(string now, string weekend, int version)
    {
        var clock = new ManualTime();
        clock.Advance(DateTimeOffset.Parse(now) - clock.GetUtcNow());
        using var backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend, Clock = clock });
        using var phone = new Phone(backend);
        await phone.Play();
        var asked = new { assignments = new[] { new { experiment = "lxo3_offers" } } };
        var (_, answer) = await phone.Ask(WebMethod.Post, "optimize/v3/assignments", asked);
        var config = JObject.Parse((string)((JArray)answer.data).Single()["variables"]!["config_data"]!);
        var offers = config["packages"]!.ToDictionary(offer => (string)offer["package_identifier"]!);

        AssertDates(offers["lxo3_offer_welcome"], now, days: 3);
        AssertDates(offers["lxo3_offer_weekend"], weekend, days: 2);
        Assert.Equal((1, version), (Version("lxo3_offer_welcome"), Version("lxo3_offer_weekend")));

        int Version(string offer) => (int)offers[offer]["version"]!;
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
