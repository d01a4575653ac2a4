using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class PartnerTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("lexaloo-").FullName;

    [Fact]
    public async Task A_new_partner_gets_his_name_also_from_a_person_who_had_it()
    {
        using (var before = Start(BackendContent.None))
        using (var phone = new Phone(before))
        {
            await phone.Play();
            Assert.Equal(
                200,
                (
                    await phone.Ask(
                        WebMethod.Put,
                        "networkaccount/profiles",
                        new { profile = new { username = "bruno" } }
                    )
                ).Status
            );
        }
        using var backend = Start(TestContent.Backend);
        backend.Do(call =>
        {
            var players = call.Feature<Players>();
            Assert.Equal("Bruno", players.Find(call, new HqxId(1003))!.Name);
            Assert.Equal("Bruno2", players.Find(call, new HqxId(1100))!.Name);
        });
    }

    [Fact]
    public async Task Every_partner_has_a_face()
    {
        using var backend = Start(TestContent.Backend);
        using var client = new HttpClient();
        foreach (var partner in TestContent.Backend.Rows<Partner>())
            Assert.Contains(
                "</svg>",
                await client.GetStringAsync(backend.Address + $"portraits/{partner.Portrait}.svg")
            );
    }

    /// <summary>Each player compares himself with them in their profiles.</summary>
    [Fact]
    public async Task Stronger_partners_have_won_more_and_all_their_numbers_fit()
    {
        using var backend = Start(TestContent.Backend);
        using var phone = new Phone(backend);
        await phone.Play();
        var partners = TestContent.Backend.Rows<Partner>();
        var (_, all) = await phone.Ask(
            WebMethod.Get,
            $"hqx/stats/user?id={string.Join(',', partners.Select(static one => one.Id))}"
        );
        var shares = new Dictionary<int, double>();
        foreach (var partner in partners)
        {
            var stats = all[$"{partner.Id}"];
            var (won, lost) = ((int)stats.winLossCount.winCount, (int)stats.winLossCount.lossCount);
            Assert.Equal((int)stats.gamesPlayed, won + lost);
            Assert.Equal((double)stats.totalScore, (double)stats.averageMoveScore * (int)stats.totalMoves, 1.0);
            Assert.Equal((double)stats.averageMoveScore, (double)stats.moveScoreGraph["5"], 0.001);
            Assert.InRange((double)stats.averageGameScore, 80, (double)stats.highestGameScore.score);
            shares[partner.Level] = (double)won / (won + lost);
        }
        var byLevel = shares.OrderBy(static share => share.Key).Select(static share => share.Value).ToList();
        Assert.Equal(byLevel.Order(), byLevel);
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private LocalBackend Start(BackendContent content) =>
        LocalBackend.Start(new BackendOptions { Folder = _folder, Content = content });
}
