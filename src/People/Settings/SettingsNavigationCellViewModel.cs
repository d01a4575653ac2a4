/*
 * Follows the cell's Route when it has one, and otherwise hands its Item to SettingsUIManager,
 * which opens the screens that have no route. The Ccpa row changes its title while
 * HasOptedOutOfSale is true.
 */
namespace Lexaloo.People;

/// <summary>Leads to another screen.</summary>
public sealed class SettingsNavigationCellViewModel : SettingsCellViewModelBase
{
    public override LocKey TitleKey =>
        Item == SettingsListItem.Ccpa && ModelRoot.ComplianceManager.HasOptedOutOfSale
            ? LocMain.Key("settings_ccpa_opted_out")
            : base.TitleKey;

    public override void Press()
    {
        if (Route != NavigationRoute.None)
            ModelRoot.NavigationManager.NavigateTo(Route);
        else
            ModelRoot.SettingsUIManager.OnNavigationPress(Item);
    }
}
