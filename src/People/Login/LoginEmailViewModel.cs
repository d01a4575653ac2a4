using Brisko.Authentication;
using Lexaloo.Common.Text;

namespace Lexaloo.People;

/// <summary>Asks for an address, and says what is wrong with it.</summary>
public sealed class LoginEmailViewModel
    : DialogViewModelBase,
        IEventSubscriber<VerificationEmailSentEvent>,
        IEventSubscriber<AuthCodeFlowCancelledEvent>
{
    private bool _goesOn;

    [Set, RequireField]
    public TextField Email { get; set; } = null!;

    public LoginInputState CurrentState { get; private set; }

    /// <summary>Something can be sent, or is on its way.</summary>
    public bool HasInput => CurrentState is LoginInputState.InputReceived or LoginInputState.InputProcessing;

    public bool IsProcessing => CurrentState == LoginInputState.InputProcessing;

    public LocKey? ErrorMessageKey { get; private set; }

    public bool HasError => CurrentState == LoginInputState.ErrorReceived;

    public void OnTextChanged()
    {
        if (CurrentState is LoginInputState.InputProcessing or LoginInputState.Succeeded)
            return;
        Show(Email.Text.Trim() == "" ? LoginInputState.Empty : LoginInputState.InputReceived);
    }

    public async void OnStartPlayingClicked()
    {
        if (CurrentState != LoginInputState.InputReceived)
            return;
        if (!StringUtils.IsValidEmail(Email.Text.Trim()))
        {
            ShowError(LocMain.AuthErrorInvalidEmail);
            return;
        }
        Show(LoginInputState.InputProcessing);
        var refusal = await ModelRoot.LoginUIManager.SubmitEmail(Email.Text.Trim());
        if (!this.IsAlive())
            return;
        if (
            refusal == LoginError.RequestDenied
            && !await ModelRoot.LoginManager.CanLoginEmailWithPassword(Email.Text.Trim())
        )
            ShowError(LocMain.ResendAttemptsExhausted);
        else if (refusal is { } error)
            HandleLoginError(error);
        else
            Show(LoginInputState.Succeeded);
    }

    /// <summary>Says where the link is, for which the login waits.</summary>
    public void OnEvent(VerificationEmailSentEvent eventData) =>
        ModelRoot.DialogManager.SpawnStandardDialog(
            ModelRoot.DialogManager.GetStandardDialogDataForProtoId("CheckEmailDialog") with
            {
                LocReplacements = new Dictionary<string, object?> { ["email"] = eventData.EmailAddress },
                OnClose = () => eventData.OnDialogConfirmed.TrySetResult(true),
            },
            this
        );

    public void OnEvent(AuthCodeFlowCancelledEvent eventData)
    {
        if (IsProcessing)
            Show(LoginInputState.InputReceived);
    }

    public override void WillClose()
    {
        base.WillClose();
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
            case LoginError.SecuringCanceledLogin:
                Show(LoginInputState.InputReceived);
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
                ModelRoot.LoginUIManager.ShowPasswordEmailOption(Email.Text.Trim(), fromAuthCodePrompt: false);
                Close();
                break;
            default:
                ShowError(LocMain.AuthErrorUnknown);
                break;
        }
    }

    private void ShowError(LocKey key)
    {
        ErrorMessageKey = key;
        NotifyPropertyChanged(nameof(ErrorMessageKey));
        Show(LoginInputState.ErrorReceived);
        Email.Select();
    }

    private void Show(LoginInputState state)
    {
        CurrentState = state;
        NotifyPropertyChanged(nameof(HasInput));
        NotifyPropertyChanged(nameof(IsProcessing));
        NotifyPropertyChanged(nameof(HasError));
    }
}
