/*
 * Logs a player in with an address and a password. OnTextChanged in the base moves the state
 * between Empty and InputReceived, and Submit sends only from InputReceived. It waits in
 * InputProcessing for LoginUIManager and turns the answer into Succeeded, an error at the password
 * field, or InputReceived again. The state at the end also decides whether closing is tracked as a
 * cancel.
 */
using Brisko.Authentication;
using Lexaloo.Common.Text;

namespace Lexaloo.People;

/// <summary>Asks for an address and its password, both of which only this screen knows.</summary>
public sealed class LoginEmailPasswordViewModel : LoginInputViewModel
{
    [Set, RequireField]
    public TextField Password { get; set; } = null!;

    /// <summary>
    /// The password isn't trimmed as the address is, so a single space counts as one.
    /// </summary>
    protected override bool IsComplete => base.IsComplete && Password.Text != "";

    public void OnStartPlayingClicked() => Submit().DoNotAwait(Log<LoginEmailPasswordViewModel>.Instance);

    private async Task Submit()
    {
        // Keeps a second press from sending twice. After an error the button does nothing until
        // OnTextChanged has run.
        if (CurrentState != LoginInputState.InputReceived)
            return;
        LoginTaxonomy.TrackPassword("submit");
        if (!StringUtils.IsValidEmail(Address))
        {
            Fail("invalid_email", LocMain.PasswordInvalidEmail);
            return;
        }

        Show(LoginInputState.InputProcessing);
        var result = await ModelRoot.LoginUIManager.LoginWithEmailPassword(Address, Password.Text);
        if (result.IsSuccessful)
            LoginTaxonomy.TrackPassword("success");
        // A login that succeeds closes dialogs, so this one may be gone by now. Its success is
        // tracked above, where that doesn't matter.
        if (!this.IsAlive())
            return;
        switch (result.ErrorInfo?.Error.LoginError)
        {
            case null:
                Show(LoginInputState.Succeeded);
                break;
            // The input isn't at fault, so the same text can be sent again at once.
            case LoginError.NoConnection:
                Show(LoginInputState.InputReceived);
                break;
            case LoginError.InvalidPassword or LoginError.InvalidVerificationMethod:
                Fail("incorrect_password", LocMain.IncorrectPassword);
                break;
            default:
                Fail("unknown", LocMain.PasswordNoLongerValid);
                break;
        }
    }

    /// <summary>Without a password one gets a code.</summary>
    public void ForgotPassword()
    {
        LoginTaxonomy.TrackPassword("forgot");
        Close();
    }

    public override void TweenInComplete() => (Email.Text == "" ? Email : Password).Select();

    public void OnContactUsClicked() => ModelRoot.Find<ICustomerSupport>()?.ShowFAQ();

    public override void WillClose()
    {
        base.WillClose();
        if (CurrentState != LoginInputState.Succeeded)
            LoginTaxonomy.TrackPassword("cancel");
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out LoginNavigationRouteParameters? parameters))
            return;
        base.InitializeInternal(parent, data);
        LoginTaxonomy.TrackPassword("viewed");
        LoginTaxonomy.TrackPlayerSeesPasswordScreenWhileLoggingIn();
        Email.Text = parameters?.Email ?? "";
        // Puts the state in line with the address just filled in; while the password is empty it
        // stays Empty.
        OnTextChanged();
    }

    private void Fail(string reason, LocKey message)
    {
        LoginTaxonomy.TrackPasswordFail(reason);
        ShowError(message, Password);
    }
}
