using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

/// <summary>What a founder does with the people of his club.</summary>
public sealed class ClubPeopleTest : IDisposable
{
    private readonly TestGame _game = new();

    private static GuildsManager Guilds => ModelRoot.Instance!.GuildsManager;

    private static GuildsLeaderboardManager Boards => ModelRoot.Instance!.GuildsLeaderboardManager;

    private static GuildModel Club => Guilds.CurrentGuild!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_leader_lets_in_promotes_removes_and_hands_over_before_he_leaves()
    {
        Found();
        var (ben, eva, tom) = (_game.NewPlayer("Ben"), _game.NewPlayer("Eva"), _game.NewPlayer("Tom"));
        Happen(call => ClubWaiting.Ask(call, Club.GuildId, ben));
        _game.Tap("Choices/Members");
        _game.Until(() => _game.Stage.HasText("Ben") && _game.Stage.HasText("asks to join"));
        AcceptEverybody();
        _game.Until(() => Guilds.IsPlayerInGuild(Accounts.PidOf(ben)));
        foreach (var player in (HqxId[])[eva, tom])
            Happen(call => BackendClubs.Join(call, BackendClubs.Find(call, Club.GuildId)!, player));

        OpenMenu("Ben");
        _game.Tap("Rank");
        _game.Until(() => RankOf(ben) == ClubRank.Officer && _game.Stage.HasText("A new officer!"));
        CloseDialog();
        _game.Until(() => _game.Stage.HasText("Officer"));

        OpenMenu("Tom");
        _game.Tap("Remove");
        _game.Tap("StandardDialog/Primary");
        _game.Until(() => RankOf(tom) is null && !_game.Stage.HasText("Tom"));

        Happen(call => BackendClubs.AddTrophies(call, eva, "a good word", 15));
        _game.Until(() => Boards.CurrentGuildMemberLeaderboard?.Find(Accounts.PidOf(eva))?.Score == 15);
        _game.Tap("Club/Info");
        _game.Tap("ClubPreview/Leave");
        _game.Tap("StandardDialog/Primary");
        _game.Until(() => _game.Stage.HasText("Who leads next?"));
        var club = Club.GuildId;
        Assert.Equal(
            ("Eva", "15"),
            (_game.Stage.Text("ClubSuccessor_01/Name"), _game.Stage.Text("ClubSuccessor_01/Count"))
        );
        _game.Tap("ClubSuccessor_01");
        _game.Tap("ClubSuccessors/Choose");
        _game.Until(() => !Guilds.IsInGuild);
        _game.Backend.Do(call => Assert.Equal(ClubRank.Leader, BackendClubs.FindMember(call, club, eva)!.Rank));
    }

    [Fact]
    public void Whoever_taps_on_one_member_as_another_passes_him_opens_neither()
    {
        Found();
        var (ann, ben) = (_game.NewPlayer("Ann"), _game.NewPlayer("Ben"));
        foreach (var player in (HqxId[])[ann, ben])
            Happen(call => BackendClubs.Join(call, BackendClubs.Find(call, Club.GuildId)!, player));
        _game.Tap("Choices/Members");
        _game.Until(() => _game.Stage.HasText("Ann") && _game.Stage.HasText("Ben"));
        _game.Settle();
        var place = StageTouch.CenterOf(_game.Stage.Find("ClubMember_02"));
        Happen(call => BackendClubs.AddTrophies(call, ben, "a good word", 15));
        _game.Until(() => _game.Stage.Text("ClubMember_02/Name") == "Ben");
        _game.Stage.Tap(place);
        _game.Stage.Run(1);
        Assert.False(_game.Stage.Has("ClubMemberMenu"));
    }

    [Fact]
    public void A_member_invites_somebody_whom_he_finds_by_name()
    {
        Found();
        var ben = _game.NewPlayer("Ben");
        _game.Tap("Choices/Members");
        // Who is invited already comes late, from before he invites Ben.
        SlowLine.Steady = 4;
        _game.Tap("ClubInviteButton_01");
        _game.Stage.Run(5);
        SlowLine.Steady = 0.1;
        _game.Tap("SearchField");
        _game.Stage.Type("Ben");
        _game.Tap("ClubInvitee_01");
        _game.Tap("ClubInvite/Send");
        _game.Until(() => _game.Stage.HasText("Invitations sent: 1"));
        _game.Backend.Do(call => Assert.True(ClubWaiting.IsInvited(call, Club.GuildId, ben)));
        _game.Tap("ClubInviteSent/Ok");
        _game.AwaitAnswers();
        Assert.True(_game.Stage.HasText("ALREADY INVITED") && _game.Stage.HasText("Invited"));
    }

    [Fact]
    public void Who_had_asked_to_join_is_a_member_once_invited_and_no_invitation_waits_for_him()
    {
        Found();
        var ben = _game.NewPlayer("Ben");
        Happen(call => ClubWaiting.Ask(call, Club.GuildId, ben));
        _game.Tap("Choices/Members");
        _game.Tap("ClubInviteButton_01");
        _game.Tap("SearchField");
        _game.Stage.Type("Ben");
        _game.Tap("ClubInvitee_01");
        _game.Tap("ClubInvite/Send");
        _game.Until(() => Guilds.IsPlayerInGuild(Accounts.PidOf(ben)));
        _game.AwaitAnswers();
        _game.Settle();
        Assert.Empty(Guilds.InvitedPlayers);
    }

    [Fact]
    public void Who_has_left_the_club_bears_its_shield_no_more_among_the_games()
    {
        Found();
        var ben = _game.NewMember(Club.GuildId, "Ben");
        _game.BeginGameOf(ben, turns: 2);
        _game.Until(() => Guilds.GetPlayerGuild(Accounts.PidOf(ben)) is not null);
        _game.Tap("GamesHomeTab");
        _game.Until(() => _game.Stage.Has("Club/Mark"));
        Happen(call => BackendClubs.Leave(call, BackendClubs.Find(call, Club.GuildId)!, ben, isRemoved: false));
        _game.Until(() => !Guilds.IsPlayerInGuild(Accounts.PidOf(ben)));
        _game.Settle();
        Assert.False(_game.Stage.Has("Club/Mark"));
    }

    [Fact]
    public void A_hint_that_was_closed_comes_again_only_when_it_is_asked_for()
    {
        Found();
        _game.Tap("Choices/Members");
        _game.Tap("ClubInviteButton_01");
        _game.Tap("ClubInvite/Info");
        _game.Until(HasHint);
        _game.Tap("SearchField");
        _game.Until(() => !HasHint());
        _game.Stage.Type("Nobody");
        _game.Until(() => _game.Stage.HasText("Nobody"));
        _game.Settle();
        Assert.False(HasHint());
        _game.Tap("ClubInvite/Info");
        _game.Until(HasHint);

        bool HasHint() => _game.Stage.Has("Info/Tooltip");
    }

    private void Found()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => ModelRoot.Instance!.FtueFlagManager.FlagDataReady.Value && Guilds.IsMembershipKnown.Value);
        _game.Until(() => _game.Backend.Switchboard.IsOnline(ModelRoot.Instance!.LoginManager.HqxId));
        var founded = Guilds.CreateGuildAsync("Bees", "", GuildInviteStatus.Closed, "bee", "ZZ");
        _game.Until(() => founded.IsCompleted && Guilds.IsFeatureUnlocked());
        _game.Tap("ClubsHomeTab");
        _game.Tap("ClubFounded/Ok");
    }

    /// <summary>A partner may have asked as well.</summary>
    private void AcceptEverybody() =>
        _game.Until(() =>
        {
            if (_game.Stage.CanTap("Accept") && !_game.IsBusy)
                _game.Stage.Tap("Accept");
            return !_game.Stage.HasText("asks to join");
        });

    private void OpenMenu(string member)
    {
        _game.TapText(member);
        _game.Until(() => _game.Stage.Has("ClubMemberMenu/Play"));
    }

    private void CloseDialog()
    {
        _game.Tap("StandardDialog/Primary");
        _game.Until(() => !_game.Stage.Has("StandardDialog/Primary"));
    }

    private ClubRank? RankOf(HqxId player)
    {
        ClubRank? rank = null;
        _game.Backend.Do(call => rank = BackendClubs.FindMember(call, Club.GuildId, player)?.Rank);
        return rank;
    }

    /// <summary>The members' clients are told.</summary>
    private void Happen(Action<Call> work) => _game.Backend.Do(work).Finish();
}
