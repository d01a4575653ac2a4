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

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private LocalBackend Start(BackendContent content) =>
        LocalBackend.Start(new BackendOptions { Folder = _folder, Content = content });
}
