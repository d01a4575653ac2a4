/*
 * Follows the ways by which a player starts a new game: practice partners, suggested players, a
 * quick game and the search. Begin starts the app and waits for a user; Open then spawns the
 * screen for a new game, while OpenGamesList shows the games panel instead. Entrance keeps which
 * games were asked for, so the tests read the opponent and the create type from it and no board
 * has to open.
 */
using System.Numerics;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.People;
using Lexaloo.Simulation;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Home;

public sealed class NewGameTest : IDisposable
{
    /// <summary>
    /// Made before the app and disposed after it, so it covers the app's whole life.
    /// </summary>
    private readonly RecordedLog _log = new();
    private readonly TestApp _app = new(table =>
        table.AddAllBelowFeatures().AddHome().AddFriends().AddGamesList().Add(static _ => new Entrance())
    );

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void A_new_player_begins_a_game_with_a_practice_partner()
    {
        Open();
        _app.Until(() => _app.Stage.Has("CreateGamePartner_02"));
        _app.Run(1);
        _app.Stage.Tap("CreateGamePartner_02/Partner");
        _app.Run(1);
        Assert.EndsWith(" a move", _app.Stage.Text("CreateGameDialog/Screen/Panel/Strength"), StringComparison.Ordinal);
        _app.Stage.Tap("CreateGameDialog/Play");
        // Assert.Single also makes sure that the tap asked for one game and no more.
        var (opponent, type) = Assert.Single(_app.Get<Entrance>().Asked);
        Assert.True(_app.Get<UserManager>().GetUser(opponent)!.IsOpenPracticePartnerBot);
        Assert.Equal(GameCreateType.ManualBotMatched, type);
        _app.Run(1);
        AssertOnScreen();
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
        // The list lies over it here.
        _app.Get<DialogManager>().DialogStack.GetDialog<CreateGameDialogViewModel>()!.OnPlayClicked();
        // Goals ask for games with whom one was offered.
        Assert.StartsWith("Discover", $"{Assert.Single(_app.Get<Entrance>().Asked).Type}", StringComparison.Ordinal);
    }

    [Fact]
    public void Whoever_is_suggested_is_looked_at_among_the_others_before_the_game()
    {
        Open();
        _app.Until(() => _app.Stage.Has("DiscoverCard_03"));
        _app.Run(0.2);
        _app.Stage.Tap("DiscoverCard_03");
        _app.Run(1);
        var users = _app.Get<DiscoverManager>().DiscoverUsers.ToList();
        // DiscoverCard_03 is users[1], as the first card is no particular user, and among the
        // player cards the same user has number 02. The drag to the left then brings up users[2],
        // who is the opponent expected below.
        Assert.Equal(users[1].DisplayName, _app.Stage.Text("PlayerCard_02/Name"));
        _app.Stage.Drag("PlayerCard_02", new Vector2(-200, 0));
        _app.Run(1);
        // As the Enter key does. The buttons of the cards beside it are out of sight.
        _app.Get<DialogManager>().DialogStack.OnEnter();
        _app.Run(0.1);
        Assert.Equal(users[2].HqxId, Assert.Single(_app.Get<Entrance>().Asked).Opponent);
        _app.Run(1);
        AssertOnScreen();
    }

    [Fact]
    public void A_game_with_anybody_begins_with_one_tap()
    {
        _ = _app.Get<PickMyMatchUIManager>();
        OpenGamesList();
        _app.Until(() => _app.Stage.Has("DiscoverCard_02"));
        _app.Run(0.2);
        // The drag scrolls the list so that the button for a quick game comes into reach.
        _app.Stage.Drag("NoGames_01", new Vector2(0, 250));
        _app.Run(1);
        _app.Stage.Tap(text: "Quick game");
        var (opponent, type) = Assert.Single(_app.Get<Entrance>().Asked);
        // Which player the game picks is left open, so it is enough that it is one of the
        // suggested.
        Assert.Contains(_app.Get<DiscoverManager>().DiscoverUsers, user => user.HqxId == opponent);
        Assert.Equal(GameCreateType.OneClickPmm, type);
    }

    [Theory]
    [InlineData(false, false, "Play with Ada")]
    [InlineData(true, false, "Another game with Ada")]
    [InlineData(true, true, "Play with Ada")]
    public void Whom_the_player_looks_for_is_a_tap_away_too(bool doTheyPlay, bool isHerTurn, string title)
    {
        Open();
        _app.Stage.Tap("SearchField");
        // As profiles show it.
        _app.Stage.Type("@Ada");
        // Results come some time after the typing, hence the pause and then the wait for a cell.
        _app.Run(0.6);
        _app.Until(() => _app.Stage.Has("FriendCell_01"));
        _app.Run(0.1);
        // The id is taken from the cell that was found, so the game below is with the very player
        // whose Play is tapped.
        var ada = _app.Stage.Find("FriendCell_01").Get<FriendCellViewModel>()!.UserModel!.HqxId;
        if (doTheyPlay)
        {
            var games = _app.Get<GamesManager>();
            // A game that the player has begun leads to the title "Another game". With isHerTurn
            // its creator is changed to Ada, and the title is the plain one again, as if there
            // were no game.
            _app.Wait(games.CreateStandardGame(ada, GameCreateType.Alpha, GameType.Classic));
            if (isHerTurn)
            {
                // She has begun it, and he has already been at its board.
                var game = games.ActiveGames.Single(game => game.Opponent?.HqxId == ada);
                (game.CreatedByUserId, game.HasAcceptedInvite) = (ada, true);
            }
        }
        _app.Stage.Tap("FriendCell_01/Play");
        _app.Run(1);
        Assert.Equal(title, _app.Stage.Text("CreateGameDialog/Screen/Panel/Title"));
    }

    /// <summary>The screen stays until the game lies over it, which none does here.</summary>
    private void AssertOnScreen() =>
        Assert.IsType<CreateGameScreenViewModel>(
            Assert.Single(_app.Get<DialogManager>().DialogStack.AllDialogs).ViewModel
        );

    private void Open()
    {
        Begin();
        _app.Get<DialogManager>().SpawnDialogWithData<CreateGameScreenViewModel>();
        // Nothing can be touched before the screen has come in.
        _app.Run(1);
    }

    /// <summary>
    /// Unlike Open this runs no time at its end, so callers wait for the card they need.
    /// </summary>
    private void OpenGamesList()
    {
        Begin();
        _ = _app.Get<GamesListManager>();
        var tab = _app.Kit<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("GamesHomeTab");
        _app.Stage.Show("home/GamesPanel", panel => panel.Get<GamesScreenViewModel>()!.Initialize(tab));
    }

    private void Begin()
    {
        // Both are asked for before Play, so they exist by the time there is a current user.
        _ = _app.Get<ExternalAssetManager>();
        _ = _app.Get<CreateGameScreenCoordinator>();
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value);
    }
}
