/*
 * Puts the collections' managers into the root's table and gives the root short names for them.
 * AddCollections adds three factories: for the manager of the data, for the themed system that
 * loads by collection, and for the manager of what is shown. Each takes what it needs from the
 * root when it is run. The last one reads CollectionsManager, so that one must be obtainable by
 * then.
 */
using Lexaloo.Board;
using Lexaloo.People;
using Lexaloo.Store;

namespace Lexaloo.Goals;

public static class CollectionManagers
{
    /// <summary>
    /// Each read asks the root again; nothing is kept here.
    /// </summary>
    extension(ModelRoot root)
    {
        public CollectionsManager CollectionsManager => root.Get<CollectionsManager>();
        public CollectionsUIManager CollectionsUIManager => root.Get<CollectionsUIManager>();
    }

    /// <summary>
    /// Find and Get are handed over as methods, not as results, so the themed system and the UI
    /// manager can look up the other side later than in their constructors. The result is that of
    /// the last Add, so more can be chained to it.
    /// </summary>
    public static ManagerTable AddCollections(this ManagerTable table) =>
        table
            .Add(static root => new CollectionsManager(
                root.ExvoManager,
                root.ConfigManager,
                root.EconomyManager,
                root.CustomTilesManager,
                new CollectionsService(root.Get<Outbox>()),
                root.FeatureProgressionManager,
                root.Plenk.Get<HttpService>(),
                root.Plenk.Get<QSRServiceSettings>(),
                root.RealtimeScheduler,
                root.IsOnline,
                root.Get<Outbox>()
            ))
            .Add(static root =>
                root.RegisterThemedSystem(
                    new CollectionsDLCSystem(root.ThemedAssetService, root.Find<CollectionsManager>)
                )
            )
            .Add(static root => new CollectionsUIManager(
                root.CollectionsManager,
                root.EconomyManager,
                root.CustomTilesManager,
                root.ProfileFramesManager,
                root.ConfigManager,
                root.DialogManager,
                root.NavigationManager,
                root.FTUEUIManager,
                root.InboxManager,
                root.GameUIManager,
                root.RewardsPassManager,
                root.RewardsPassUIManager,
                root.RewardsUIManager,
                root.Get<CollectionsDLCSystem>,
                root.Plenk.Get<IProtoDatabase>(),
                root.DeepLinkManager,
                root.Get<Outbox>()
            ));
}
