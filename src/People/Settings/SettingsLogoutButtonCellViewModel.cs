/*
 * Logs the player out after one or two questions. Press counts the tap and asks for confirmation;
 * LogOut then starts LogOutOrAsk, and a false from LogoutFromSettings leads to a second dialog,
 * whose confirmation calls LogOut again with loseUnsent set. On success the settings screen is
 * closed if it is on the dialog stack.
 */
namespace Lexaloo.People;

public sealed class SettingsLogoutButtonCellViewModel : SettingsCellViewModelBase
{
    public override void Press()
    {
        SettingsTaxonomy.TrackClickedLogout();
        GameEventBus.Instance.Dispatch(SettingsLogoutDialogOpenedEvent.Instance);
        // Either answer is counted, but only the first callback goes on to log out.
        ModelRoot.DialogManager.SpawnStandardDialog(
            "SettingsLogOutDialog",
            () =>
            {
                SettingsTaxonomy.TrackLogoutPressed(true);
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
        // Nothing of the player stays in front of the title screen.
        if (isLoggedOut)
            ModelRoot.DialogManager.DialogStack.GetDialog<SettingsScreenViewModel>()?.Close();
        else
            ModelRoot.DialogManager.SpawnStandardDialog("SettingsUnsentDialog", static () => LogOut(loseUnsent: true));
    }
}
