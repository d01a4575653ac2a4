namespace Lexaloo.People;

/// <summary>
/// Asks the player to confirm his old address before he changes it, because it also belongs to players of other games.
/// </summary>
public sealed class IrvoVerifyEmailDialogViewModel : DialogViewModelBase
{
    private Action? _onVerifyPressed;

    public string ExistingEmailAddress => ModelRoot.IrvoPostAuthManager.IrvoUserAccount?.Email?.Id ?? "";

    public void OnVerifyPressed()
    {
        _onVerifyPressed?.Invoke();
        Close();
    }

    public void OnCustomerSupportPressed() => ModelRoot.Find<ICustomerSupport>()?.ShowFAQ();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _onVerifyPressed))
            base.InitializeInternal(parent, data);
    }
}
