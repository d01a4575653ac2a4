/*
 * Lets the player pick a shield and hands its name to whoever opened the dialog. Select only marks
 * a shield and can be repeated; OnSelectButtonPress passes the marked one to the callback and
 * closes.
 */
namespace Lexaloo.Clubs;

/// <summary>All shields that a club can have.</summary>
public sealed class GuildsProfileIconDialogViewModel : DialogViewModelBase
{
    /// <summary>
    /// Does nothing until InitializeInternal brings the real callback, which saves a null check.
    /// </summary>
    private Action<string> _choose = static _ => { };

    public IReadOnlyList<string> Icons { get; private set; } = [];

    public string? IconSelected { get; private set; }

    public void Select(string icon)
    {
        IconSelected = icon;
        NotifyPropertyChanged(nameof(IconSelected));
    }

    public void OnSelectButtonPress()
    {
        if (IconSelected is { } icon)
            _choose(icon);
        Close();
    }

    /// <param name="data">The present shield, and who gets the chosen one.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        (IconSelected, _choose) = ((string)data[0]!, (Action<string>)data[1]!);
        base.InitializeInternal(parent, data);
        // Without a list in the configuration the dialog has no shields to offer.
        Icons = ModelRoot.ConfigManager.CurrentConfiguration.GuildsIconCoreList ?? [];
        NotifyPropertyChanged(nameof(Icons));
    }
}
