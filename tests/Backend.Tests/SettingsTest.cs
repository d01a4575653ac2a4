/*
 * Pins down what clients read at startup: the settings document made from plain strings, and the
 * answer to their questions about experiments. The settings tests call SettingsDocument.Of
 * directly and compare JSON or the ConfigModel built from it, while the experiment test starts a
 * local backend with content of its own and asks it through a Phone. Sorted serves only the first
 * comparison.
 */
using Brisko.Core.Net;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Json;
using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class SettingsTest
{
    [Fact]
    public void Each_setting_has_the_key_and_the_kind_that_clients_expect()
    {
        // Strings go in and typed JSON comes out: "30" becomes a number, "1" a boolean and "a, b"
        // a trimmed list, while MaxActiveGamesForCreate stays a string. OffersPackageAllowList
        // leaves under another key, and OnlyForClients must not appear.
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
    public void The_document_tunes_clients_as_the_rows_do_that_they_ship()
    {
        var rows = TestContent.NewDatabase();
        // The document passes through text and the response reader, so a value of a kind that
        // ConfigResponse can't read fails here too.
        var text = SettingsDocument.Of(TestContent.Backend.Settings).ToString();
        var document = LexaJsonSerializer.ReadResponse<ConfigResponse>(text);
        // These two have no rows.
        Assert.Equal(
            ["PrestitialDefaultRetryLoadLimit: 3", "PrestitialDefaultTimeBetweenRetriesInSeconds: 4"],
            Describe(new ConfigModel(rows, document)).Except(Describe(new ConfigModel(rows)))
        );

        static IEnumerable<string> Describe(ConfigModel model) =>
            from property in typeof(ConfigModel).GetProperties()
            select $"{property.Name}: {JsonConvert.SerializeObject(property.GetValue(model))}";
    }

    [Fact]
    public async Task Experiments_are_answered_as_they_ship()
    {
        const string shipped = """
            {"lxo3_known":{"experiment":"lxo3_known","variant":"default","variables":{"enabled":"true"}}}
            """;
        // Only this path has content; each other one yields null.
        var content = new BackendContent(path =>
            path == "packed/optimizationDefaults.json" ? new MemoryStream([.. shipped.Select(c => (byte)c)]) : null
        );
        using var backend = LocalBackend.Start(new BackendOptions { Content = content });
        using var phone = new Phone(backend);
        await phone.Begin();
        var asked = new { assignments = new[] { new { experiment = "lxo3_known" }, new { experiment = "unknown" } } };
        var (_, answer) = await phone.Ask(WebMethod.Post, "optimize/v3/assignments", asked);
        // Single also proves that the unknown experiment is left out of the answer.
        Assert.Equal("true", (string)((JArray)answer.data).Single()["variables"]!["enabled"]!);
    }

    /// <summary>
    /// The order of top-level properties doesn't matter to the comparison, but the order inside a
    /// value does.
    /// </summary>
    private static string[] Sorted(JObject document) =>
        [.. document.Properties().Select(property => property.ToString(Formatting.None)).Order()];
}
