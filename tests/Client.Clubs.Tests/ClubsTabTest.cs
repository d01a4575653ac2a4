using Lexaloo.App;
using Lexaloo.Clubs;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

/// <summary>What a guest finds in the clubs' tab.</summary>
public sealed class ClubsTabTest : IDisposable
{
    private readonly TestGame _game = new();

    private static GuildsManager Guilds => ModelRoot.Instance!.GuildsManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_guest_finds_clubs_joins_one_with_a_tap_and_sees_it_after_a_restart()
    {
        _game.OpenClubs();
        var economy = ModelRoot.Instance!.EconomyManager;
        _game.Until(() => economy.HasFetchedPackages.Value && economy.CoinBalance > 0);
        var coins = economy.CoinBalance;
        _game.Tap("ClubCard_01/Join");
        _game.Tap("ClubWelcome/Ok");
        _game.Until(() => economy.CoinBalance == coins + 50);
        var name = Guilds.CurrentGuild!.Name;

        _game.Open();
        _game.Tap("ClubsHomeTab");
        _game.Until(() => _game.Stage.HasText(name));
        _game.Until(() =>
        {
            // A hint may come under the finger, which closes it then.
            if (!_game.Stage.Has("ClubPreview") && _game.Stage.CanTap("Club/Info"))
                _game.Tap("Club/Info");
            return _game.Stage.Has("ClubPreview/Leave");
        });
        _game.Tap("ClubPreview/Leave");
        _game.Tap("StandardDialog/Primary");
        _game.Until(() => _game.Stage.HasText("Find a club") && !Guilds.IsInGuild);
    }

    /// <param name="way">On a slower line the welcome comes a moment after the club.</param>
    [Theory]
    [InlineData(0.05)]
    [InlineData(0.5)]
    public void Whoever_has_read_the_welcome_reads_what_the_buttons_of_the_talk_are_for(double way)
    {
        _game.OpenClubs();
        _game.Until(() => _game.Stage.CanTap("ClubCard_01/Join"));
        SlowLine.Steady = way;
        _game.Tap("ClubCard_01/Join");
        _game.Until(() => _game.Stage.CanTap("ClubWelcome/Ok"));
        _game.Stage.Run(5);
        _game.Tap("ClubWelcome/Ok");
        _game.Stage.Run(1);
        Assert.True(_game.Stage.HasText("Ask for a game"));
    }

    [Fact]
    public void Whoever_comes_back_to_the_clubs_sees_how_many_play_there_now()
    {
        _game.OpenClubs();
        _game.Until(() => _game.Stage.HasText("Members: 5 / 30"));
        _game.NewMember(ModelRoot.Instance!.GuildsUIManager.FirstOpenRecommendation!.GuildId, "Ben");
        _game.Tap("StoreHomeTab");
        _game.Tap("ClubsHomeTab");
        _game.Until(() => _game.Stage.HasText("Members: 6 / 30"));
    }

    [Fact]
    public void Whoever_looks_for_the_first_club_sees_what_each_has_won()
    {
        _game.OpenClubs();
        _game.Until(() => _game.Stage.Has("ClubCard_01"));
        var club = ModelRoot.Instance!.GuildsUIManager.FirstOpenRecommendation!.GuildId;
        _game
            .Backend.Do(call =>
                BackendClubs.AddTrophies(call, BackendClubs.MembersOf(call, club)[0].Player, "a good word", 20)
            )
            .Finish();
        _game.Tap("ClubCard_01");
        _game.Until(() => _game.Stage.Has("League/Trophies") && _game.Stage.Text("League/Trophies") != "0");
    }

    [Fact]
    public void Whoever_starts_the_game_by_a_link_to_a_club_joins_one()
    {
        _game.OpenClubs();
        _game.Open(link: "?lx_action=navigate&lx_screen=guilds&lx_auto_join=true");
        _game.Until(static () => ModelRoot.Instance?.Find<GuildsManager>()?.IsInGuild == true);
    }

    [Fact]
    public void A_guest_founds_a_club()
    {
        _game.OpenClubs();
        _game.Tap("Choices/Found");
        _game.Tap("Save");
        _game.Until(() => _game.Stage.HasText("A name needs at least three letters."));
        _game.Tap("Name/Input");
        // Nobody would see these letters.
        _game.Stage.Type("\u3164\u3164\u3164\u3164");
        _game.Tap("Save");
        _game.Until(() => _game.Stage.HasText("Some characters in this name can’t be used."));
        _game.Tap("Name/Input");
        for (var letter = 0; letter < 4; letter++)
            _game.Stage.Press(Key.Backspace);
        _game.Stage.Type("Anteaters ‼️");
        _game.Tap("Save");
        _game.Until(() => Guilds.CurrentGuild is { Name: "Anteaters ‼️" } && _game.Stage.Has("ClubFounded/Ok"));
        _game.Until(() => _game.Stage.HasText("Be kind, win or lose"));
        _game.Tap("ClubFounded/Ok");
        _game.Settle();
        Assert.False(ModelRoot.Instance!.DialogManager.HasDialogs);
        Assert.True(_game.Stage.HasText("Anteaters ‼️"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_club_that_has_closed_goes_from_what_was_searched_and_from_the_screen(bool isOnItsPage)
    {
        _game.OpenClubs();
        _game.Until(() => _game.Stage.CanTap("ClubCard_01/Join"));
        var club = ModelRoot.Instance!.GuildsUIManager.FirstOpenRecommendation!;
        _game.Tap("SearchField");
        _game.Stage.Type(club.Name);
        _game.Stage.Press(Key.Enter);
        _game.Until(() => ModelRoot.Instance!.GuildsUIManager.SearchResults?.Contains(club) is true);
        _game.Settle();
        if (isOnItsPage)
            _game.TapText(club.Name);
        var button = isOnItsPage ? "ClubPreview/Join" : "ClubCell_01/Join/Join";
        _game.Until(() => _game.Stage.CanTap(button));
        _game.Backend.Do(call => call.Data.Run($"delete from clubs where id = {club.GuildId.Value}")).Finish();
        _game.Tap(button);
        _game.Until(() => _game.Stage.HasText("This club no longer exists"));
        _game.Tap("StandardDialog/Primary");
        _game.Until(() => _game.Stage.HasText($"No club is called “{club.Name}”. Maybe one of these?"));
        _game.Until(() => !_game.Stage.Has("ClubPreview"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_back_key_or_the_arrow_in_the_field_ends_a_search_and_its_filters(bool isByArrow)
    {
        _game.OpenClubs();
        _game.Tap("Search/Filter");
        _game.Tap("ClubFilter/Door");
        _game.TapText("On request");
        _game.Tap("ScrollSelect/Done");
        _game.Until(() => _game.Stage.Has("ClubFilter/Clear"));
        _game.Tap("ClubFilter/Apply");
        _game.Until(() => !_game.Stage.Has("ClubCard_01") && _game.Stage.Has("Filter/Filters"));
        _game.Settle();
        if (isByArrow)
            _game.Tap("SearchField/Leave");
        else
            _game.Back();
        _game.Until(() => _game.Stage.Has("ClubCard_01/Join") && !_game.Stage.Has("Filter/Filters"));
        Assert.False(_game.Stage.Has("SearchField/Leave"));
    }
}
