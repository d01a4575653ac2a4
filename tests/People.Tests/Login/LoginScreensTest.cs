using System.Text.RegularExpressions;
using Lexaloo.Game;
using Lexaloo.People;
using Lightbox;

namespace Lexaloo.Tests.Login;

public sealed partial class LoginScreensTest : IDisposable
{
    private const string Address = "ann@example.com";

    private TestApp _app = NewApp();

    private LoginManager Login => _app.Get<LoginManager>();

    [Fact]
    public void One_tap_starts_the_game()
    {
        Start();

        _app.Stage.Tap("Guest");
        _app.Until(() => Login.IsLoggedIn.Value);

        Assert.True(Login.IsGuestUser);
        Assert.False(_app.Stage.Stage.Find("Login")!.Get<LoginViewModel>()!.CanChoose);
    }

    [Fact]
    public void An_address_and_its_code_bring_the_player_back()
    {
        Start();
        EnterAddressAndCode();
        _app.Until(() => Login.IsLoggedIn.Value);
        var ann = Login.HqxId;

        _app = _app.Restart(onNewDevice: true);
        Start();
        EnterAddressAndCode();
        _app.Until(() => Login.IsLoggedIn.Value);

        Assert.Equal(ann, Login.HqxId);
    }

    public void Dispose() => _app.Dispose();

    private static TestApp NewApp() =>
        new(table =>
        {
            table.AddAllBelowFeatures();
            table.AddLoginScreens();
        });

    private void Start()
    {
        Content.Load<SceneObject>("scenes/UIRoot").WaitInPlace()!.Clone(null).KeepAcrossScenes = true;
        _app.Wait(Do());
        _app.Run(0.5);

        async Task<bool> Do()
        {
            await _app.Kit<PlenkSession>().Authenticate();
            await Login.AfterPlenkAuthenticateAsync();
            _app.Get<LoginUIManager>();
            await Login.StartLogin();
            return true;
        }
    }

    private void EnterAddressAndCode()
    {
        _app.Stage.Tap("Sheet/Email");
        Await("Address");
        _app.Stage.Tap("Address");
        _app.Stage.Type(Address);
        _app.Stage.Tap("Submit/Button");
        Await("Code");
        _app.Stage.Type(Code().Match(_app.Letters[^1].Text).Value);
    }

    /// <summary>Waits until the dialog with that object stands still.</summary>
    private void Await(string name)
    {
        _app.Until(() => _app.Stage.Has(name));
        _app.Run(0.5);
    }

    [GeneratedRegex(@"\d{6}")]
    private static partial Regex Code();
}
