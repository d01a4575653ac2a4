/*
 * Follows one game through two turns of the opponent to see how the player is told that it's his
 * turn. The first time he has left the window and a desktop notice comes; the second time he is
 * looking at the game and a banner comes instead. Each round begins with Pass, which hands the
 * turn over and goes back to the games.
 */
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public sealed class NoticeTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_looks_elsewhere_hears_by_a_notice_that_it_is_his_turn_and_who_looks_at_the_game_by_a_banner()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("NewGame");
        _game.Tap("CreateGameScreen/DiscoverCard_02/Play");
        _game.Tap("CreateGameDialog/Play");
        _game.Until(() => _game.Stage.HasText("You begin. Cover the star."));
        Pass();

        // Notices stay allowed to the end, so their absence in the second round comes from where
        // he looks and not from a missing permission.
        ModelRoot.Instance!.BriskoPushNotification.AreAllowed = true;
        _game.Stage.Desktop.Leave();
        _game.Until(() => _game.Stage.Desktop.Notices.Count > 0);
        var notice = Assert.Single(_game.Stage.Desktop.Notices);
        Assert.StartsWith("It’s your turn with ", notice.Title, StringComparison.Ordinal);
        Assert.EndsWith(" points", notice.Text, StringComparison.Ordinal);

        // The tap has to bring him to the board and clear the notice. The second round then starts
        // with none, so any notice found at the end would be new.
        notice.Tapped();
        _game.Until(() => _game.Stage.Has("Rack"));
        Assert.Empty(_game.Stage.Desktop.Notices);

        Pass();
        _game.Until(() => _game.Stage.Has("Banner"));
        Assert.Empty(_game.Stage.Desktop.Notices);
    }

    /// <summary>And goes back to the games, since the board shows by itself what happens there.</summary>
    private void Pass()
    {
        _game.TapText("More");
        _game.Tap("Menu/Pass");
        _game.Tap("StandardDialog/Primary");
        // The dialog must be gone and the pass finished before he leaves the board.
        _game.Until(() => !_game.Stage.Has("StandardDialog") && !_game.IsBusy);
        _game.Stage.Run(3);
        _game.Tap("Header/Back");
        _game.Until(() => _game.Stage.Has("NewGame"));
    }
}
