/*
 * Checks when a banner may show at home and around a board, and what a tap on it does. Tests put
 * banners up by dispatching ShowInlineNotificationEvent or YourMoveEvent, or let a Friend or a new
 * player act through the back end, and then run the stage to see whether a banner comes. Where one
 * has to stay away, the stage runs for a while first, as a check at once would prove little. In
 * two tests a general banner is sent first and holds the place, so that the next has to wait its
 * turn.
 */
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class BannerTest : IDisposable
{
    private readonly TestGame _game = new();

    private static GamesManager Games => ModelRoot.Instance!.GamesManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_banner_does_not_lie_over_a_game_that_is_still_loading()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        // The guest is already known at this second start, so no tap on the button follows and the
        // test can catch the game between login and its first screen.
        _game.Open();
        _game.Until(static () => ModelRoot.Instance?.LoginManager.IsLoggedIn.Value == true);
        var navigation = ModelRoot.Instance!.NavigationManager;
        // Makes sure that the event below really comes while there is no screen yet.
        Assert.Equal(NavigationRoot.None, navigation.CurrentRoot.Value);
        GameEventBus.Instance.Dispatch(new ShowInlineNotificationEvent(new() { MessageLocKey = "dialog_ok" }));
        _game.Until(() => _game.Stage.Has("Banner"));
        Assert.False(_game.Stage.Has("Loading/Screen"));
    }

    /// <summary>Else he would be sent where he never wanted to go, such as to the store.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_tap_that_comes_too_late_for_a_banners_button_brings_it_back_and_is_for_nothing_else(bool isLeaving)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var isPressed = false;
        GameEventBus.Instance.Dispatch(
            new ShowInlineNotificationEvent(
                new()
                {
                    MessageLocKey = "dialog_ok",
                    AutoDismissTimeSeconds = 5,
                    ClickHandler = () => isPressed = true,
                }
            )
        );
        _game.Until(() => _game.Stage.Has("Banner/Action"));
        _game.Stage.Run(1);
        // Taken while the button is there, as the taps below aim at this point when the button can
        // no longer be found or tapped.
        var button = StageTouch.CenterOf(_game.Stage.Find("Banner/Action"));
        // In the first case the banner may still be on its way out and only its button is dead; in
        // the second it is gone altogether.
        _game.Until(() => isLeaving ? !_game.Stage.CanTap("Banner/Action") : !_game.Stage.Has("Banner"));
        Assert.False(_game.Stage.CanTap("Bar/Line/Coins"));
        _game.Stage.Tap(button);
        Assert.False(isPressed);
        // The late tap has brought the banner back, so the same point now hits its button and runs
        // the handler.
        _game.Stage.Run(2);
        _game.Stage.Tap(button);
        Assert.True(isPressed);
        _game.Stage.Run(0.6f);
        Assert.True(_game.Stage.CanTap("Bar/Line/Coins"));
    }

    [Fact]
    public void A_banner_leads_to_the_game_where_it_is_the_players_turn_and_stays_away_from_its_board()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("NewGame");
        _game.Tap("CreateGameScreen/DiscoverCard_02/Play");
        _game.Tap("CreateGameDialog/Play");
        _game.Until(() => _game.Stage.Has("Rack"));
        _game.Stage.Run(2);
        var game = ModelRoot.Instance!.GameboardManager.ActiveGameId.Value!.Value;
        GameEventBus.Instance.Dispatch(new YourMoveEvent(game));
        _game.Until(() => !_game.IsBusy);
        _game.Stage.Run(3);
        Assert.False(_game.Stage.Has("Banner"));

        _game.Back();
        _game.Until(() => _game.Stage.HasText("YOUR TURN"));
        GameEventBus.Instance.Dispatch(new YourMoveEvent(game));
        _game.Tap("Banner/Action");
        _game.Until(() => _game.Stage.Has("Rack"));

        // One that waits for another is over when the player has gone to its game by himself.
        _game.Stage.Run(2);
        _game.Back();
        _game.Until(() => _game.Stage.HasText("YOUR TURN"));
        _game.Stage.Run(2);
        // This banner takes the place first, so the one for the move has to wait behind it.
        GameEventBus.Instance.Dispatch(
            new ShowInlineNotificationEvent(new() { MessageLocKey = "dialog_ok", AutoDismissTimeSeconds = 0 })
        );
        GameEventBus.Instance.Dispatch(new YourMoveEvent(game));
        _game.Until(() => !_game.IsBusy);
        _game.Stage.Run(3);
        var root = ModelRoot.Instance!;
        // Goes to the game without the banner, so that the tap below closes the first and would
        // let the waiting one in, were it still wanted.
        root.GameUIManager.EnterGame(root.GamesManager.GetGame(game)!, "games_list");
        _game.Until(() => _game.Stage.Has("Rack"));
        _game.Tap("Banner");
        _game.Stage.Run(1);
        Assert.False(_game.Stage.Has("Banner"));

        // So is one that he has seen at home.
        _game.Back();
        _game.Until(() => _game.Stage.HasText("YOUR TURN"));
        GameEventBus.Instance.Dispatch(new YourMoveEvent(game));
        _game.Until(() => _game.Stage.HasText("has moved: your turn"));
        root.GameUIManager.EnterGame(root.GamesManager.GetGame(game)!, "games_list");
        _game.Until(() => root.NavigationManager is { IsOnGameboardRoute: true, IsNavigating.Value: false });
        _game.Stage.Frame();
        Assert.False(_game.Stage.HasText("has moved: your turn"));
    }

    [Fact]
    public void The_move_of_a_program_waits_in_the_list_for_who_has_another_game_to_go_on_with()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Tap("FriendsHomeTab");
        using var ben = new Friend(_game, "Ben");
        // Whoever opposes the player makes moves 0 and 2, so after three moves it is the player's
        // turn in both games.
        var (his, program) = (_game.BeginGameOf(ben.Id, 3), _game.BeginGameOf(new(1002), 3));
        _game.Until(() => Games.GetGame(his) is not null && Games.GetGame(program) is not null);
        _game.Stage.Run(8);
        GameEventBus.Instance.Dispatch(new YourMoveEvent(program));
        _game.Stage.Run(3);
        Assert.False(_game.Stage.Has("Banner"));
        // The same event for Ben's game does bring a banner, so the silence before was due to the
        // opponent and not to the moment.
        GameEventBus.Instance.Dispatch(new YourMoveEvent(his));
        _game.Until(() => _game.Stage.HasText("Ben"));
    }

    /// <param name="secondsAtList">After the row of the game has changed.</param>
    [Theory]
    [InlineData(1.5f, false)]
    [InlineData(0, true)]
    public void What_the_list_has_told_lies_over_no_other_board(float secondsAtList, bool isTold)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        using var ben = new Friend(_game, "Ben");
        var (his, other) = (_game.BeginGameOf(ben.Id, 2), _game.BeginGameOf(_game.NewPlayer("Ann"), 3));
        _game.Until(() => Games.GetGame(his) is { Moves.Count: 2 } && Games.GetGame(other) is { Moves.Count: 3 });
        _game.Settle();
        // Another banner is first.
        GameEventBus.Instance.Dispatch(
            new ShowInlineNotificationEvent(new() { MessageLocKey = "dialog_ok", AutoDismissTimeSeconds = 0 })
        );
        _game.Until(() => _game.Stage.Has("Banner"));
        // Two moves have been made, numbered 0 and 1, so Ben's is number 2 and makes the count 3.
        ben.Move(his, 2);
        _game.Until(() => Games.GetGame(his)!.Moves.Count == 3);
        // After 1.5 seconds among his games the player has seen the changed row, and the banner is
        // dropped; with 0 he hasn't, and it is told on the other board.
        _game.Stage.Run(secondsAtList);
        _ = ModelRoot.Instance!.GameUIManager.EnterGame(Games.GetGame(other)!, "test", showChat: false);
        _game.Until(static () => BoardPlay.IsIdle);
        _game.Tap("Banner");
        var wasTold = false;
        // Gathers over all twelve seconds, since the banner may come and go before the end.
        _game.Stage.Passed += () => wasTold |= _game.Stage.HasText("has moved: your turn");
        _game.Stage.Run(12);
        Assert.Equal(isTold, wasTold);
    }

    /// <summary>Nobody gets to another game from where two players meet.</summary>
    [Fact]
    public void Who_puts_off_an_invitation_hears_then_of_the_next_and_not_once_more_of_that()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        Invite("Ben");
        _game.Until(() => _game.Stage.Has("Banner/Action"));
        _game.TapText("wants to play with you");
        _game.Until(() => _game.Stage.CanTap("StartOfGame/Accept"));
        Invite("Ann");
        _game.Settle();
        // Ann's invitation is held back as long as the page of Ben's is open.
        _game.Stage.Run(3);
        Assert.False(_game.Stage.Has("Banner/Action"));
        _game.TapText("Decide later");
        _game.Until(() => _game.Stage.Has("Banner/Action"));
        Assert.Equal("Ann", _game.Stage.Text("BannerScreen/Banner/Title"));
    }

    private void Invite(string name) => _game.BeginGameOf(_game.NewPlayer(name), turns: 1);
}
