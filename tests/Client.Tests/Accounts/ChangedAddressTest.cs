using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.People;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class ChangedAddressTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    private static LoginManager Login => ModelRoot.Instance!.LoginManager;

    [Fact]
    public void Who_changes_his_address_logs_in_with_the_new_one()
    {
        _game.Open();
        _game.LogIn("ann@example.com");
        var ann = Login.HqxId;

        _game.UntilHome();
        ChangeAddress();
        _game.TypeCode();
        AwaitNewAddress();
        _game.Settle();
        Assert.False(_game.Stage.Has("EditProfile/Save"));

        var loggingOut = Login.Logout();
        _game.Until(() => loggingOut.IsCompleted);
        _game.LogIn("ann@new.example.com");
        Assert.Equal(ann, Login.HqxId);
    }

    [Fact]
    public void Who_is_late_with_the_code_for_his_new_address_gets_another_one()
    {
        _game.Open();
        _game.LogIn("ann@example.com");
        _game.UntilHome();
        ChangeAddress();
        _game.Until(() => _game.Stage.Has("Code"));
        var letters = _game.Letters.Count;
        _game.Clock.Jump(TimeSpan.FromMinutes(12));
        _game.TypeCode();
        _game.Until(() => _game.Stage.HasText("This code is no longer good. Another one is on its way."));
        Assert.Equal(letters + 1, _game.Letters.Count);
        _game.Tap("Primary");
        _game.TypeCode();
        AwaitNewAddress();
    }

    [Fact]
    public void Who_confirms_his_address_may_think_again_and_hears_when_there_are_no_more_codes()
    {
        OpenFormWithUnprovedAddress();
        var letters = _game.Letters.Count;
        while (true)
        {
            _game.Tap("Verify");
            _game.Until(() => _game.Stage.HasText("Check your e-mail") || _game.Stage.HasText("That didn’t work"));
            if (_game.Stage.HasText("That didn’t work"))
                break;
            _game.Tap("Cancel");
            ScrollToAddress();
        }
        Assert.True(_game.Letters.Count > letters);
        Assert.True(_game.Stage.HasText("You’ve asked for a lot of codes. You can have another one in ten minutes."));
    }

    [Fact]
    public void Who_confirms_his_address_keeps_what_he_has_just_typed()
    {
        OpenFormWithUnprovedAddress();
        _game.Stage.Find("FirstName/Input").Get<TextField>()!.Text = "Maya";
        _game.Tap("Verify");
        _game.Until(() => _game.Stage.HasText("Check your e-mail"));
        _game.Tap("Cancel");
        _game.Until(() => _game.Stage.Has("EditProfile/Save"));
        Assert.Equal("Maya", _game.Stage.Find("FirstName/Input").Get<TextField>()!.Text);
    }

    public void Dispose() => _game.Dispose();

    private void OpenFormWithUnprovedAddress()
    {
        _game.Open();
        _game.LogIn("ann@example.com");
        _game.Backend.Do(static call => call.Data.Run($"update accounts set verified = 0")).Finish();
        _game.Open();
        _game.UntilHome();
        OpenForm();
    }

    private void ChangeAddress()
    {
        OpenForm();
        _game.Tap("Address/Email");
        for (var i = 0; i < "ann@example.com".Length; i++)
            _game.Stage.Press(Key.Backspace);
        _game.Stage.Type("ann@new.example.com");
        _game.Stage.Tap("EditProfile/Save");
        _game.TapText("Enter the code");
    }

    private void AwaitNewAddress() =>
        _game.Until(() => ModelRoot.Instance!.IrvoPostAuthManager.IrvoUserAccount!.Email!.Id == "ann@new.example.com");

    private void OpenForm()
    {
        _game.Tap("Bar/Profile");
        _game.TapText("Edit");
        ScrollToAddress();
    }

    private void ScrollToAddress()
    {
        _game.Until(() => _game.Stage.Has("EditProfile/Save"));
        _game.Settle();
        _game.Stage.Drag("EditProfile/Panel", new(0, 500));
    }
}
