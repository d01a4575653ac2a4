/*
 * Opens two player safety dialogs directly: the block flow for a made-up user with id 7, and the
 * notice that chat is restricted.
 */
namespace Lexaloo.People;

internal static class SafetySamples
{
    [Sample]
    public static void Block(ModelRoot root)
    {
        var user = root.UserManager.GetOrAddUser(new HqxId(7), UserGroup.Miscellaneous);
        user.Name = "Maximiliana";
        root.PlayerSafetyUIManager.BlockUserFlow(user, "chat", shouldNavigateToGamesList: true);
    }

    [Sample]
    public static void Restricted(ModelRoot root) => root.PlayerSafetyUIManager.ShowChatRestrictedDialog();
}
