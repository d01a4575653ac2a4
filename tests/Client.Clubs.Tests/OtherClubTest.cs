using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

/// <summary>A member looks for another club.</summary>
public sealed class OtherClubTest : IDisposable
{
    private const string Other = "Anteaters";

    private readonly TestGame _game = new();

    private static GuildsManager Guilds => ModelRoot.Instance!.GuildsManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void He_leaves_his_own_for_none_that_has_closed_its_door_and_sees_that_one_which_he_asks_has_to_answer()
    {
        _game.OpenWithClub("Bees");
        var ben = _game.NewPlayer("Ben");
        _game.Backend.Do(call =>
        {
            var looks = new GuildAttributesData { InviteStatus = new(GuildInviteStatus.Open) };
            BackendClubs.Join(call, BackendClubs.Found(call, Other, looks, "bee", "ZZ"), ben, isFounder: true);
        });
        OpenOthers();
        _game.Tap("SearchField");
        _game.Stage.Type(Other);
        _game.Until(() => _game.Stage.Has("ClubCell_01") && !_game.Stage.Has("ClubCell_02"));
        _game.Tap("ClubCell_01");
        // Its page has asked for it anew then.
        _game.Until(() => _game.Stage.Has("Others/ClubMember_01"));
        _game.Settle();
        // Nobody tells him.
        _game.Backend.Do(static call =>
            call.Data.Run($"update clubs set door = {(int)GuildInviteStatus.Closed} where name = {Other}")
        );
        _game.Tap("Foot/Join/Join");
        _game.Tap("Foot/Join/Ask");
        Assert.True(Guilds.IsInGuild);
        _game.Until(() => _game.Stage.HasText("Leave Bees for Anteaters?"));
        _game.Tap("StandardDialog/Primary");
        _game.Until(() => _game.Stage.HasText("Asked"));
        _game.Settle();
        Assert.True(_game.Stage.HasText("Asked"));
        Assert.False(Guilds.IsInGuild);

        var self = ModelRoot.Instance!.UserManager.CurrentUserId;
        _game
            .Backend.Do(call =>
                ClubWaiting.Refuse(
                    call,
                    new(call.Data.Number($"select id from clubs where name = {Other}")!.Value),
                    self
                )
            )
            .Finish();
        _game.Until(() => _game.Stage.HasText("Anteaters said no"));
        _game.Until(() => _game.Stage.HasText("Not yet"));
    }

    [Fact]
    public void Each_time_he_begins_anew()
    {
        _game.OpenWithClub("Bees");
        OpenOthers();
        _game.Tap("Search/Filter");
        _game.Tap("ClubFilter/Door");
        _game.TapText("On request");
        _game.Tap("ScrollSelect/Done");
        _game.Tap("ClubFilter/Apply");
        _game.Until(() => _game.Stage.Has("Filter/Filters"));
        // As by a link to somewhere else.
        ModelRoot.Instance!.NavigationManager.NavigateTo(NavigationRoute.Clubs);
        _game.Until(() => !_game.Stage.Has("ClubsOthers"));
        OpenOthers();
        Assert.False(_game.Stage.Has("Filter/Filters"));
    }

    private void OpenOthers()
    {
        _game.Tap("Club/Info");
        _game.Tap("ClubPreview/Discover");
        _game.Until(() => _game.Stage.Has("ClubCell_01"));
    }
}
