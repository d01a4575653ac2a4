namespace Lexaloo.People;

/// <summary>Leads to another screen.</summary>
public sealed class SettingsNavigationCellViewModel : SettingsCellViewModelBase
{
    public override void Press()
    {
        if (Route != NavigationRoute.None)
            ModelRoot.NavigationManager.NavigateTo(Route);
        else
            ModelRoot.SettingsUIManager.OnNavigationPress(Item);
    }
}
