/*
 * Makes matches of teams known to the model. AddParties ties the hublet topic to PartyHubletEvent,
 * which PartyManager listens for, and adds both managers to the table; PartyUIManager is built
 * with the PartyManager that the root holds. The extension properties are short ways to reach
 * them.
 */
namespace Lexaloo.Events;

public static class PartyManagers
{
    extension(ModelRoot root)
    {
        public PartyManager PartyManager => root.Get<PartyManager>();
        public PartyUIManager PartyUIManager => root.Get<PartyUIManager>();
    }

    public static ManagerTable AddParties(this ManagerTable table)
    {
        HubletTopics.Add("hqx|party-message", static (PartyHubletMessage message) => new PartyHubletEvent(message));
        return table
            .Add(static root => new PartyManager(
                root.LoginManager,
                root.ExvoManager,
                new PartyService(root.Plenk.Get<IQSRService>())
            ))
            .Add(static root => new PartyUIManager(
                root.PartyManager,
                root.LoginManager,
                root.DialogManager,
                root.ExvoManager,
                root.NavigationManager,
                root.DeepLinkManager
            ));
    }
}
