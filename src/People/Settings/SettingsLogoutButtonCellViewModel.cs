namespace Lexaloo.People;

public sealed class SettingsLogoutButtonCellViewModel : SettingsCellViewModelBase
{
    public override void Press()
    {
        SettingsTaxonomy.TrackClickedLogout();
        GameEventBus.Instance.Dispatch(SettingsLogoutDialogOpenedEvent.Instance);
        var screen = RootDialogViewModel;
        ModelRoot.DialogManager.SpawnStandardDialog(
            "SettingsLogOutDialog",
            () =>
            {
                SettingsTaxonomy.TrackLogoutPressed(true);
                // Nothing of the player stays in front of the title screen.
                screen?.Close();
                LogOut();
            },
            static () => SettingsTaxonomy.TrackLogoutPressed(false)
        );
    }

    /// <summary>Asks first when something can't be sent, which is lost then.</summary>
    internal static void LogOut(bool loseUnsent = false) =>
        LogOutOrAsk(loseUnsent).DoNotAwait(Log<SettingsLogoutButtonCellViewModel>.Instance);

    private static async Task LogOutOrAsk(bool loseUnsent)
    {
        var isLoggedOut = await ModelRoot
            .LoginManager.LogoutFromSettings(loseUnsent)
            .WrapWithLoadingPage(ModelRoot.DialogManager);
        if (!isLoggedOut)
            ModelRoot.DialogManager.SpawnStandardDialog("SettingsUnsentDialog", static () => LogOut(loseUnsent: true));
    }
}
