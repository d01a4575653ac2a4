/*
 * Takes the address with which a login begins and hands it to LoginUIManager.SubmitEmail. That
 * call may last through the whole login, so the screen stays in InputProcessing until a refusal, a
 * cancelled code or the end comes back. A refusal becomes an error at the field, another try, or
 * the way to the password screen. Closing the screen cancels the login unless something else has
 * taken it over.
 */
using Brisko.Authentication;
using Lexaloo.Common.Text;

namespace Lexaloo.People;

/// <summary>Asks for an address, to which a code or a link is sent.</summary>
public sealed class LoginEmailViewModel
    : LoginInputViewModel,
        IEventSubscriber<VerificationEmailSentEvent>,
        IEventSubscriber<AuthCodeFlowCancelledEvent>
{
    /// <summary>
    /// Set before the screen closes in favour of the password screen, so that WillClose doesn't
    /// cancel once more.
    /// </summary>
    private bool _goesOn;

    public void OnStartPlayingClicked() => Submit().DoNotAwait(Log<LoginEmailViewModel>.Instance);

    private async Task Submit()
    {
        // An answer may still be due, and an address that was refused has to be changed before it
        // is sent again.
        if (CurrentState != LoginInputState.InputReceived)
            return;
        if (!StringUtils.IsValidEmail(Address))
        {
            ShowError(LocMain.AuthErrorInvalidEmail);
            return;
        }
        Show(LoginInputState.InputProcessing);
        var refusal = await ModelRoot.LoginUIManager.SubmitEmail(Address);
        if (!this.IsAlive())
            return;
        // A denied request is an error here only if the address can't log in with a password. If
        // it can, HandleLoginError gets the same RequestDenied and opens the password screen.
        if (refusal == LoginError.RequestDenied && !await ModelRoot.LoginManager.CanLoginEmailWithPassword(Address))
            ShowError(LocMain.ResendAttemptsExhausted);
        else if (refusal is { } error)
            HandleLoginError(error);
        else
            Show(LoginInputState.Succeeded);
    }

    /// <summary>Says where the link is, for which the login waits.</summary>
    public void OnEvent(VerificationEmailSentEvent eventData) =>
        ModelRoot.DialogManager.SpawnStandardDialog(
            "CheckEmailDialog",
            onCloseCallback: () => eventData.OnDialogConfirmed.TrySetResult(true),
            parent: this,
            texts: [("email", eventData.EmailAddress)]
        );

    public void OnEvent(AuthCodeFlowCancelledEvent eventData)
    {
        // In any other state the answer has already been shown, and asking again would wipe out
        // its error.
        if (IsProcessing)
            AskAgain();
    }

    public override void WillClose()
    {
        base.WillClose();
        // CancelLoginFlow also cancels the flow of the code, so it must not run while one is
        // pending.
        if (!_goesOn && ModelRoot.AuthCodeUIManager.PendingAuthCodeFlow == null)
            ModelRoot.LoginUIManager.CancelLoginFlow();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out LoginNavigationRouteParameters? parameters))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<VerificationEmailSentEvent>(this);
        Events.Add<AuthCodeFlowCancelledEvent>(this);
        Email.Text = parameters?.Email ?? "";
        OnTextChanged();
    }

    public override void TweenInComplete() => Email.Select();

    private void HandleLoginError(LoginError error)
    {
        switch (error)
        {
            // The player ended it himself, so he gets the field back without an error.
            case LoginError.SecuringCanceledLogin:
                AskAgain();
                break;
            case LoginError.InvalidEmailAddress or LoginError.UndeliverableEmailAddress:
                ShowError(LocMain.IrvoInvalidEmail);
                break;
            case LoginError.NoConnection:
                Show(LoginInputState.InputReceived);
                ModelRoot.LoginUIManager.ShowNoConnection(this);
                break;
            case LoginError.RequestDenied or LoginError.RecoveringUndeliverableEmailAddress:
                _goesOn = true;
                // This cancels the pending login itself before it navigates.
                ModelRoot.LoginUIManager.ShowPasswordEmailOption(Address, fromAuthCodePrompt: false);
                Close();
                break;
            default:
                ShowError(LocMain.AuthErrorUnknown);
                break;
        }
    }

    /// <summary>The player thinks of another address.</summary>
    private void AskAgain()
    {
        Show(LoginInputState.InputReceived);
        Email.Select();
    }

    private void ShowError(LocKey key) => ShowError(key, Email);
}
