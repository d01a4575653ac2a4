using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Simulation.Moves;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Home;

public sealed class StartOfGameTest : IDisposable
{
    private readonly TestApp _app = new(static table =>
        table.AddHomeScreen().AddFeaturesBeside<StoreUIManager>().AddFeaturesBeside<GuildsManager>()
    );

    private GameUIManager Manager => _app.Get<GameUIManager>();

    private NavigationManager Navigation => _app.Get<NavigationManager>();

    public StartOfGameTest()
    {
        _ = Manager;
        HomeScreen.Open(_app);
    }

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Who_began_the_game_needs_to_say_nothing_and_can_shorten_the_meeting()
    {
        var game = Begin(isInvited: false);
        var entering = Manager.EnterGame(game, "test", showChat: false);
        _app.Until(() => _app.Stage.Has("Banner"));
        _app.Run(0.5);
        Assert.False(_app.Stage.Has("Accept"));
        _app.Stage.Tap("Skip");
        _app.Until(() => entering.IsCompleted);
        _app.Run(1);
        Assert.Equal(
            (NavigationRoute.Gameboard, false),
            (Navigation.CurrentRoute.Value?.RouteName, _app.Stage.Has("Banner"))
        );
        Assert.Equal(GameboardUIState.Idle, GameboardViewModel.LastActiveGameboard!.CurrentState);

        // They have met now.
        Assert.True(game.HasAcceptedInvite);
    }

    [Fact]
    public void An_invitation_can_wait_and_be_refused()
    {
        var game = Begin(isInvited: true);
        Answer(game, "NotNow");
        Assert.False(game.IsGameOver);
        Answer(game, "Decline");
        Assert.Equal((MoveType.Decline, true), (game.LastMoveType, game.IsDeclinedByLocalPlayer));
        Assert.NotEqual(NavigationRoute.Gameboard, Navigation.CurrentRoute.Value?.RouteName);
        _app.Until(() => !game.HasPendingMove);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_invites_is_looked_at_first(bool isWholeProfile)
    {
        var entering = Manager.EnterGame(Begin(isInvited: true), "test", showChat: false);
        _app.Until(() => _app.Stage.Has("Accept"));
        _app.Run(3);
        _app.Stage.Tap("Other");
        _app.Run(1);
        Assert.Equal("Lotte", _app.Stage.Text("PlayerCard_01/Name"));
        // Who hasn't finished a game yet hasn't lost them all.
        Assert.Equal("–", _app.Stage.Text("ComparedValue_01/Mine"));
        if (isWholeProfile)
        {
            _app.Stage.Tap("PlayerCard_01/Profile");
            _app.Run(1);
            Assert.Equal("–", _app.Stage.Text("Graph/Average"));
            // Whoever blocks him here comes back to a game that is gone.
            Assert.False(_app.Stage.Has("Safety"));
            _app.Stage.Tap("Info/Play");
        }
        else
            _app.Stage.Tap("PlayerCard_01/Play");
        Assert.True(_app.Wait(entering));
        _app.Run(1);
        Assert.Equal(
            (NavigationRoute.Gameboard, false),
            (Navigation.CurrentRoute.Value?.RouteName, _app.Get<DialogManager>().HasDialogs)
        );
    }

    [Fact]
    public void From_the_next_game_the_way_back_leads_to_the_list_and_not_to_the_last_board()
    {
        for (var i = 0; i < 2; i++)
        {
            var entering = Manager.EnterGame(Begin(isInvited: false), "test", showChat: false);
            _app.Until(() => _app.Stage.Has("Banner"));
            _app.Run(0.5);
            _app.Stage.Tap("Skip");
            Assert.True(_app.Wait(entering));
            _app.Run(1);
        }
        Navigation.Back();
        _app.Until(() => !Navigation.IsNavigating.Value);
        Assert.Equal(NavigationRoute.Games, Navigation.CurrentRoute.Value?.RouteName);
    }

    private void Answer(GameModel game, string button)
    {
        var entering = Manager.EnterGame(game, "test", showChat: false);
        _app.Until(() => _app.Stage.Has(button));
        _app.Run(3);
        _app.Stage.Tap(button);
        Assert.False(_app.Wait(entering));
        _app.Run(3);
    }

    private GameModel Begin(bool isInvited)
    {
        var games = _app.Get<GamesManager>();
        var game = _app.Wait(
            games.CreateGame(
                new()
                {
                    CreateType = nameof(GameCreateType.Discover),
                    OpponentId = new HqxId(1002),
                    SwapCreator = isInvited,
                }
            )
        )!;
        while (isInvited && game.Moves.Count == 0)
        {
            _app.Skip(TimeSpan.FromSeconds(10));
            _app.Wait(games.FetchGames(GamePollSubType.Timer, forceRefresh: true));
        }
        return game;
    }
}
