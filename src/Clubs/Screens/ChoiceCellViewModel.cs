/*
 * Keeps a cell in step with a choice that its root dialog holds. On initialization the cell finds
 * the dialog and listens to it; any property change there is passed on as a change of
 * ChoiceProperty, until the cell is destroyed.
 */
namespace Lexaloo.Clubs;

/// <summary>One of several to choose from. Its dialog knows which is chosen.</summary>
public abstract class ChoiceCellViewModel<TDialog> : ViewModelBase
    where TDialog : DialogViewModelBase
{
    /// <summary>What the choice changes here.</summary>
    protected abstract string ChoiceProperty { get; }

    protected TDialog? ChoiceDialog { get; private set; }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // Subscribes once however often the cell is initialized; while the root dialog is missing
        // or of another type, the field stays null and the next initialization looks again.
        if (ChoiceDialog is null && (ChoiceDialog = RootDialogViewModel as TDialog) is not null)
            ChoiceDialog.PropertyChanged += HandleChoice;
        NotifyEverything();
    }

    protected override void OnDestroyed()
    {
        ChoiceDialog?.PropertyChanged -= HandleChoice;
        base.OnDestroyed();
    }

    private void HandleChoice(object sender, string propertyName) => NotifyPropertyChanged(ChoiceProperty);
}
