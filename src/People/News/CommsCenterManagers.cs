/*
 * Adds the managers of news, dialogs and offers to a ManagerTable, and gives ModelRoot short
 * properties for three of them. Each entry is a factory that takes its dependencies from the root
 * it is handed.
 */
using Lexaloo.Store;

namespace Lexaloo.People;

public static class CommsCenterManagers
{
    extension(ModelRoot root)
    {
        public CommsCenterManager CommsCenterManager => root.Get<CommsCenterManager>();
        public CommsCenterUIManager CommsCenterUIManager => root.Get<CommsCenterUIManager>();
        public InAppDialogUIManager InAppDialogUIManager => root.Get<InAppDialogUIManager>();
    }

    /// <summary>
    /// The goals are passed as a function, unlike the other dependencies: the managers are searched
    /// at each use and not while CommsCenterManager is being made. Without one that implements
    /// IGoalsLinks the function gives null.
    /// </summary>
    public static ManagerTable AddNews(this ManagerTable table) =>
        table
            .Add(static root => new CommsCenterManager(
                root.ExvoManager,
                root.EconomyManager,
                root.DeepLinkManager,
                root.FeatureProgressionManager,
                root.RealtimeScheduler,
                () => root.Managers.OfType<IGoalsLinks>().FirstOrDefault()
            ))
            .Add(static root => new CommsCenterUIManager(
                root.CommsCenterManager,
                root.DialogManager,
                root.NavigationManager,
                root.DeepLinkManager,
                root.SharingManager
            ))
            .Add(static root => new InAppDialogUIManager(
                root.ExvoManager,
                root.DialogManager,
                root.DeepLinkManager,
                root.OffersManager
            ))
            .Add(static root => new OffersUIManager(root.OffersManager, root.InAppDialogUIManager));
}
