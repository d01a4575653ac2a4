/*
 * Shows one shield in the icon dialog, marks it when the dialog's IconSelected has the same name,
 * and passes its name to the dialog on a press.
 */
namespace Lexaloo.Clubs;

/// <summary>A shield to choose.</summary>
public sealed class GuildsProfileIconCellViewModel : ChoiceCellViewModel<GuildsProfileIconDialogViewModel>
{
    private string _icon = GuildsUtils.DefaultGuildIcon;

    public ExternalTextureRef Icon => GuildsUIManager.ShieldOf(_icon);

    public bool IsSelected => ChoiceDialog?.IconSelected == _icon;

    public void OnCellSelect() => ChoiceDialog?.Select(_icon);

    protected override string ChoiceProperty => nameof(IsSelected);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Set before the base call, so that nothing there sees the default icon.
        _icon = (string)data[0]!;
        base.InitializeInternal(parent, data);
    }
}
