/*
 * Adds the inbox to the table of managers and gives a model root a property that fetches the
 * manager.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Game;

public static class InboxManagers
{
    extension(ModelRoot root)
    {
        public InboxManager InboxManager => root.Get<InboxManager>();
    }

    public static ManagerTable AddInbox(this ManagerTable table)
    {
        // The content of the notice is ignored: the event says only that the inbox has changed.
        HubletTopics.Add("hqx|inbox", static (JObject _) => new InboxChangedHubletEvent());
        return table.Add(static root => new InboxManager(
            new ConversationService(root.Plenk.Get<ServiceClientBase>()),
            root.ExvoManager,
            root.UserManager,
            root.ConfigManager,
            root.IsOnline
        ));
    }
}
