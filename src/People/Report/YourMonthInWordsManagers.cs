/*
 * Registers the two managers of the month reports in the manager table and offers them as
 * properties of ModelRoot. Their factories take what they need from the root. The UI manager's
 * factory reads YourMonthInWordsManager from the root too, so that one must be in the table as
 * well.
 */
namespace Lexaloo.People;

public static class YourMonthInWordsManagers
{
    extension(ModelRoot root)
    {
        public YourMonthInWordsManager YourMonthInWordsManager => root.Get<YourMonthInWordsManager>();
        public YourMonthInWordsUIManager YourMonthInWordsUIManager => root.Get<YourMonthInWordsUIManager>();
    }

    public static ManagerTable AddMonthReports(this ManagerTable table) =>
        table
            .Add(static root => new YourMonthInWordsManager(
                new YourMonthInWordsService(root.Plenk.Get<IQSRService>()),
                root.UserManager,
                root.Plenk.Get<IProtoDatabase>(),
                root.ExvoManager,
                root.NewChance()
            ))
            .Add(static root => new YourMonthInWordsUIManager(
                root.YourMonthInWordsManager,
                root.InboxManager,
                root.DialogManager,
                root.DeepLinkManager
            ));
}
