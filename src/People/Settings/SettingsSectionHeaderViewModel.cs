/*
 * Shows the title of a section, whose key is built from the section's type: Account gives
 * settings_section_Account.
 */
namespace Lexaloo.People;

public sealed class SettingsSectionHeaderViewModel : ViewModelBase
{
    private SettingsSectionModel? _section;

    public LocKey TitleKey => LocMain.Key($"settings_section_{_section?.Type}");

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _section = (SettingsSectionModel)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(TitleKey));
    }
}
