/*
 * Checks when the offline cover lies over the app and when it stays away. The tests switch the
 * connection with Connect, move about with Go and Back, and read the cover from its text on the
 * stage. These helpers run the app for a second or two afterwards, so that a check sees the
 * settled screen. The constructor creates the game and offline managers before it opens the home
 * screen, so they are there for the first change.
 */
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.People;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Home;

public sealed class OfflineModeTest : IDisposable
{
    private readonly TestApp _app = new(static table => table.AddHomeScreen().AddOfflineMode());

    public OfflineModeTest()
    {
        _ = _app.Get<GameUIManager>();
        _ = _app.Get<OfflineModeManager>();
        HomeScreen.Open(_app);
    }

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Home_is_covered_until_the_connection_is_back()
    {
        Connect(false);
        Assert.True(IsCovered);
        // The back key must not take the cover away; only the connection does.
        Back();
        Assert.True(IsCovered);
        Connect(true);
        Assert.False(IsCovered);
    }

    [Fact]
    public void Where_a_link_leads_meanwhile_is_covered_as_well()
    {
        Connect(false);
        Go(NavigationRoute.CreateGame);
        Assert.True(IsCovered);
        Connect(true);
        Assert.False(IsCovered);
    }

    [Fact]
    public void A_game_goes_on_until_the_player_leaves_the_board()
    {
        var game = _app.Wait(_app.Get<GamesManager>().CreateStandardGame(new(1002), null, default))!;
        game.HasAcceptedInvite = true;
        _app.Wait(_app.Get<GameUIManager>().EnterGame(game, "test", showChat: false));
        Connect(false);
        Assert.False(IsCovered);
        // The talk belongs to the board.
        Go(NavigationRoute.Chat);
        Assert.False(IsCovered);
        Back();
        Assert.False(IsCovered);

        // Where it leads comes later than the cover, and lies below it.
        Go(NavigationRoute.CreateGame);
        Assert.True(IsCovered);
        // Going back closes the screen the link led to, not the cover above it, so the overlay has
        // to be the first dialog left.
        Back();
        Assert.IsType<OfflineModeOverlayViewModel>(_app.Get<DialogManager>().DialogStack.FirstDialog()!.ViewModel);

        // Entering the board uncovers it even though the connection is still away.
        _app.Wait(_app.Get<GameUIManager>().EnterGame(game, "test", showChat: false));
        _app.Run(1);
        Assert.False(IsCovered);
    }

    [Fact]
    public void Who_logs_in_is_not_told_once_more_that_the_connection_is_away()
    {
        var login = _app.Get<LoginUIManager>();
        _app.Run(1);
        Connect(false);
        // The same call is made twice. Under the cover it says nothing, and once online it shows
        // its text, which proves that the cover was what silenced it.
        login.ShowNoConnection();
        _app.Run(1);
        Assert.True(IsCovered);
        Assert.False(IsSaidByLogin);
        Connect(true);
        login.ShowNoConnection();
        _app.Run(1);
        Assert.True(IsSaidByLogin);
    }

    private bool IsSaidByLogin => _app.Stage.HasText("You need a connection to log in. Try again when it’s back.");

    private bool IsCovered => _app.Stage.HasText("You’re offline");

    private void Go(NavigationRoute route)
    {
        _app.Get<NavigationManager>().NavigateTo(route);
        _app.Run(2);
    }

    private void Back()
    {
        _app.Get<BackButtonManager>().BackButtonStack.OnBackButton();
        _app.Run(2);
    }

    private void Connect(bool isOnline)
    {
        _app.IsOnline.Value = isOnline;
        _app.Run(1);
    }
}
