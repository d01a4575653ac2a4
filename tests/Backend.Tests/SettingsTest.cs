using Brisko.Core.Net;
using Lexaloo.Backend;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class SettingsTest
{
    [Fact]
    public void Each_setting_has_the_key_and_the_kind_that_clients_expect()
    {
        var document = SettingsDocument.Of(
            new Dictionary<string, string>
            {
                ["MaxActiveGamesForCreate"] = "50",
                ["ConfigGamesLongPollingInterval"] = "30",
                ["OffersPackageAllowList"] = "a, b",
                ["PracticePartnerBotIds"] = "1001,1002",
                ["frameRateLimiterMultiplier"] = "0.5",
                ["GuildsShouldFetchInvitesOnHublet"] = "1",
                ["ClubsMaxMembersPerLevel"] = """{"1":50}""",
                ["OnlyForClients"] = "x",
            }
        );
        var expected = JObject.Parse(
            """
            {
              "MaxActiveGamesForCreate": "50",
              "ConfigGamesLongPollingInterval": 30,
              "OffersPackageWhiteList": ["a", "b"],
              "PracticePartnerBotIds": [1001, 1002],
              "frameRateLimiterMultiplier": 0.5,
              "GuildsShouldFetchInvitesOnHublet": true,
              "ClubsMaxMembersPerLevel": { "1": 50 }
            }
            """
        );
        Assert.Equal(Sorted(expected), Sorted(document));
    }

    [Fact]
    public async Task Experiments_are_answered_as_they_ship()
    {
        const string shipped = """
            {"lxo3_known":{"experiment":"lxo3_known","variant":"default","variables":{"enabled":"true"}}}
            """;
        var content = new BackendContent(path =>
            path == "packed/optimizationDefaults.json" ? new MemoryStream([.. shipped.Select(c => (byte)c)]) : null
        );
        using var backend = LocalBackend.Start(new BackendOptions { Content = content });
        using var phone = new Phone(backend);
        await phone.Begin();
        var asked = new { assignments = new[] { new { experiment = "lxo3_known" }, new { experiment = "unknown" } } };
        var (_, answer) = await phone.Ask(WebMethod.Post, "optimize/v3/assignments", asked);
        Assert.Equal("true", (string)((JArray)answer.data).Single()["variables"]!["enabled"]!);
    }

    private static string[] Sorted(JObject document) =>
        [.. document.Properties().Select(property => property.ToString(Formatting.None)).Order()];
}
