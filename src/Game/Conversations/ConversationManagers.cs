/*
 * Makes conversations available to the app: AddConversations registers the topic for read marks
 * and a factory for the manager, which the extension property then gets from a model root.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Wire;

namespace Lexaloo.Game;

public static class ConversationManagers
{
    extension(ModelRoot root)
    {
        public ConversationManager ConversationManager => root.Get<ConversationManager>();
    }

    public static ManagerTable AddConversations(this ManagerTable table)
    {
        HubletTopics.Add("hqx|conversation-read", (HubletConversationReadResponse r) =>
            new ConversationReadHubletEvent(r)
        );
        // The HubletHelper may be null here, as the constructor allows none.
        return table.Add(static root => new ConversationManager(
            new ConversationService(root.Plenk.Get<ServiceClientBase>()),
            root.UserManager,
            root.ConfigManager,
            root.RemoteStorageManager,
            root.Find<HubletHelper>(),
            root.NewChance(),
            root.IsOnline
        ));
    }
}
