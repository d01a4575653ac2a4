using Lexaloo.App;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class OwnerOfAddressTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    private static LoginManager Login => ModelRoot.Instance!.LoginManager;

    private static UserManager Users => ModelRoot.Instance!.UserManager;

    [Fact]
    public void An_address_keeps_a_guests_games_and_brings_the_next_guest_to_them()
    {
        _game.Open();
        PlayAsGuest();
        var ann = Login.HqxId;
        KeepGames();
        _game.Until(() => !Login.IsGuestUser);
        Assert.Equal(ann, Login.HqxId);
        _game.Until(() => _game.Stage.HasText("Done! You’ll find your games on any device now."));

        var loggingOut = Login.Logout();
        _game.Until(() => loggingOut.IsCompleted);
        PlayAsGuest();
        Assert.NotEqual(ann, Login.HqxId);
        KeepGames(() =>
        {
            _game.TapText("Use another address");
            _game.Until(() => !_game.Stage.HasText("Use another address"));
            // The field with the address has the keys again.
            _game.Stage.Press(Key.Enter);
            _game.TapText("Go on with that account");
            _game.Tap("StandardDialog/Primary");
        });
        _game.Until(() => Login.HqxId == ann && Login.IsLoggedIn.Value);
        _game.UntilHome();
        _game.Until(() => Users.CurrentUserProfile.Value?.HqxId == ann);
        // Nor is anything of the change a fault, though the game is forgiven what comes after a log-out.
        Assert.Equal("", string.Join("\n", TestProcess.TakeErrors()));
    }

    public void Dispose() => _game.Dispose();

    private void PlayAsGuest()
    {
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Until(static () => Users.CurrentUserProfile.Value is not null);
    }

    /// <param name="decide">What to do about the player who has the address.</param>
    private void KeepGames(Action? decide = null)
    {
        _game.AskForCode();
        decide?.Invoke();
        _game.TypeCode();
    }
}
