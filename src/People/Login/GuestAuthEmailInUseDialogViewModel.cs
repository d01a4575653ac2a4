namespace Lexaloo.People;

/// <summary>Tells a guest that his address has a player already.</summary>
public sealed class GuestAuthEmailInUseDialogViewModel : DialogViewModelBase
{
    private Parameters? _parameters;

    public string Email => _parameters?.Email ?? "";

    public void OnGoOn()
    {
        _parameters?.OnGoOn();
        Close();
    }

    public void OnCustomerSupport() => ModelRoot.Find<ICustomerSupport>()?.ShowFAQ();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _parameters))
            return;
        base.InitializeInternal(parent, data);
        LoginTaxonomy.TrackGuestAuthAccountConflictDialog("view");
    }

    /// <param name="OnGoOn">Called when he wants to play as that player. Closing the dialog in any other way means no.</param>
    public sealed record Parameters(string Email, Action OnGoOn);
}
