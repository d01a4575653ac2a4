/*
 * Takes a random walk through club membership and checks that client and backend agree in the end.
 * Play founds the clubs, then in each step lets the client act, sometimes lets the backend act
 * behind it, and disturbs time, connection and line. Every twentieth step Compare gives both sides
 * a good line and time to settle, then holds the client's view against the backend's. Single calls
 * may fail on the way, as only the settled state counts.
 */
using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.People;
using Lexaloo.Ui;
using Lexaloo.Wire;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests.Clubs;

/// <summary>
/// One player goes from club to club on two devices, over a bad line. Clubs let him in, turn him down and remove him
/// meanwhile, and programs are killed.
/// </summary>
public sealed class ClubFaultTest : TwoDevicesTest
{
    private const int Clubs = 4;

    /// <summary>
    /// Runs in step with _others: the player at an index founded the club at the same index. Both
    /// are filled at the start of Play and must not change afterwards.
    /// </summary>
    private readonly List<GuildId> _clubs = [];
    private readonly List<HqxId> _others = [];

    /// <summary>
    /// The seed is fixed so that a failing run can be repeated. Adding or removing a draw from
    /// Chance shifts the ones that come after it.
    /// </summary>
    public ClubFaultTest()
        : base(
            seed: 11,
            static table => table.AddAllBelowFeatures().AddLeaderboards().AddClubs(),
            static app =>
            {
                // Resolved before the game starts so that both take part, though nothing here uses
                // them.
                _ = (app.Get<GuildsUIManager>(), app.Get<ExternalAssetManager>());
                app.Play();
                app.Run(1);
                app.Until(() => app.Get<GuildsManager>().HasCompletedInitialGuildFetch.Value);
            }
        ) { }

    private GuildsManager Guilds => App.Get<GuildsManager>();

    /// <summary>
    /// Compares after steps 19, 39, 59 and 79, and once more on the other device.
    /// </summary>
    [Fact]
    public void All_know_at_the_end_where_he_is() => Play(steps: 80);

    /// <summary>Takes minutes.</summary>
    [Fact(Explicit = true)]
    public void They_still_do_after_2000_steps() => Play(steps: 2000);

    private void Play(int steps)
    {
        Devices.Backend.Do(call =>
        {
            for (var index = 0; index < Clubs; index++)
            {
                var founder = call.Feature<Accounts>().Create(call);
                call.Feature<Players>().Add(call, founder, $"Founder{index}", new(), new());
                // Indexes 0 and 2 are open, 1 and 3 are closed, so that joining at once and asking
                // first both occur.
                var door = index % 2 == 0 ? GuildInviteStatus.Open : GuildInviteStatus.Closed;
                var club = BackendClubs.Found(call, $"Bees{index}", new() { InviteStatus = new(door) }, "bee", "ZZ");
                BackendClubs.Join(call, club, founder, isFounder: true);
                _clubs.Add(club.Id);
                _others.Add(founder);
            }
        });
        for (var step = 0; step < steps; step++)
        {
            // The empty continuation swallows a failure, which is normal over a bad line. Waiting
            // for it keeps two actions of the player from overlapping.
            Await(Act().ContinueWith(static _ => { }));
            if (Chance.Next(3) == 0)
                Devices.Backend.Do(ActElsewhere);
            App.Run(seconds: 4 * Chance.NextDouble());
            // Turns the connection over, so the player may stay offline for many steps until the
            // next turn or the next Compare.
            if (Chance.Next(10) == 0)
                App.IsOnline.Value = !App.IsOnline.Value;
            if (Chance.Next(10) == 0)
                App.Skip(TimeSpan.FromHours(Chance.Next(100)));
            Devices.Suffer(Chance.Next(30));
            if (step % 20 == 19)
                Compare($"after step {step}");
        }
        // A run without any fault would prove nothing about a bad line.
        Assert.NotEqual(0, Devices.Line.Faults);
        Devices.OverGoodLine(Devices.Switch);
        Compare("on the other device");
    }

    private async Task Act()
    {
        var club = _clubs[Chance.Next(Clubs)];
        // A case whose guard fails falls to the default, together with 3 to 7. A player without a
        // club or a request therefore tries to join with each of the eight numbers.
        switch (Chance.Next(8))
        {
            case 0 when Guilds.IsInGuild:
                await Guilds.LeaveCurrentGuildAsync();
                break;
            case 1 when Guilds.IsRequestingToJoinGuild(new(club)):
                await Guilds.CancelJoinRequestAsync(club);
                break;
            case 2 when Guilds.IsInGuild:
                await Guilds.RefreshCurrentGuild();
                break;
            default:
                // Membership is checked again after the await, since a club may have let him in
                // while the answer was on its way. The pattern with var matches whatever comes and
                // only names the result.
                if (!Guilds.IsInGuild && await Guilds.FetchGuildFullAsync(club) is var found && !Guilds.IsInGuild)
                    if (!Guilds.IsInCooldown(found) && !Guilds.IsRequestingToJoinGuild(found))
                        await Guilds.RequestToJoinGuildAsync(found, JoinSource.Search);
                break;
        }
    }

    private void ActElsewhere(Call call)
    {
        // One index picks both the club and its founder, so an invitation comes from a member of
        // that club.
        var (index, own) = (Chance.Next(Clubs), BackendClubs.FindOf(call, Player));
        var club = BackendClubs.Find(call, _clubs[index])!;
        // A member leaves in one of three draws, half of the time as removed. Otherwise nothing
        // happens to him, as the other branches need a player without a club.
        if (own is not null && Chance.Next(3) == 0)
            BackendClubs.Leave(call, own, Player, isRemoved: Chance.Next(2) == 0);
        else if (own is null && ClubWaiting.HasAsked(call, club.Id, Player))
        {
            if (Chance.Next(2) == 0)
                BackendClubs.Join(call, club, Player);
            else
                ClubWaiting.DeleteRequest(call, club.Id, Player);
        }
        else if (own is null && !ClubWaiting.IsInvited(call, club.Id, Player))
            ClubWaiting.Invite(call, club.Id, _others[index], Player);
    }

    private void Compare(string when)
    {
        Devices.OverGoodLine(() =>
        {
            // Off and then on gives the client a real change to react to, even if it was online
            // already.
            App.IsOnline.Value = false;
            App.IsOnline.Value = true;
            App.Run(seconds: 30);
            // Two hours and a warm launch make the client look again at what it has fetched
            // before, as after a long sleep.
            App.Skip(TimeSpan.FromHours(2));
            GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());
            App.Run(seconds: 30);
            GuildId? own = null;
            List<GuildId> asked = [];
            List<GuildId> invited = [];
            var members = 0;
            // Reads the backend only after the client has settled, and all at once, so the
            // assertions below compare one state.
            Devices.Backend.Do(call =>
            {
                own = BackendClubs.FindOf(call, Player)?.Id;
                members = own is { } id ? BackendClubs.MembersOf(call, id).Count : 0;
                asked = [.. _clubs.Where(club => ClubWaiting.HasAsked(call, club, Player))];
                invited = [.. _clubs.Where(club => ClubWaiting.IsInvited(call, club, Player))];
            });
            // Null on both sides counts as agreement: he is in no club.
            Assert.True(
                own == Guilds.CurrentGuild?.GuildId,
                $"{when}: {own} is his club, not {Guilds.CurrentGuild?.GuildId}"
            );
            Assert.Equal(members, Guilds.CurrentGuild?.MemberCount ?? 0);
            // Requests are compared only while he has no club. Both sides are filtered from _clubs
            // and so have the same order, which Assert.Equal demands.
            if (own is null)
                Assert.Equal(asked, _clubs.Where(club => Guilds.IsRequestingToJoinGuild(new(club))));
            if (Guilds.IsInvitesEnabled)
                Assert.Equal(invited, _clubs.Where(Guilds.HasBeenInvitedByGuild));
        });
    }
}
