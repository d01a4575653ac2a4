using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Wire;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

/// <summary>Somebody in the club is faster than the answer to who wants to join it.</summary>
public sealed class ClubMeanwhileTest : IDisposable
{
    private const string Join = "ClubPreview/Join/Join";
    private const string Ask = "ClubPreview/Join/Ask";

    private readonly TestGame _game = new();

    private static HqxId Self => ModelRoot.Instance!.LoginManager.HqxId;

    private static GuildsManager Guilds => ModelRoot.Instance!.GuildsManager;

    public void Dispose()
    {
        SlowLine.Steady = null;
        _game.Dispose();
    }

    [Fact]
    public void Who_is_let_in_while_he_asks_sees_his_club()
    {
        var club = Look(GuildInviteStatus.Closed, Ask);
        _game.Tap(Ask);
        Answer(call =>
        {
            if (!ClubWaiting.HasAsked(call, club, Self))
                return false;
            BackendClubs.Join(call, BackendClubs.Find(call, club)!, Self);
            return true;
        });
        _game.Until(() => Guilds.CurrentGuild?.GuildId == club);
        Assert.False(_game.Stage.HasText("You’ve asked to join"));
    }

    /// <param name="lag">Of the news, which may be faster than the answer.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(-0.4)]
    public void Who_is_removed_before_his_club_shows_is_told(double lag)
    {
        // The gift for joining may be asked for too late, and is left for his next club.
        using var expected = new RecordedLog();
        Look(GuildInviteStatus.Open, Join);
        SlowLine.Lag = lag;
        _game.Tap(Join);
        Answer(call =>
        {
            if (BackendClubs.FindOf(call, Self) is not { } joined)
                return false;
            BackendClubs.Leave(call, joined, Self, isRemoved: true);
            return true;
        });
        _game.Until(() => _game.Stage.HasText("You’re not in the club anymore"));
        Assert.False(Guilds.IsInGuild);
        _game.Settle();
        Assert.False(_game.Stage.Has("ClubWelcome"));
        _game.Until(static () => ModelRoot.Instance!.GuildsUIManager.ShouldGrantJoinReward);
    }

    [Fact]
    public void Whoever_joins_stays_among_the_members_though_an_older_answer_is_taken_over_late()
    {
        // The news comes while the club is known already, and not yet whether it is still his.
        SlowLine.Seed = 8;
        using var game = new TestGame(time: new(2026, 12, 21, 12, 0, 0, TimeSpan.Zero));
        game.NewMember(game.OpenWithClub("Bees"), "Ben");
        game.Tap("Choices/Members");
        game.Stage.Run(5);
        game.Until(() => game.Stage.HasText("Ben"));
    }

    [Fact]
    public void Who_follows_an_invitation_that_has_just_ended_has_asked()
    {
        var club = Look(GuildInviteStatus.Closed, Join, isInvited: true);
        _game.Backend.Do(call => ClubWaiting.DeleteInvitation(call, club, Self));
        _game.Tap(Join);
        _game.Until(() => _game.Stage.HasText("Asked"));
        Assert.True(Guilds.IsRequestingToJoinGuild(Guilds.GetGuild(club)!));
    }

    private void Answer(Func<Call, bool> answer) =>
        _game.Until(() =>
        {
            var isDone = false;
            _game.Backend.Do(call => isDone = answer(call)).Finish();
            return isDone;
        });

    /// <summary>From now on the line takes its time.</summary>
    private GuildId Look(GuildInviteStatus door, string button, bool isInvited = false)
    {
        _game.OpenClubs();
        _game.Until(() => _game.Backend.Switchboard.IsOnline(Self) && Guilds.HasFetchedInvitations);
        GuildId club = default;
        var founder = _game.NewPlayer("Ben");
        _game
            .Backend.Do(call =>
            {
                club = BackendClubs.Found(call, "Bees", new() { InviteStatus = new(door) }, "bee", "ZZ").Id;
                BackendClubs.Join(call, BackendClubs.Find(call, club)!, founder, isFounder: true);
                if (isInvited)
                    ClubWaiting.Invite(call, club, founder, Self);
            })
            .Finish();
        _game.Until(() => !isInvited || Guilds.HasBeenInvitedByGuild(club));
        _ = ModelRoot.Instance!.DeepLinkManager.HandleLink(
            $"?lx_action=navigate&lx_screen=guild_preview&lx_guild_id={club.Value}"
        );
        _game.Until(() => _game.Stage.CanTap(button));
        _game.Settle();
        SlowLine.Steady = 0.5;
        return club;
    }
}
