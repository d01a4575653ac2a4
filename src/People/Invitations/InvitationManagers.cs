/*
 * Puts InviteFriendsUIManager into the manager table, with a factory that takes what it needs from
 * the model root, and makes it readable as a property of ModelRoot.
 */
namespace Lexaloo.People;

public static class InvitationManagers
{
    extension(ModelRoot root)
    {
        public InviteFriendsUIManager InviteFriendsUIManager => root.Get<InviteFriendsUIManager>();
    }

    public static ManagerTable AddInvitations(this ManagerTable table) =>
        table.Add(static root => new InviteFriendsUIManager(
            root.DynamicLinkManager,
            root.ExvoManager,
            root.UserManager,
            root.DialogManager,
            root.DeepLinkManager
        ));
}
