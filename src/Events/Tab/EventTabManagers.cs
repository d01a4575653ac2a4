/*
 * Adds the manager of the events tab to the manager table and makes it available as a property of
 * ModelRoot.
 */
namespace Lexaloo.Events;

public static class EventTabManagers
{
    extension(ModelRoot root)
    {
        public InGameEventsUIManager InGameEventsUIManager => root.Get<InGameEventsUIManager>();
    }

    public static ManagerTable AddEventsTab(this ManagerTable table) =>
        table.Add(static root => new InGameEventsUIManager(root.ExvoManager, root.EventCarouselManager));
}
