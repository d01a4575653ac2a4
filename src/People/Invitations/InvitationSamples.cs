/*
 * Opens the invite dialog, the dialog for sharing one's profile, and the sharing of plain text,
 * each as a sample.
 */
namespace Lexaloo.People;

internal static class InvitationSamples
{
    [Sample]
    public static void Invite(ModelRoot root) =>
        root.InviteFriendsUIManager.ShowInviteFriendsScreen(InviteFriendsDialogEntryPoint.Deeplink);

    [Sample]
    public static async Task Profile(ModelRoot root)
    {
        // The login has to end first, because CurrentUser is handed to the dialog.
        await FriendSamples.LogIn(root);
        root.DialogManager.SpawnDialogWithData<MyProfileShareViewModel>(root.UserManager.CurrentUser);
    }

    /// <summary>Where there is no other way to share.</summary>
    [Sample]
    public static void Copied(ModelRoot root) => root.SharingManager.OpenNativeShareText("a link", "a subject");
}
