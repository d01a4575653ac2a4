using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

/// <summary>What others do in a club reaches the game by itself.</summary>
public sealed class ClubNewsTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    private static GuildsManager Guilds => ModelRoot.Instance!.GuildsManager;

    private static HqxId Self => ModelRoot.Instance!.LoginManager.HqxId;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Members_see_each_other_come_lead_and_go()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() =>
            ModelRoot.Instance!.AllManagersInitialized.Value && Guilds.HasCompletedInitialGuildFetch.Value
        );
        _game.Until(() => _game.Backend.Switchboard.IsOnline(Self));
        var (ben, eva) = (_game.NewPlayer("Ben"), _game.NewPlayer("Eva"));
        GuildId club = default;

        Happen(call =>
        {
            var looks = new GuildAttributesData { InviteStatus = new(GuildInviteStatus.Closed) };
            club = BackendClubs.Found(call, "Bees", looks, "bee", "ZZ").Id;
            BackendClubs.Join(call, Find(call), ben, isFounder: true);
            ClubWaiting.Ask(call, club, Self);
        });
        Happen(call => BackendClubs.Join(call, Find(call), Self));
        _game.Until(() => Guilds.HasValidCurrentGuildObservable.Value);

        for (var times = 0; times < 2; times++)
        {
            Happen(call => ClubWaiting.Refuse(call, club, eva));
            _game.Until(() => Guilds.CurrentGuildRequests.Count == 0);
            Happen(call => ClubWaiting.Ask(call, club, eva));
            _game.Until(() => Guilds.CurrentGuildRequests.Count == 1);
        }
        Happen(call => BackendClubs.Join(call, Find(call), eva));
        _game.Until(() => Guilds.CurrentGuild!.MemberCount == 3 && Guilds.CurrentGuildRequests.Count == 0);
        Happen(call => BackendClubs.SetRank(call, club, Member(call, Self), ClubRank.Officer));
        _game.Until(() => Guilds.IsCurrentGuildOfficerObservable.Value);
        Happen(call => BackendClubs.HandOver(call, club, Member(call, ben), Member(call, Self)));
        _game.Until(() => Guilds.IsCurrentGuildLeaderObservable.Value && !Guilds.IsCurrentGuildOfficerObservable.Value);
        Happen(call => BackendClubs.Leave(call, Find(call), ben, isRemoved: false));
        _game.Until(() => Guilds.CurrentGuild!.MemberCount == 2);
        _game.Until(() => Told().Contains((MessageType.GuildPromote, Accounts.PidOf(Self).Value)));
        _game.Until(() => Told().Contains((MessageType.GuildLeave, Accounts.PidOf(ben).Value)));
        Happen(call => BackendClubs.Join(call, Find(call), ben));
        _game.Until(() => Told().Last(one => one.Item2 == Accounts.PidOf(ben).Value).Item1 == MessageType.GuildJoin);
        Happen(call =>
        {
            var looks = new GuildAttributesData { Description = "Busy", InviteStatus = new(GuildInviteStatus.Open) };
            BackendClubs.Edit(call, Find(call), looks, "bear", "DE");
        });
        _game.Until(() => Guilds.CurrentGuild is { Description: "Busy", GuildIcon: "bear", CountryCode: "DE" });
        Happen(call => BackendClubs.Leave(call, Find(call), Self, isRemoved: true));
        _game.Until(() => Guilds is { IsInGuild: false, RemovedFromGuildName.Value: "Bees" });

        IEnumerable<(MessageType, long?)> Told() =>
            ModelRoot
                .Instance!.ConversationManager.GetConversationFromId(GuildTalk.IdOf(club)!)!
                .GetConversationMessages()
                .Select(message => (message.Meta!.Type.Value, message.Meta.Vrid));

        Club Find(Call call) => BackendClubs.Find(call, club)!;

        ClubMember Member(Call call, HqxId player) => BackendClubs.FindMember(call, club, player)!;
    }

    [Fact]
    public void Who_looks_at_his_club_as_he_is_removed_is_told_why_it_goes()
    {
        var club = _game.OpenWithClub("Bees");
        _game.NewMember(club, "Ben");
        // He hasn't been without a club since then.
        _game.Open();
        _game.Tap("ClubsHomeTab");
        _game.Until(() => _game.Backend.Switchboard.IsOnline(Self));
        _game.Tap("Choices/Members");
        _game.Settle();
        Happen(call => BackendClubs.Leave(call, BackendClubs.Find(call, club)!, Self, isRemoved: true));
        _game.Until(() => _game.Stage.HasText("Bees has removed you. Other clubs would be glad to have you."));
    }

    [Fact]
    public void What_somebody_writes_in_the_talk_shows_at_its_tab_though_more_is_new_in_the_club()
    {
        var club = _game.OpenWithClub("Bees");
        var ben = _game.NewMember(club, "Ben");
        _game.Until(() => _game.Stage.HasText("Ben joined the club"));
        _game.Settle();
        _game.Tap("GamesHomeTab");
        _game.Settle();
        Assert.False(_game.Stage.Has("ClubsHomeTab/Badge/Number") || _game.Stage.Has("ClubsHomeTab/Badge/Dot"));
        // What comes while he still reads is read.
        _game.Stage.Run(3);
        Write(club, ben);
        _game.Until(() => _game.Stage.Has("ClubsHomeTab/Badge/Dot"));
    }

    [Fact]
    public void What_somebody_writes_while_a_card_lies_over_the_talk_is_read_once_that_is_gone()
    {
        var club = _game.OpenWithClub("Bees");
        var ben = _game.NewMember(club, "Ben");
        _game.Until(() => _game.Stage.HasText("Ben joined the club"));
        _game.Settle();
        var card = ModelRoot.Instance!.DialogManager.SpawnStandardDialog("OnItsWayDialog")!;
        _game.Settle();
        Write(club, ben);
        _game.Until(() => CountUnread() == 1);
        _game.Settle();
        Assert.Equal(1, CountUnread());
        card.Close();
        _game.Until(() => CountUnread() == 0);

        long CountUnread() =>
            ModelRoot.Instance!.ConversationManager.GetConversationFromId(GuildTalk.IdOf(club)!)!.UnreadMsgCount;
    }

    private void Write(GuildId club, HqxId member) =>
        Happen(call =>
            call.Feature<Conversations>()
                .Tell(
                    call,
                    GuildTalk.IdOf(club)!,
                    new() { Type = new(MessageType.Plaintext) },
                    "At eight again?",
                    member
                )
        );

    /// <summary>The members' clients are told.</summary>
    private void Happen(Action<Call> work) => _game.Backend.Do(work).Finish();
}
