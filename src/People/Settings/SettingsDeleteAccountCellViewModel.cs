/*
 * Counts the tap on the delete account row, then opens the dialog for it.
 */
namespace Lexaloo.People;

public sealed class SettingsDeleteAccountCellViewModel : SettingsCellViewModelBase
{
    public override void Press()
    {
        SettingsTaxonomy.TrackClickedDeleteAccountSettingsOption();
        ModelRoot.DialogManager.SpawnDialogWithData<SettingsDeleteAccountDialogViewModel>();
    }
}
