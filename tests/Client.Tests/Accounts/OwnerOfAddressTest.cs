using System.Text.RegularExpressions;
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public sealed partial class OwnerOfAddressTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    private static LoginManager Login => ModelRoot.Instance!.LoginManager;

    private static UserManager Users => ModelRoot.Instance!.UserManager;

    [Fact]
    public void A_guest_whose_address_has_a_player_goes_on_as_that_one()
    {
        _game.Open();
        _game.Tap("Sheet/Email");
        EnterAddressAndCode();
        _game.Until(() => _game.Stage.HasText("New game") && Users.CurrentUserProfile.Value is not null);
        var (ann, name) = (Login.HqxId, Users.CurrentUser!.Name);
        var loggingOut = Login.Logout();
        _game.Until(() => loggingOut.IsCompleted);

        _game.Tap("Guest");
        _game.Until(() => _game.Stage.HasText("New game") && Users.CurrentUserProfile.Value is not null);
        Assert.NotEqual(ann, Login.HqxId);
        _game.Tap("Bar/Profile");
        _game.TapText("Keep my games with an e-mail");
        _game.TapText("Use my e-mail");
        EnterAddressAndCode(() =>
        {
            _game.TapText("Go on as that player");
            _game.Tap("StandardDialog/Primary");
        });
        _game.Until(() => Login.HqxId == ann && Login.IsLoggedIn.Value);
        _game.Until(() => Users.CurrentUserProfile.Value is not null);
        Assert.Equal(name, Users.CurrentUser!.Name);
        _game.Until(() => _game.Stage.HasText("New game"));
    }

    public void Dispose() => _game.Dispose();

    private void EnterAddressAndCode(Action? before = null)
    {
        _game.Tap("Address");
        _game.Stage.Type("ann@example.com");
        _game.Stage.Tap("Submit/Button");
        before?.Invoke();
        _game.Until(() => _game.Stage.Has("Code"));
        _game.Stage.Run(0.5f);
        _game.Stage.Type(Code().Match(_game.Letters[^1].Text).Value);
    }

    [GeneratedRegex(@"\d{6}")]
    private static partial Regex Code();
}
