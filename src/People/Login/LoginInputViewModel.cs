namespace Lexaloo.People;

/// <summary>Asks for what a player logs in with, and says what is wrong with it.</summary>
public abstract class LoginInputViewModel : DialogViewModelBase
{
    [Set, RequireField]
    public TextField Email { get; set; } = null!;

    public LoginInputState CurrentState { get; private set; }

    /// <summary>Something can be sent, or is on its way.</summary>
    public bool HasInput => CurrentState is LoginInputState.InputReceived or LoginInputState.InputProcessing;

    public bool IsProcessing => CurrentState == LoginInputState.InputProcessing;

    public bool HasError => CurrentState == LoginInputState.ErrorReceived;

    public LocKey? ErrorMessageKey { get; private set; }

    protected string Address => Email.Text.Trim();

    protected virtual bool IsComplete => Address != "";

    public void OnTextChanged()
    {
        if (CurrentState is not (LoginInputState.InputProcessing or LoginInputState.Succeeded))
            Show(IsComplete ? LoginInputState.InputReceived : LoginInputState.Empty);
    }

    /// <param name="field">Where the player mends it.</param>
    protected void ShowError(LocKey key, TextField field)
    {
        ErrorMessageKey = key;
        NotifyPropertyChanged(nameof(ErrorMessageKey));
        Show(LoginInputState.ErrorReceived);
        field.Select();
    }

    protected void Show(LoginInputState state)
    {
        CurrentState = state;
        NotifyPropertyChanged(nameof(HasInput));
        NotifyPropertyChanged(nameof(IsProcessing));
        NotifyPropertyChanged(nameof(HasError));
    }
}
