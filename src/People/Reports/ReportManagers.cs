/*
 * Registers the managers for reports and offers them as properties of ModelRoot. Reports leave
 * through a service built on the Outbox, and the UI manager shares the one ReportingManager.
 */
namespace Lexaloo.People;

public static class ReportManagers
{
    extension(ModelRoot root)
    {
        public ReportingManager ReportingManager => root.Get<ReportingManager>();
        public ReportingUIManager ReportingUIManager => root.Get<ReportingUIManager>();
    }

    public static ManagerTable AddReports(this ManagerTable table) =>
        table
            .Add(root => new ReportingManager(new ReportingService(root.Get<Outbox>()), root.ConfigManager))
            .Add(root => new ReportingUIManager(root.DialogManager, root.ReportingManager));
}
