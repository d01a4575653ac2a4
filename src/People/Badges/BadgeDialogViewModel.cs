/*
 * Passes the parts of one BadgeCell on to a dialog; the cell must come with the dialog's data.
 */
namespace Lexaloo.People;

/// <summary>One badge, larger, with what it is for.</summary>
public sealed class BadgeDialogViewModel : DialogViewModelBase
{
    private BadgeCell _badge = null!;

    public AssetRef<object>? Icon => _badge.Row.IconRef;

    public string Title => _badge.Title;

    public string How => _badge.How;

    public string Date => _badge.Date;

    public bool IsOwned => _badge.IsOwned;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Without a fitting cell the set-up ends here, before anything is announced that reads
        // _badge.
        if (!ValidateArguments(data, out _badge))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
