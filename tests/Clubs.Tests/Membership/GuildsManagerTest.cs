using Brisko.Core.Util;
using Brisko.Plenk.Services.Guilds;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Clubs;

public sealed class GuildsManagerTest : IDisposable
{
    private TestApp _app = new(static table => table.AddAllBelowFeatures().AddClubs());
    private HqxId _self;

    public GuildsManagerTest() => Start();

    private GuildsManager Guilds => _app.Get<GuildsManager>();

    public void Dispose()
    {
        _app.Dispose();
    }

    [Fact]
    public void A_founder_leads_the_club_also_after_a_restart()
    {
        var guild = Found("Anteaters");
        Assert.Same(guild, Guilds.CurrentGuild);
        Assert.True(Guilds is { IsCurrentGuildLeader: true, IsCurrentGuildCreator: true });
        Assert.True(Guilds.IsInGuildObservable.Value && Guilds.HasValidCurrentGuildObservable.Value);
        Assert.Equal(
            ("Anteaters", "We like ants", GuildInviteStatus.Open, "bee", "DE", 1),
            (guild.Name, guild.Description, guild.InviteStatus, guild.GuildIcon, guild.CountryCode, guild.MemberCount)
        );

        _app = _app.Restart();
        Start();
        Assert.Equal(guild.GuildId, Guilds.CurrentGuild?.GuildId);

        Wait(Guilds.EditGuildAsync("We loved ants", GuildInviteStatus.Closed, "bear", "ZZ"));
        Assert.Equal(("We loved ants", "bear"), (Guilds.CurrentGuild!.Description, Guilds.CurrentGuild.GuildIcon));
        Wait(Guilds.LeaveCurrentGuildAsync());
        Assert.False(Guilds.IsInGuild || Guilds.IsInGuildObservable.Value);
    }

    [Fact]
    public void Who_was_removed_while_away_is_told_and_must_wait()
    {
        var guild = Join(FoundElsewhere(GuildInviteStatus.Open));
        _app.Backend.Do(call => Lexaloo.Backend.Clubs.Leave(call, Club(call, guild), _self, isRemoved: true));
        _app = _app.Restart();
        Assert.True(Guilds.IsInGuild);
        Start();
        Assert.Equal((false, "Bees"), (Guilds.IsInGuild, Guilds.RemovedFromGuildName.Value));
        guild = Guilds.GetGuild(guild.GuildId)!;
        Assert.Equal(JoinCooldownType.Ejected, Guilds.CooldownType(guild));
        Assert.Equal(7, Math.Round(Guilds.CooldownTimeRemaining(guild).TotalDays));
    }

    [Fact]
    public void Who_has_left_on_another_device_is_told_nothing()
    {
        var guild = Join(FoundElsewhere(GuildInviteStatus.Open));
        _app.Backend.Do(call => Lexaloo.Backend.Clubs.Leave(call, Club(call, guild), _self, isRemoved: false));
        _app = _app.Restart();
        Start();
        Assert.Equal((false, null), (Guilds.IsInGuild, Guilds.RemovedFromGuildName.Value));
    }

    [Theory]
    [InlineData("get_guild_full")]
    [InlineData("post_guild_join")]
    public void Whoever_joins_sees_the_club_as_soon_as_an_answer_comes(string lost)
    {
        var guild = Fetch(FoundElsewhere(GuildInviteStatus.Open));
        _app.Answers.Lost = request => request.RequestId == lost ? Loss.Answer : Loss.Nothing;
        var joining = Guilds.RequestToJoinGuildAsync(guild, JoinSource.Search);
        _app.Until(() => joining.IsCompleted);
        Assert.Equal(lost == "post_guild_join", joining.IsFaulted);

        _app.Answers.Lost = null;
        _app.IsOnline.Value = false;
        _app.IsOnline.Value = true;
        _app.Run(1);
        Assert.Equal(guild, Guilds.CurrentGuild);
    }

    [Fact]
    public void A_closed_club_lets_the_player_in_or_keeps_him_out_for_days()
    {
        var (kind, strict) = (
            FoundElsewhere(GuildInviteStatus.Closed),
            FoundElsewhere(GuildInviteStatus.Closed, "Wasps")
        );
        foreach (var id in new[] { kind, strict })
            Wait(Guilds.RequestToJoinGuildAsync(Fetch(id), JoinSource.Search));
        Assert.True(Guilds.IsRequestingToJoinGuild(Guilds.GetGuild(kind)!));
        _app.Backend.Do(call => ClubWaiting.DeleteRequest(call, strict, _self));
        Wait(Guilds.FetchCurrentUserRequestsAsync());
        Assert.Equal(JoinCooldownType.Rejected, Guilds.CooldownType(Guilds.GetGuild(strict)!));
        Assert.Null(Guilds.CooldownType(Guilds.GetGuild(kind)!));

        _app.Backend.Do(call => Lexaloo.Backend.Clubs.Join(call, Club(call, Guilds.GetGuild(kind)!), _self));
        Wait(Guilds.FetchCurrentUserRequestsAsync());
        Assert.Equal(kind, Guilds.CurrentGuild?.GuildId);
        Assert.False(Guilds.HasJoinRequests || Guilds.IsInCooldown(Guilds.CurrentGuild!));
    }

    [Fact]
    public void A_leader_lets_in_promotes_and_removes()
    {
        var guild = Found("Anteaters");
        Wait(Guilds.EditGuildAsync("", GuildInviteStatus.Closed, "bee", "ZZ"));
        var other = NewPlayer("Ben");
        _app.Backend.Do(call => ClubWaiting.Ask(call, guild.GuildId, other));
        Wait(Guilds.RefreshCurrentGuild());
        var pid = Assert.Single(Guilds.CurrentGuildRequests).Id;
        Assert.Equal("Ben", _app.Get<UserManager>().GetUser(pid)?.Name);

        Wait(Guilds.AcceptOrRejectPlayerToCurrentGuildAsync(pid, accept: true));
        Assert.Equal((0, 2), (Guilds.CurrentGuildRequests.Count, guild.MemberCount));
        Wait(Guilds.PromotePlayerToOfficerAsync(pid));
        Assert.Equal(GuildRole.Officer, GuildsManager.GetPlayerGuildRole(pid, guild));
        Wait(Guilds.PromotePlayerToLeaderAsync(pid));
        Assert.Equal(
            (false, GuildRole.Leader),
            (Guilds.IsCurrentGuildLeader, GuildsManager.GetPlayerGuildRole(pid, guild))
        );
        var refused = Guilds.RemovePlayerFromCurrentGuildAsync(pid);
        _app.Until(() => refused.IsCompleted);
        Assert.Equal(GuildError.PermissionDenied, ((GuildErrorException)refused.Exception!.InnerException!).GuildError);
        Assert.Equal(2, guild.MemberCount);
    }

    private static Club Club(Call call, GuildModel guild) => Lexaloo.Backend.Clubs.Find(call, guild.GuildId)!;

    private HqxId NewPlayer(string name)
    {
        HqxId player = default;
        _app.Backend.Do(call =>
        {
            player = call.Feature<Accounts>().Create(call);
            call.Feature<Players>().Add(call, player, name, new(), new());
        });
        return player;
    }

    private GuildId FoundElsewhere(GuildInviteStatus door, string name = "Bees")
    {
        GuildId id = default;
        var founder = NewPlayer($"{name}Founder");
        _app.Backend.Do(call =>
        {
            var club = Lexaloo.Backend.Clubs.Found(call, name, new() { InviteStatus = new(door) }, "bee", "ZZ");
            Lexaloo.Backend.Clubs.Join(call, club, founder, isFounder: true);
            id = club.Id;
        });
        return id;
    }

    private GuildModel Fetch(GuildId id) => _app.Wait(Guilds.FetchGuildFullAsync(id));

    private GuildModel Join(GuildId id)
    {
        Wait(Guilds.RequestToJoinGuildAsync(Fetch(id), JoinSource.Search));
        return Guilds.CurrentGuild!;
    }

    private GuildModel Found(string name) =>
        _app.Wait(Guilds.CreateGuildAsync(name, "We like ants", GuildInviteStatus.Open, "bee", "DE"));

    private void Start()
    {
        _ = Guilds;
        _self = _app.Play();
        _app.Run(1);
        _app.Until(() => Guilds.HasCompletedInitialGuildFetch.Value);
    }

    private void Wait(Task task)
    {
        _app.Until(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }
}
