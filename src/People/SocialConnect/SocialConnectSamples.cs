/*
 * Opens the connection dialogs directly as samples, without the checks that decide whether a
 * player would see them.
 */
namespace Lexaloo.People;

internal static class SocialConnectSamples
{
    [Sample]
    public static void ConnectOffer(ModelRoot root) => root.IncentivizedFBConnectUIManager.ShowDialog();

    /// <summary>
    /// Built from the dialog's data alone, so no failed login is needed and no logout callback is
    /// attached.
    /// </summary>
    [Sample]
    public static void ConnectConflict(ModelRoot root) =>
        root.DialogManager.SpawnStandardDialog(
            root.DialogManager.GetStandardDialogDataForProtoId("SettingsFBAlreadyAttachedDialog")
        );

    [Sample]
    public static void Disconnect(ModelRoot root) => root.IncentivizedFBConnectUIManager.ShowSettingsDisconnectDialog();

    [Sample]
    public static void ConnectAgain(ModelRoot root) => root.Get<FacebookReconnectUIManager>().ShowReconnectDialog();
}
