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

    /// <summary>Until it is known who they are, nothing is said of them that changes a moment later.</summary>
    [Fact]
    public void Who_joins_practice_partners_is_not_asked_to_write_to_them_or_told_that_they_are_away()
    {
        _game.OpenClubs();
        _game.Until(() => _game.Stage.CanTap("ClubCard_01/Join"));
        SlowLine.Steady = 1.5;
        _game.Tap("ClubCard_01/Join");
        _game.Tap("ClubWelcome/Ok");
        var online = new HashSet<string>();
        _game.Until(() =>
        {
            Assert.False(_game.Stage.HasText("Write to the club"));
            if (_game.Stage.Has("Club/Count") && _game.Stage.Text("Club/Count") is var line && line.Contains("online"))
                online.Add(line);
            return _game.Stage.HasText("Nobody to chat with yet") && online.Count > 0;
        });
        _game.Stage.Run(5);
        Assert.Equal([_game.Stage.Text("Club/Count")], online);
    }

    [Fact]
    public void Who_joins_as_the_line_is_down_for_a_moment_learns_whom_he_can_write_to()
    {
        using var expected = new RecordedLog();
        _game.OpenClubs();
        _game.Until(() => _game.Stage.CanTap("ClubCard_01/Join"));
        _game.NextCut = static address =>
            address.Contains("matching_brisko_account_ids", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        _game.Tap("ClubCard_01/Join");
        _game.Tap("ClubWelcome/Ok");
        _game.Stage.Run(3);
        _game.NextCut = static _ => Cut.None;
        _game.Until(() => _game.Stage.HasText("Nobody to chat with yet"));
    }

    [Fact]
    public void Who_invites_somebody_that_joins_meanwhile_reads_nothing_of_a_failure()
    {
        var club = _game.OpenWithClub("Bees");
        var ben = _game.NewPlayer("Ben");
        _game.Tap("Choices/Members");
        _game.Tap("ClubInviteButton_01");
        _game.Tap("SearchField");
        _game.Stage.Type("Ben");
        _game.Tap("ClubInvitee_01");
        SlowLine.Steady = 1;
        _game.Tap("ClubInvite/Send");
        _game.Backend.Do(call => BackendClubs.Join(call, BackendClubs.Find(call, club)!, ben)).Finish();
        _game.Until(() => Guilds.IsPlayerInGuild(Accounts.PidOf(ben)));
        _game.Stage.Run(5);
        Assert.False(_game.Stage.Has("StandardDialog") || _game.Stage.Has("ClubInviteSent"));
    }

    [Fact]
    public void An_officer_who_is_none_any_more_reads_that_he_comes_too_late()
    {
        var club = _game.OpenWithClub("Bees");
        _game.NewMember(club, "Ben");
        _game.Tap("Choices/Members");
        _game.TapText("Ben");
        _game.Tap("ClubMemberMenu/Remove");
        SlowLine.Steady = 1;
        _game.Tap("StandardDialog/Primary");
        _game
            .Backend.Do(call => call.Data.Run($"update club_members set rank = 0 where player = {Self.Value}"))
            .Finish();
        _game.Until(() => _game.Stage.HasText("You can’t do that in this club anymore."));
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
