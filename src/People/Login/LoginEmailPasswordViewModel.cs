using Brisko.Authentication;
using Lexaloo.Common.Text;

namespace Lexaloo.People;

/// <summary>Asks for an address and its password, both of which only this screen knows.</summary>
public sealed class LoginEmailPasswordViewModel : DialogViewModelBase
{
    [Set, RequireField]
    public TextField Email { get; set; } = null!;

    [Set, RequireField]
    public TextField Password { get; set; } = null!;

    public LoginInputState CurrentState { get; private set; }

    /// <summary>Something can be sent, or is on its way.</summary>
    public bool HasInput => CurrentState is LoginInputState.InputReceived or LoginInputState.InputProcessing;

    public bool IsProcessing => CurrentState == LoginInputState.InputProcessing;

    public bool HasError => CurrentState == LoginInputState.ErrorReceived;

    public LocKey? ErrorMessageKey { get; private set; }

    public void OnTextChanged()
    {
        if (CurrentState is LoginInputState.InputProcessing or LoginInputState.Succeeded)
            return;
        var isComplete = Email.Text.Trim() != "" && Password.Text != "";
        Show(isComplete ? LoginInputState.InputReceived : LoginInputState.Empty);
    }

    public async void OnStartPlayingClicked()
    {
        if (CurrentState != LoginInputState.InputReceived)
            return;
        LoginTaxonomy.TrackPassword("submit");
        var email = Email.Text.Trim();
        if (!StringUtils.IsValidEmail(email))
        {
            Fail("invalid_email", LocMain.PasswordInvalidEmail);
            return;
        }

        Show(LoginInputState.InputProcessing);
        var result = await ModelRoot.LoginUIManager.LoginWithEmailPassword(email, Password.Text);
        if (result.IsSuccessful)
            LoginTaxonomy.TrackPassword("success");
        if (!this.IsAlive())
            return;
        switch (result.ErrorInfo?.Error.LoginError)
        {
            case null:
                Show(LoginInputState.Succeeded);
                break;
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
        OnTextChanged();
    }

    private void Fail(string reason, LocKey message)
    {
        LoginTaxonomy.TrackPasswordFail(reason);
        ErrorMessageKey = message;
        NotifyPropertyChanged(nameof(ErrorMessageKey));
        Show(LoginInputState.ErrorReceived);
        Password.Select();
    }

    private void Show(LoginInputState state)
    {
        CurrentState = state;
        NotifyPropertyChanged(nameof(HasInput));
        NotifyPropertyChanged(nameof(IsProcessing));
        NotifyPropertyChanged(nameof(HasError));
    }
}
