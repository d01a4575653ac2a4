using Brisko.Plenk.Services.Track;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

/// <summary>A founder in his club, until he leaves it.</summary>
public sealed class OwnClubTest : IDisposable
{
    private readonly TestGame _game = new();

    private bool CanSave => _game.Stage.Find("ClubEdit/Save").Get<BasicButton>()!.IsReactive;

    public void Dispose() => _game.Dispose();

    /// <summary>The answer of an earlier login came after it, and said nothing of the next one.</summary>
    [Fact]
    public void Who_logs_out_while_his_club_is_asked_for_is_not_told_next_time_that_he_has_none()
    {
        _game.OpenWithClub("Bees");
        SlowLine.Steady = 5;
        _ = ModelRoot.Instance!.GuildsManager.RefreshCurrentGuild();
        _game.Stage.Run(0.1f);
        SlowLine.Steady = 0;
        _game.LogOut();
        _game.Stage.Run(6);
        SlowLine.Steady = 1.5;
        _game.Tap("Guest");
        _game.Tap("FriendsHomeTab");
        _game.Until(() =>
        {
            Assert.False(_game.Stage.HasText("You have no club yet"));
            return _game.Stage.HasText("Bees");
        });
    }

    [Fact]
    public void All_hear_for_how_long_trophies_count_twice()
    {
        _game.OpenWithClub("Anteaters");
        _game.Tap("Choices/League");
        _game.Tap("FTUEDialog/Continue");
        _game.Tap("TrophyBoostButton_01/Buy");
        _game.Tap("Choices/Chat");
        _game.Until(() => _game.Stage.Describe().Contains("You make the club’s trophies count more for 1 hour"));
    }

    [Fact]
    public void Whoever_comes_back_finds_the_part_of_the_club_that_he_has_left()
    {
        _game.OpenWithClub("Anteaters");
        var root = ModelRoot.Instance!;
        // Somebody may join at any time, and would be pointed at.
        root.GuildsUIManager.Seen.HasSeenContextMenuFTUE.Value = true;
        // That is where founders are led.
        root.NavigationManager.NavigateTo(NavigationRoute.ClubsChat);
        _game.Until(() => root.NavigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.ClubsChat);
        _game.Settle();
        _game.Tap("Choices/Members");
        _game.Tap("ClubInviteButton_01");
        _game.Until(() => _game.Stage.Has("ClubInvite/Screen"));
        _game.Settle();
        _game.Back();
        _game.Until(() => !_game.Stage.Has("ClubInvite/Screen"));
        _game.Settle();
        Assert.Equal(GuildsMainTab.Members, root.GuildsUIManager.SelectedTab.Value);
    }

    [Fact]
    public void A_partner_who_has_won_no_more_stands_below_the_founder()
    {
        _game.OpenWithClub("Anteaters");
        _game.Until(static () => ModelRoot.Instance!.GuildsManager.CurrentGuild!.MemberCount == 2);
        _game.Tap("Choices/Members");
        _game.Until(() => _game.Stage.Has("ClubMember_03/Robot"));
        Assert.Equal("That’s you", _game.Stage.Text("ClubMember_02/When"));
    }

    [Theory]
    [InlineData(GuildHint.Trophies, "Head/Trophies/Pill", "trophy_tooltip click")]
    [InlineData(GuildHint.Info, "Club/Info", "info_button click")]
    public void Whoever_taps_what_a_hint_points_at_has_followed_it(GuildHint hint, string place, string told)
    {
        _game.OpenWithClub("Anteaters");
        _game.Until(() => _game.Stage.Has("Head/Trophies/Pill"));
        List<string> counts = [];
        ModelRoot.Instance!.Plenk.Get<BatchedTrackService>().EventLogged += one =>
            counts.Add($"{one.Data.GetValueOrDefault("phylum")} {one.Data.GetValueOrDefault("class")}");
        ModelRoot.Instance!.GuildsUIManager.Hint.Value = hint;
        _game.Until(() => _game.Stage.Has("Tooltip"));
        _game.Tap(place);
        _game.Until(() => counts.Contains(told));
        _game.Until(() => !_game.Stage.Has("Tooltip"));
        Assert.Equal(GuildHint.None, ModelRoot.Instance!.GuildsUIManager.Hint.Value);
    }

    [Fact]
    public void Who_comes_to_lead_partners_writes_on_in_the_lines_of_their_motto()
    {
        _game.OpenClubs();
        _game.Tap("ClubCard_01/Join");
        _game.Tap("ClubWelcome/Ok");
        var guilds = ModelRoot.Instance!.GuildsManager;
        var motto = guilds.CurrentGuild!.Description;
        var club = guilds.CurrentGuild.GuildId;
        _game
            .Backend.Do(call =>
            {
                var leader = BackendClubs.MembersOf(call, club).First(static member => member.Rank == ClubRank.Leader);
                var player = ModelRoot.Instance!.LoginManager.HqxId;
                BackendClubs.HandOver(call, club, leader, BackendClubs.FindMember(call, club, player)!);
            })
            .Finish();
        _game.Tap("ClubLead/Ok");
        _game.Tap("ClubPreview/Edit");
        _game.Tap("Motto/Input");
        _game.Stage.Press(Key.End);
        _game.Stage.Type("!");
        _game.Tap("ClubEdit/Save");
        _game.Until(() => _game.Stage.HasText("Saved!"));
        Assert.Contains("\n", motto);
        Assert.Equal((motto.Length + 1, false), (guilds.CurrentGuild.Description.Length, CanSave));
    }

    [Fact]
    public void Who_changes_his_club_while_somebody_leaves_it_reads_that_this_is_saved()
    {
        var club = _game.OpenWithClub("Anteaters", "We like ants");
        var ben = _game.NewMember(club, "Ben");
        _game.Tap("Club/Info");
        _game.Tap("ClubPreview/Edit");
        _game.Tap("Motto/Input");
        _game.Stage.Type("!");
        _game.AwaitAnswers();
        (SlowLine.Steady, SlowLine.Lag) = (0.5, 1);
        _game
            .Backend.Do(call => BackendClubs.Leave(call, BackendClubs.Find(call, club)!, ben, isRemoved: false))
            .Finish();
        // He hears of it before the answer, and of his own change after that.
        _game.Stage.Run(1.2f);
        _game.Stage.Tap("ClubEdit/Save");
        _game.Until(() => _game.Stage.HasText("Saved!"));
    }

    [Fact]
    public void A_blank_changes_no_motto_and_who_has_left_is_called_to_join_again()
    {
        _game.OpenWithClub("Anteaters", "We like ants");
        _game.Tap("Club/Info");
        _game.Tap("ClubPreview/Edit");
        _game.Tap("Motto/Input");
        _game.Stage.Type(" ");
        _game.Settle();
        Assert.False(CanSave);
        _game.Stage.Type("!");
        _game.Until(() => CanSave);

        // The first one only ends the writing.
        _game.Back();
        _game.Settle();
        Assert.True(CanSave);
        _game.Back();
        _game.Tap("ClubPreview/Leave");
        _game.Tap("StandardDialog/Primary");
        _game.Until(static () => !ModelRoot.Instance!.GuildsManager.IsInGuild);
        _game.Tap("GamesHomeTab");
        _game.Settle();
        Assert.False(_game.Stage.HasText("Clubs are open!"));
        _game.Until(() => _game.Stage.Has("ClubsHomeTab/Count") && _game.Stage.Text("ClubsHomeTab/Count") == "Join");
    }
}
