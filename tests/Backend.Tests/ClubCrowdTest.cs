using Brisko.Core.Net;
using Brisko.Core.Util;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Tests.Services;

namespace Lexaloo.Tests;

/// <summary>Whatever many players do with clubs, and however often a request comes, the clubs stay in order.</summary>
public sealed class ClubCrowdTest : IDisposable
{
    private static readonly string[] Doors = ["OPEN", "CLOSED", "SECRET"];

    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly ManualTime _time = new();
    private readonly List<Phone> _phones = [];
    private readonly List<Pid> _pids = [];
    private readonly ClosedPort _port = new();
    private LocalBackend _backend;
    private int _founded;

    public ClubCrowdTest() => _backend = Start();

    public void Dispose()
    {
        foreach (var phone in _phones)
            phone.Dispose();
        _backend.Dispose();
        _port.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public async Task However_many_clubs_somebody_founds_he_sends_nobody_invitations_without_end()
    {
        using var backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
        using var ben = new Phone(backend);
        var invited = Accounts.PidOf(new HqxId(await ben.Play()));
        for (var club = 0; club < 25; club++)
        {
            using var founder = new Phone(backend);
            await founder.Play();
            var (_, answer) = await founder.Ask(
                WebMethod.Post,
                "hqx/guild",
                new
                {
                    name = $"Bees {club}",
                    inviteStatus = "SECRET",
                    meta = new { guildProfile = new { guildIcon = "bee" } },
                    extendedAttributes = new { countryCode = "DE" },
                }
            );
            await founder.Ask(WebMethod.Post, $"hqx/guild/invite?guild_id={answer.data.guildId}&player_id={invited}");
        }
        Assert.Equal(20, backend.Do(static _ => { }).Data.Number($"select count(*) from club_invitations"));
    }

    [Fact]
    public Task A_dozen_players_keep_their_clubs_in_order() => Play(players: 12, steps: 600);

    /// <summary>Takes some minutes.</summary>
    [Fact(Explicit = true)]
    public Task So_do_two_hundred() => Play(players: 200, steps: 30_000);

    private async Task Play(int players, int steps)
    {
        for (var i = 0; i < players; i++)
        {
            _phones.Add(new Phone(_backend));
            _pids.Add(Accounts.PidOf(new HqxId(await _phones[i].Play())));
        }
        var chance = new Random(5);
        for (var step = 0; step < steps; step++)
        {
            var (self, other) = (chance.Next(players), chance.Next(players));
            var club = chance.Next(4) > 0 ? ClubOf(self) ?? AnyClub(chance) : AnyClub(chance);
            await Act(chance, self, other, club);
            Check();
            if (chance.Next(100) == 0)
                Restart();
        }
        Assert.True(_founded > 3);
    }

    private async Task Act(Random chance, int self, int other, long club)
    {
        var query = $"guild_id={club}&player_id=";
        switch (chance.Next(13))
        {
            case 0:
                var (_, answer) = await Ask(
                    self,
                    WebMethod.Post,
                    "",
                    new
                    {
                        name = $"Club {chance.Next(1000)}",
                        inviteStatus = Doors[chance.Next(Doors.Length)],
                        extendedAttributes = new { countryCode = "ZZ" },
                        meta = new { guildProfile = new { guildIcon = "bee" } },
                    }
                );
                _founded += answer.status == "success" ? 1 : 0;
                break;
            case 1 or 2 or 3:
                await Ask(self, WebMethod.Post, $"/join?{query}{_pids[self]}");
                break;
            case 4:
                await Ask(self, WebMethod.Delete, $"/remove?{query}{_pids[self]}");
                break;
            case 5:
                await Ask(self, WebMethod.Delete, $"/remove?{query}{_pids[other]}");
                break;
            case 6 or 7:
                await Ask(self, WebMethod.Post, $"/invite?{query}{_pids[other]}");
                break;
            case 8 or 9:
                var decision = new { is_accept = chance.Next(3) > 0 };
                await Ask(self, WebMethod.Post, $"/request_action?{query}{_pids[other]}", decision);
                break;
            case 10:
                await Ask(self, WebMethod.Post, $"/add_role?role=LEADER&{query}{_pids[other]}");
                break;
            case 11:
                await Ask(self, WebMethod.Post, $"/add_role?role=OFFICER&{query}{_pids[other]}");
                break;
            case 12:
                await Ask(self, WebMethod.Delete, $"/remove_role?role=LEADER&{query}{_pids[self]}");
                break;
        }
    }

    private async Task<(int Status, dynamic Answer)> Ask(int player, WebMethod verb, string path, object? body = null)
    {
        var first = await _phones[player].Ask(verb, $"hqx/guild{path}", body);
        Assert.Equal(200, first.Status);
        return first;
    }

    private long? ClubOf(int player) =>
        _backend.Data.Number($"select club from club_members where player = {Accounts.PlayerOf(_pids[player]).Value}");

    private long AnyClub(Random chance) =>
        _backend.Data.All($"select id from clubs", row => row.GetInt64(0)) is { Count: > 0 } all
            ? all[chance.Next(all.Count)]
            : 1;

    private void Check()
    {
        const int leader = (int)ClubRank.Leader;
        Assert.Null(
            _backend.Data.Number(
                $"select club from club_members group by club having sum(rank = {leader}) != 1 or count(*) > 30"
            )
        );
        Assert.Null(_backend.Data.Number($"select 1 from club_requests join club_members using (player)"));
        Assert.Null(_backend.Data.Number($"select 1 from club_invitations join club_members using (player, club)"));
    }

    private void Restart()
    {
        _backend.Dispose();
        _backend = Start();
    }

    private LocalBackend Start() =>
        LocalBackend.Start(
            new BackendOptions
            {
                Clock = _time,
                Content = TestContent.Backend,
                Folder = _folder,
                Port = _port.Port,
            }
        );
}
