using Lexaloo.Board;
using Lexaloo.Store;

namespace Lexaloo.Events;

public static class WordSearchManagers
{
    extension(ModelRoot root)
    {
        public WordSearchManager WordSearchManager => root.Get<WordSearchManager>();
        public WordSearchUIManager WordSearchUIManager => root.Get<WordSearchUIManager>();
    }

    public static ManagerTable AddWordSearch(this ManagerTable table) =>
        table
            .Add(static root => new WordSearchManager(
                new WordSearchService(root.Get<Outbox>()),
                root.UserManager,
                root.Find<InstallTrackerManager>,
                root.FtueFlagManager,
                root.EconomyManager,
                root.ConfigManager,
                root.ExvoManager,
                root.RealtimeScheduler,
                root.IsOnline,
                root.Plenk.Get<Random>(),
                root.RemoteStorageManager,
                root.Get<Outbox>(),
                () => root.RewardsUIManager
            ))
            .Add(static root => new WordSearchUIManager(
                root.WordSearchManager,
                root.DialogManager,
                root.DeepLinkManager,
                root.NavigationManager,
                root.RewardsUIManager,
                root.FTUEUIManager,
                root.EconomyManager,
                root.LocalNotificationManager,
                root.Get<Outbox>(),
                root.Find<CrosswordsUIManager>,
                root.Find<IAdsManager>
            ))
            .Add(static root =>
                root.RegisterThemedSystem(
                    new WordSearchColorDLCSystem(root.ThemedAssetService, root.Find<WordSearchManager>)
                )
            )
            .Add(static root =>
                root.RegisterThemedSystem(
                    new WordSearchImagesDLCSystem(root.ThemedAssetService, root.Find<WordSearchManager>)
                )
            );
}
