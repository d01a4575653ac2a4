/*
 * Asks a yes-or-no question in a dialog and hands the answer back as a task. Ask spawns the dialog
 * with the present choice and a completion source, Switch flips the choice, and whichever of Save
 * and WillClose comes first settles the task.
 */
using Lexaloo.Ui;

namespace Lexaloo.Client.Gallery;

/// <summary>The page of somebody else, so it doesn't speak the player's language.</summary>
public sealed class SampleConsentViewModel : DialogViewModelBase
{
    private TaskCompletionSource<bool?> _decided = new();

    public bool IsAllowed { get; private set; }

    /// <returns>Null from whoever leaves it as it is.</returns>
    public static Task<bool?> Ask(bool isAllowed)
    {
        var decided = new TaskCompletionSource<bool?>();
        ModelRoot.DialogManager.SpawnDialogWithData<SampleConsentViewModel>(isAllowed, decided);
        return decided.Task;
    }

    public void Switch()
    {
        IsAllowed = !IsAllowed;
        NotifyPropertyChanged(nameof(IsAllowed));
    }

    public void Save()
    {
        // Settled before Close, since WillClose tries to set null and only the first result
        // counts.
        _decided.TrySetResult(IsAllowed);
        Close();
    }

    public override void WillClose() => _decided.TrySetResult(null);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        (IsAllowed, _decided) = ((bool)data[0]!, (TaskCompletionSource<bool?>)data[1]!);
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(IsAllowed));
    }
}
