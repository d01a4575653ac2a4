/*
 * Shows one block of a page as plain values for the view, and passes a press on to the dialog that
 * holds the page, which sends it or acts on it.
 */
namespace Lexaloo.People;

public sealed class PageBlockViewModel : ViewModelBase
{
    private PageEntry? _entry;

    public string Text => _entry?.Block.Text ?? "";

    public string Detail => _entry?.Block.Detail ?? "";

    public bool HasAction => _entry?.Block.Action is not null;

    public bool IsSwitchedOn => _entry?.Block.IsOn == true;

    public void Press()
    {
        // A block without an action ignores presses, but an empty action still counts as one.
        if (_entry is { Block: { Action: not null } block })
            (RootDialogViewModel as SettingsWebviewViewModel)?.Press(block);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _entry = (PageEntry)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
