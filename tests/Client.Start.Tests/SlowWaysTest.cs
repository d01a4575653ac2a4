/*
 * Goes back or taps a tab at awkward moments and checks that navigation ends at the right place
 * and doesn't remain under way. One test slows the line so that home is incomplete when the player
 * leaves it, the other taps while the board is still sliding out. Navigation and Route read the
 * running game's model root, so they work only after Open.
 */
using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Ways that are gone before all of the home screen is there, or while another one is under way.</summary>
public sealed class SlowWaysTest : IDisposable
{
    private readonly TestGame _game = new();

    private static NavigationManager Navigation => ModelRoot.Instance!.NavigationManager;

    private static NavigationRoute? Route => Navigation.CurrentRoute.Value?.RouteName;

    public void Dispose()
    {
        // Static, so it would slow down later tests if it stayed set after a failure.
        SlowLine.Steady = null;
        _game.Dispose();
    }

    [Fact]
    public void Who_comes_back_before_his_games_are_there_is_among_them()
    {
        _game.Device = Device.Window1280;
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        // Set after a complete first start, so only the second one is slow.
        SlowLine.Steady = 1.5;
        _game.Open();
        // Waits for this one button and not for all of home, as leaving early is the point.
        _game.Until(() => _game.Stage.CanTapText("Solo ladder"));
        _game.Stage.Tap(text: "Solo ladder");
        _game.Until(() => Route == NavigationRoute.SoloChallengeLadder && !Navigation.IsNavigating.Value);
        _game.Stage.Run(0.5f);
        _game.Stage.Press(Key.Back);
        _game.Stage.Run(1);
        Assert.True(Navigation.IsAtGames && !Navigation.IsNavigating.Value);
    }

    [Fact]
    public void A_tab_that_is_tapped_while_the_board_slides_out_opens_and_so_do_the_others()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        // Neighbouring frames after Back, as the outcome may hang on the very frame in which the
        // tap lands.
        foreach (var frames in (int[])[12, 13, 14])
        {
            _game.Tap("FriendsHomeTab");
            _game.Tap("FriendCell_02/Play");
            _game.Tap("CreateGameDialog/Play");
            _game.Until(() => _game.Stage.Has("Rack"));
            _game.Settle();
            _game.Stage.Run(2);
            _game.Press(Key.Back);
            _game.Stage.Frame(frames);
            _game.Stage.Tap("FriendsHomeTab");
            _game.Stage.Run(1);
            // The right route isn't enough: a way that never ends would keep the other tabs shut.
            Assert.Equal((NavigationRoute.Friends, false), (Route, Navigation.IsNavigating.Value));
        }
        _game.Tap("StoreHomeTab");
        _game.Until(() => Route == NavigationRoute.Store);
    }
}
