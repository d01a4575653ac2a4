using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.People;

public static class SafetyManagers
{
    extension(ModelRoot root)
    {
        public PlayerSafetyManager PlayerSafetyManager => root.Get<PlayerSafetyManager>();
    }

    public static ManagerTable AddSafety(this ManagerTable table) =>
        table.Add(root => new PlayerSafetyManager(
            root.UserManager,
            root.ConversationManager,
            root.ExvoManager,
            root.Plenk.Get<INetworkAccountService>()
        ));
}
