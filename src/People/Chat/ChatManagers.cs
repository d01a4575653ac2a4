using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.People;

public static class ChatManagers
{
    extension(ModelRoot root)
    {
        public ChatUIManager ChatUIManager => root.Get<ChatUIManager>();
    }

    public static ManagerTable AddChat(this ManagerTable table) =>
        table.Add(static root => new ChatUIManager(
            root.UserManager,
            root.ConversationManager,
            root.LoginManager,
            root.ExvoManager,
            root.SettingsManager,
            root.PlayerSafetyManager,
            root.GameboardManager
        ));
}
