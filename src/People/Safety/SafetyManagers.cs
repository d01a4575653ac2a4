/*
 * Registers the two player safety managers in the manager table and gives ModelRoot a property for
 * each. The UI manager's factory reaches PlayerSafetyManager through that property, and its last
 * two arguments are passed as lookups to be called later, not as results.
 */
namespace Lexaloo.People;

public static class SafetyManagers
{
    extension(ModelRoot root)
    {
        public PlayerSafetyManager PlayerSafetyManager => root.Get<PlayerSafetyManager>();
        public PlayerSafetyUIManager PlayerSafetyUIManager => root.Get<PlayerSafetyUIManager>();
    }

    public static ManagerTable AddSafety(this ManagerTable table) =>
        table
            .Add(root => new PlayerSafetyManager(
                root.UserManager,
                root.ConversationManager,
                root.ExvoManager,
                root.Plenk.Get<INetworkAccountService>()
            ))
            .Add(root => new PlayerSafetyUIManager(
                root.DialogManager,
                root.NavigationManager,
                root.PlayerSafetyManager,
                root.ReportingUIManager,
                root.ConfigManager,
                root.UserManager,
                root.IsOnline,
                root.Find<IGamesListManager>,
                root.Find<IBlockClubs>
            ));
}
