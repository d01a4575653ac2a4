using Brisko.Plenk.Services.Common;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class ConversationManagers
{
    extension(ModelRoot root)
    {
        public ConversationManager ConversationManager => root.Get<ConversationManager>();
    }

    public static ManagerTable AddConversations(this ManagerTable table) =>
        table.Add(static root => new ConversationManager(
            new ConversationService(root.Plenk.Get<ServiceClientBase>()),
            root.UserManager,
            root.ConfigManager,
            root.RemoteStorageManager,
            root.Find<HubletHelper>(),
            root.NewChance(),
            root.IsOnline
        ));
}
