/*
 * Adds the inbox manager and the manager of presents from links to the manager table, and makes
 * both readable as properties of the model root.
 */
using Lexaloo.Store;

namespace Lexaloo.People;

public static class InboxScreens
{
    extension(ModelRoot root)
    {
        public InboxScreenUIManager InboxScreenUIManager => root.Get<InboxScreenUIManager>();
        public IncentivizedDeeplinkUIManager IncentivizedDeeplinkUIManager => root.Get<IncentivizedDeeplinkUIManager>();
    }

    /// <summary>
    /// What a constructor takes as a function is looked up when that function is called, not while
    /// the manager is being made. The manager of presents gets at the inbox manager in this way,
    /// and the inbox manager at the feature carousel.
    /// </summary>
    public static ManagerTable AddInboxScreens(this ManagerTable table) =>
        table
            .Add(static root => new InboxScreenUIManager(
                root.RemoteStorageManager,
                root.InboxManager,
                root.UserManager,
                root.EconomyManager,
                root.StoreUIManager,
                root.DeepLinkManager,
                root.NavigationManager,
                root.ExvoManager,
                root.IRAManager,
                root.EventCarouselManager,
                root.CommsCenterManager,
                root.Find<IFeatureCarouselManager>
            ))
            .Add(static root => new IncentivizedDeeplinkUIManager(
                root.DialogManager,
                root.EconomyManager,
                root.RewardsManager,
                root.RewardsUIManager,
                () => root.InboxScreenUIManager
            ));
}
