using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Guilds;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class ClubTest : IAsyncLifetime
{
    private static readonly Dictionary<string, string> Anything = [];
    private static readonly Dictionary<string, int[]> Anywhere = [];

    private readonly ManualTime _time = new();
    private readonly LocalBackend _backend;
    private readonly Phone[] _phones;
    private readonly Pid[] _pids = new Pid[4];

    public ClubTest()
    {
        _backend = LocalBackend.Start(new BackendOptions { Clock = _time, Content = TestContent.Backend });
        _phones = [.. Enumerable.Range(0, _pids.Length).Select(_ => new Phone(_backend))];
    }

    public async ValueTask InitializeAsync()
    {
        for (var i = 0; i < _pids.Length; i++)
            _pids[i] = Accounts.PidOf(new HqxId(await _phones[i].Play()));
    }

    public ValueTask DisposeAsync()
    {
        foreach (var phone in _phones)
            phone.Dispose();
        _backend.Dispose();
        return ValueTask.CompletedTask;
    }

    [Fact]
    public async Task A_club_always_has_one_leader_whoever_goes()
    {
        var club = await Found("Anteaters");
        foreach (var player in new[] { 1, 2, 3 })
            Assert.Equal("REQUEST_JOIN_OPEN_GUILD_CREATED", await Join(player, club));
        Assert.Equal("0L 1 2 3", await Members(club));

        Assert.Null(await Change(0, "add_role", 2, club, "OFFICER"));
        // The lead passes over in one step. What clients ask then is done already.
        Assert.Null(await Change(0, "add_role", 1, club, "LEADER"));
        Assert.Equal("0 1L 2O 3", await Members(club));
        Assert.Null(await Change(0, "remove_role", 0, club, "LEADER"));
        Assert.Equal("PERMISSION_DENIED", await Change(1, "remove_role", 1, club, "LEADER"));

        Assert.Null(await Change(1, "remove", 1, club));
        Assert.Equal("0 2L 3", await Members(club));
        _backend.Do(call => call.Forget(Accounts.PlayerOf(_pids[2])));
        Assert.Equal("0L 3", await Members(club));

        // Whom nobody is left of has freed the name.
        Assert.Null(await Change(0, "remove", 0, club));
        Assert.Null(await Change(3, "remove", 3, club));
        Assert.NotEqual(club, await Found("Anteaters"));
    }

    [Fact]
    public async Task People_lead_their_club_before_any_practice_partner()
    {
        var club = await Found("Anteaters");
        _time.Advance(TimeSpan.FromHours(1));
        await _phones[0].Return();
        await Join(1, club);
        Assert.Null(await Change(0, "remove", 0, club));
        Assert.Equal("-1 -1 -1 -1 1L", await Members(club));

        // Partners who are alone wait for somebody.
        Assert.Null(await Change(1, "remove", 1, club));
        Assert.Equal("-1L -1 -1 -1", await Members(club));
        await Join(2, club);
        Assert.Equal("-1 -1 -1 -1 2L", await Members(club));
    }

    [Theory]
    // Whom may officer 1, member 2 and stranger 3 remove, or make an officer?
    [InlineData(1, "remove", 2, null)]
    [InlineData(1, "remove", 0, "PERMISSION_DENIED")]
    [InlineData(2, "remove", 1, "PERMISSION_DENIED")]
    [InlineData(3, "remove", 2, "PERMISSION_DENIED")]
    [InlineData(0, "remove", 1, null)]
    [InlineData(1, "add_role", 2, "PERMISSION_DENIED")]
    [InlineData(2, "remove_role", 1, "PERMISSION_DENIED")]
    public async Task What_one_may_do_goes_by_the_rank(int actor, string action, int other, string? refusal)
    {
        var club = await Found("Anteaters");
        await Join(1, club);
        await Join(2, club);
        await Change(0, "add_role", 1, club, "OFFICER");
        var before = await Members(club);

        Assert.Equal(refusal, await Change(actor, action, other, club, "OFFICER"));
        Assert.Equal(refusal != null, before == await Members(club));
    }

    [Fact]
    public async Task A_closed_club_is_asked_and_any_member_lets_others_in()
    {
        var club = await Found("Anteaters", "CLOSED");
        Assert.Equal("REQUEST_JOIN_CLOSED_GUILD_CREATED", await Join(1, club));
        Assert.Equal("PLAYER_ALREADY_REQUESTED", await Join(1, club));
        await Join(2, club);
        Assert.Equal([_pids[1], _pids[2]], (await RequestsTo(club)).Select(request => request.Id));
        Assert.Equal(club, Assert.Single(await Ask(2, service => service.PlayerRequestsSentFull(_pids[2]))).Id);

        Assert.Null(await Decide(0, 1, club, accept: true));
        Assert.Equal("PERMISSION_DENIED", await Decide(1, 2, club, accept: false));
        Assert.Null(await Decide(1, 2, club, accept: true));
        // Two let in the same at once.
        Assert.Null(await Decide(0, 2, club, accept: true));
        Assert.Equal("0L 1 2", await Members(club));
        Assert.Empty(await RequestsTo(club));

        // Who is invited needn't ask.
        Assert.Null(await Change(2, "invite", 3, club));
        Assert.Equal("PLAYER_ALREADY_INVITED", await Change(1, "invite", 3, club));
        Assert.Equal(
            _pids[2],
            Assert.Single(await Ask(3, service => service.PlayerInvitesReceivedFull(_pids[3]))).InviterPlayerId
        );
        Assert.Equal("REQUEST_JOIN_INVITE_ACCEPT_SUCCEEDED", await Join(3, club));
        Assert.Empty(await Ask(3, service => service.PlayerInvitesReceivedFull(_pids[3])));
    }

    [Fact]
    public async Task Who_has_asked_and_is_invited_has_nothing_left_to_answer()
    {
        var club = await Found("Anteaters", "CLOSED");
        await Join(1, club);
        Assert.Null(await Change(0, "invite", 1, club));
        Assert.Equal("0L 1", await Members(club));
        Assert.Empty(await RequestsTo(club));
        Assert.Empty(await Ask(1, service => service.PlayerInvitesReceivedFull(_pids[1])));
    }

    [Fact]
    public async Task Who_was_removed_learns_it_afterwards_and_who_left_does_not()
    {
        var club = await Found("Anteaters");
        await Join(1, club);
        await Join(2, club);
        Assert.Equal(club, await Ask(1, service => service.PlayerGuildId(_pids[1])));
        await Change(0, "remove", 1, club);
        await Change(2, "remove", 2, club);

        Assert.Equal($"removed from {club}", await WhyNone(1));
        Assert.Equal("", await WhyNone(2));
        await Join(1, club);
        await Change(1, "remove", 1, club);
        Assert.Equal("", await WhyNone(1));

        async Task<string> WhyNone(int player)
        {
            var answer = await _phones[player].Await(Service(player).PlayerGuildId(_pids[player]));
            Assert.Equal(GuildError.PlayerNotInGuild, answer.ErrorInfo!.Error);
            return answer.ErrorInfo.Message;
        }
    }

    [Fact]
    public async Task The_talk_begins_with_joining_and_ends_with_leaving()
    {
        var club = await Found("Anteaters");
        await Join(1, club);
        await Write("Before");
        await Join(2, club);
        Assert.Equal(0, await Unread(2));
        await Write("After");
        Assert.Equal(1, await Unread(2));

        await Change(2, "remove", 2, club);
        Assert.Null(await Unread(2));
        await Write("Behind his back");
        await Join(2, club);
        Assert.Equal(0, await Unread(2));

        Task Write(string text) =>
            _phones[0]
                .Ask(
                    WebMethod.Post,
                    "conversation/message",
                    new
                    {
                        id = GuildTalk.IdOf(club),
                        text,
                        meta = new { type = "plaintext", uid = text },
                    }
                );

        async Task<int?> Unread(int player)
        {
            var talk = await _phones[player]
                .Ask(WebMethod.Post, "conversation/join", new { id = GuildTalk.IdOf(club) });
            Assert.Equal(await Clubless(player) ? 403 : 200, talk.Status);
            var all = await _phones[player].Ask(WebMethod.Post, "conversation/getSubscribedConversations", new { });
            return ((JArray)all.Answer.info).Select(one => (int?)one["unreadMsgCount"]).SingleOrDefault();
        }

        async Task<bool> Clubless(int player) =>
            !(await _phones[player].Await(Service(player).PlayerGuildId(_pids[player]))).IsSuccessful;
    }

    [Fact]
    public async Task The_last_place_goes_to_one()
    {
        var club = await Found("Anteaters");
        _backend.Do(call =>
        {
            for (var i = 0; i < 28; i++)
            {
                var player = call.Feature<Accounts>().Create(call);
                call.Feature<Players>().Add(call, player, $"Ant{i}", new(), new());
                Clubs.Join(call, Clubs.Find(call, club)!, player);
            }
        });
        Assert.Equal("REQUEST_JOIN_OPEN_GUILD_CREATED", await Join(1, club));
        Assert.Equal("GUILD_IS_FULL", await Join(2, club));
        Assert.Equal("GUILD_IS_FULL", await Change(1, "invite", 2, club));
    }

    [Fact]
    public async Task Practice_partners_keep_clubs_and_let_in_who_asks()
    {
        var all = await Ask(0, service => service.Search("*", 25, 0, Anything, Anywhere));
        Assert.Equal(12, all.Count);
        Assert.All(all, guild =>
        {
            Assert.Contains("practice partners", guild.Attributes.Description, StringComparison.OrdinalIgnoreCase);
            Assert.Equal(5, guild.Attributes.MemberCount);
        });
        var closed = all.First(guild => guild.Attributes.InviteStatus == "CLOSED");
        Assert.Equal("REQUEST_JOIN_CLOSED_GUILD_CREATED", await Join(0, closed.GuildId));
        _time.Advance(TimeSpan.FromMinutes(1));
        Assert.Equal(closed.GuildId, await Ask(0, service => service.PlayerGuildId(_pids[0])));

        var open = await Ask(1, service => service.RecommendedGuilds(50, 0));
        Assert.Equal("REQUEST_JOIN_OPEN_GUILD_CREATED", await Join(1, open[0].GuildId));

        var path = $"guilds/v3/app/7/player/{_pids[2]}/recommendation/guild?locale=de_DE";
        var (_, german) = await _phones[2].Ask(WebMethod.Post, path, new { });
        Assert.Equal("Eselsohren", (string)german.data.guilds[0].attributes.name);
        Assert.Contains("Übungspartner", (string)german.data.guilds[0].attributes.description);
    }

    [Theory]
    [InlineData("OPEN", false, 5, 0)]
    [InlineData("OPEN", true, 2, 0)]
    [InlineData("CLOSED", false, 1, 4)]
    [InlineData("CLOSED", true, 2, 0)]
    [InlineData("SECRET", false, 1, 0)]
    public async Task Partners_come_into_a_new_club_within_the_hour_and_disturb_no_friends(
        string door,
        bool hasFriend,
        int members,
        int requests
    )
    {
        var club = await Found("Anteaters", door);
        if (hasFriend)
        {
            await Join(1, club);
            await Decide(0, 1, club, accept: true);
        }
        _time.Advance(TimeSpan.FromHours(1));
        await _phones[0].Return();
        Assert.Equal(members, (await Members(club)).Split(' ').Length);
        Assert.Equal(requests, (await RequestsTo(club)).Count);
        Assert.Equal("0L", (await Members(club)).Split(' ')[0]);
    }

    [Fact]
    public async Task Where_an_opponent_plays_is_suggested_before_all_else()
    {
        await Found("Anteaters");
        await Found("Bumblebees", "CLOSED", founder: 1);
        await _phones[2].Ask(WebMethod.Post, "hqx/games", new { opponent_id = Accounts.PlayerOf(_pids[1]).Value });
        Assert.Equal("Bumblebees", await First(2));
        Assert.Equal("Anteaters", await First(3));
        await _phones[2]
            .Ask(WebMethod.Post, "conversation/ignoreUsers", new { offensiveVRIDs = new[] { _pids[1].Value } });
        Assert.Equal("Anteaters", await First(2));

        async Task<string?> First(int player) =>
            (await Ask(player, static service => service.RecommendedGuilds(50, 0)))[0].Attributes.Name;
    }

    [Fact]
    public async Task A_partner_who_is_invited_comes()
    {
        var club = await Found("Anteaters", "SECRET");
        var luna = Accounts.PidOf(new HqxId(1013));
        await _phones[0].Ask(WebMethod.Post, $"hqx/guild/invite?guild_id={club}&player_id={luna}");
        _time.Advance(TimeSpan.FromMinutes(1));
        Assert.Equal(club, await Ask(0, service => service.PlayerGuildId(luna)));
    }

    [Theory]
    [InlineData("*", "", "Anteaters Bumblebees")]
    [InlineData("bumble", "", "Bumblebees")]
    [InlineData("Ant%", "", "")]
    [InlineData("bumblebeas", "", "")]
    [InlineData("bumblebeas~1", "", "Bumblebees")]
    [InlineData("*", "CLOSED", "Bumblebees")]
    public async Task A_search_is_text(string text, string door, string found)
    {
        await Found("Anteaters");
        await Found("Bumblebees", "CLOSED", founder: 1);
        await Found("Secretaries", "SECRET", founder: 2);
        var fields = new Dictionary<string, string>();
        if (door != "")
            fields["guild.inviteStatus"] = door;
        var guilds = await Ask(3, service => service.Search(text, 25, 0, fields, Anywhere));
        var own = guilds.Select(guild => guild.Attributes.Name).Intersect(["Anteaters", "Bumblebees", "Secretaries"]);
        Assert.Equal(found, string.Join(' ', own));
    }

    [Fact]
    public async Task Whom_a_member_has_blocked_finds_no_way_to_her_unless_another_invites_him()
    {
        var club = await Found("Anteaters");
        await Join(1, club);
        Assert.Null(await Change(1, "invite", 2, club));
        Assert.True(await Finds(2, club));
        Assert.Equal(club, await Ask(2, service => service.PlayerGuildId(_pids[1])));

        _backend.Do(call =>
        {
            call.Player = Accounts.PlayerOf(_pids[1]);
            Blocks.Begin(call, Accounts.PlayerOf(_pids[2]));
        });
        Assert.False(await Finds(2, club));
        Assert.True(await Finds(1, club) && await Finds(3, club));
        Assert.Equal(GuildError.PlayerNotInGuild, await _phones[2].Failure(Service(2).PlayerGuildId(_pids[1])));
        foreach (var door in (GuildInviteStatus[])[GuildInviteStatus.Closed, GuildInviteStatus.Open])
        {
            _backend.Do(call => call.Data.Run($"update clubs set door = {(int)door} where id = {club.Value}"));
            Assert.Equal("GUILD_NOT_FOUND", await Join(2, club));
        }

        Assert.Null(await Change(0, "invite", 2, club));
        Assert.Equal("REQUEST_JOIN_INVITE_ACCEPT_SUCCEEDED", await Join(2, club));
        // She may go where he is.
        await Change(1, "remove", 1, club);
        Assert.Equal("REQUEST_JOIN_OPEN_GUILD_CREATED", await Join(1, club));
    }

    [Theory]
    [InlineData("An", "OPEN", "INVALID_PARAMETERS")]
    [InlineData("ANTEATERS", "OPEN", "GUILD_NAME_IN_USE")]
    [InlineData("Bees", "whatever", "INVALID_PARAMETERS")]
    [InlineData("What a shit", "OPEN", "INVALID_PARAMETERS")]
    public async Task Some_clubs_can_not_be(string name, string door, string refusal)
    {
        await Found("Anteaters");
        Assert.Equal(refusal, (string)(await TryFound(name, door, founder: 1)).code);
    }

    [Fact]
    public async Task Who_comes_back_is_news_and_who_asks_again_only_after_some_hours()
    {
        var club = await Found("Anteaters");
        for (var visit = 0; visit < 2; visit++)
        {
            Assert.Equal("REQUEST_JOIN_OPEN_GUILD_CREATED", await Join(1, club));
            Assert.Null(await Change(1, "remove", 1, club));
        }
        Assert.Equal(4, CountNews());

        var player = Accounts.PlayerOf(_pids[1]);
        Ask();
        Ask();
        Assert.Equal(5, CountNews());
        _time.Advance(TimeSpan.FromHours(7));
        Ask();
        Assert.Equal(6, CountNews());

        void Ask() =>
            _backend.Do(call =>
            {
                ClubWaiting.Ask(call, club, player);
                ClubWaiting.DeleteRequest(call, club, player);
            });

        long? CountNews() =>
            _backend
                .Do(static _ => { })
                .Data.Number(
                    $"select count(*) from talk_messages where talk = {GuildTalk.IdOf(club)} and instr(meta, {_pids[1].Value})"
                );
    }

    private async Task<GuildId> Found(string name, string door = "OPEN", int founder = 0) =>
        new((long)(await TryFound(name, door, founder)).data.guildId);

    private async Task<dynamic> TryFound(string name, string door, int founder) =>
        (
            await _phones[founder]
                .Ask(
                    WebMethod.Post,
                    "hqx/guild",
                    new
                    {
                        name,
                        description = "We like ants",
                        inviteStatus = door,
                        extendedAttributes = new { countryCode = "ZZ" },
                        meta = new { guildProfile = new { guildIcon = "bee" } },
                    }
                )
        ).Answer;

    private async Task<string> Join(int player, GuildId club) => (await Change(player, "join", player, club))!;

    private Task<string?> Decide(int actor, int player, GuildId club, bool accept) =>
        Change(actor, "request_action", player, club, body: new { is_accept = accept });

    /// <returns>The code of the answer.</returns>
    private async Task<string?> Change(
        int actor,
        string action,
        int player,
        GuildId club,
        string role = "",
        object? body = null
    )
    {
        var verb = action is "remove" or "remove_role" ? WebMethod.Delete : WebMethod.Post;
        var path = $"hqx/guild/{action}?guild_id={club}&player_id={_pids[player]}&role={role}";
        return (string?)(await _phones[actor].Ask(verb, path, body)).Answer.code;
    }

    private async Task<bool> Finds(int player, GuildId club) =>
        (await Ask(player, service => service.Search("*", 100, 0, Anything, Anywhere)))
            .Concat(await Ask(player, static service => service.RecommendedGuilds(100, 0)))
            .Any(guild => guild.GuildId == club);

    private GuildsService Service(int player) => new(_phones[player].Client, new DeviceInfoDefault());

    private Task<List<GuildJoinInfo<Pid>>> RequestsTo(GuildId club) =>
        Ask(0, service => service.GuildRequestsReceivedFull(club));

    private Task<T> Ask<T>(int player, Func<GuildsService, Task<Result<T, GuildError>>> ask) =>
        _phones[player].Success(ask(Service(player)));

    /// <returns>The numbers of the players in the order of joining, leader and officers with a letter.</returns>
    private Task<string> Members(GuildId club)
    {
        var members = "";
        _backend.Do(call =>
            members = string.Join(
                ' ',
                Clubs
                    .MembersOf(call, club)
                    .Select(member =>
                        Array.IndexOf(_pids, Accounts.PidOf(member.Player))
                        + member.Rank switch
                        {
                            ClubRank.Leader => "L",
                            ClubRank.Officer => "O",
                            _ => "",
                        }
                    )
            )
        );
        return Task.FromResult(members);
    }
}
