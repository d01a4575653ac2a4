using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Home;

public sealed class NewGameTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly TestApp _app = new(table =>
        table.AddAllBelowFeatures().AddHome().AddGamesList().Add(static _ => new Entrance())
    );

    private UserSearchUIManager Search => _app.Get<UserSearchUIManager>();

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void A_new_player_begins_a_game_with_somebody_who_is_there()
    {
        Open();
        _app.Until(() => _app.Stage.Has("NewGameOpponent_01"));
        _app.Run(1);
        _app.Stage.Tap("NewGameOpponent_01");
        _app.Run(1);
        _app.Stage.Tap("CreateGameDialog/Play");
        var (opponent, type) = Assert.Single(_app.Get<Entrance>().Asked);
        Assert.True(_app.Get<UserManager>().GetUser(opponent)!.IsBot);
        Assert.Equal(GameCreateType.ManualBotMatched, type);
        Assert.False(_app.Get<DialogManager>().HasDialogs);
    }

    [Fact]
    public void Who_is_suggested_in_the_games_list_is_a_tap_away()
    {
        OpenGamesList();
        _app.Until(() => _app.Stage.Has("DiscoverCard_02"));
        _app.Run(0.2);
        // The first card leaves the choice to the game.
        var second = _app.Get<DiscoverManager>().DiscoverUsers.First();
        Assert.Equal(second.DisplayName, _app.Stage.Text("DiscoverCard_02/Face/Name"));
        _app.Stage.Tap("DiscoverCard_02/Face/Play");
        _app.Run(1);
        Assert.Equal($"Play with {second.DisplayName}", _app.Stage.Text("CreateGameDialog/Screen/Panel/Title"));
    }

    [Fact]
    public void A_game_with_anybody_begins_with_one_tap()
    {
        _ = _app.Get<PickMyMatchUIManager>();
        OpenGamesList();
        _app.Until(() => _app.Stage.Has("PickMyMatchCell_01"));
        _app.Run(0.2);
        _app.Stage.Tap("PickMyMatchCell_01");
        var (opponent, type) = Assert.Single(_app.Get<Entrance>().Asked);
        Assert.Contains(_app.Get<DiscoverManager>().DiscoverUsers, user => user.HqxId == opponent);
        Assert.Equal(GameCreateType.OneClickPmm, type);
    }

    [Fact]
    public void Others_are_found_by_their_names()
    {
        Open();
        _app.Run(1);
        _app.Stage.Tap("SearchField");
        _app.Stage.Type("Ada");
        _app.Run(0.6);
        _app.Until(() => !Search.IsFetchUserInProgress);
        _app.Run(0.1);
        Assert.Equal("Ada", _app.Stage.Text("Face/Name"));
        _app.Stage.Type("mantius");
        _app.Run(0.6);
        _app.Until(() => !Search.IsFetchUserInProgress);
        Assert.True(_app.Stage.Has("Nobody"));
    }

    [Fact]
    public void Who_is_on_the_list_is_found_by_a_part_of_the_name()
    {
        Open();
        _app.Until(() => _app.Stage.Has("NewGameOpponent_01"));
        _app.Run(1);
        var name = _app.Stage.Text("NewGameOpponent_01/Face/Name");
        _app.Stage.Tap("SearchField");
        _app.Stage.Type(name[..^1].ToLowerInvariant());
        _app.Run(0.6);
        _app.Until(() => !Search.IsFetchUserInProgress);
        _app.Run(0.1);
        Assert.Equal(name, _app.Stage.Text("Face/Name"));
        Assert.False(_app.Stage.Has("Nobody"));
    }

    private void Open()
    {
        Begin();
        _app.Get<DialogManager>().SpawnDialogWithData<CreateGameScreenViewModel>();
        // Nothing can be touched before the screen has come in.
        _app.Run(1);
    }

    private void OpenGamesList()
    {
        Begin();
        _ = _app.Get<GamesListManager>();
        var tab = _app.Kit<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("GamesHomeTab");
        _app.Stage.Show("home/GamesPanel", panel => panel.Get<GamesScreenViewModel>()!.Initialize(tab));
    }

    private void Begin()
    {
        _ = new SceneObject("DialogRoot", box: false);
        _ = _app.Get<ExternalAssetManager>();
        _ = _app.Get<DiscoverManager>();
        _ = _app.Get<OpenPracticePartnersManager>();
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value);
    }
}
