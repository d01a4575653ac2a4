/*
 * Registers the managers of the daily puzzle in a manager table and gives two of them short names
 * on ModelRoot. Each is added as a function that takes the root and collects from it what the
 * constructor needs. The UI manager and the news both work on the puzzle manager that the root
 * holds.
 */
using Lexaloo.Board;
using Lexaloo.Simulation.Words;
using Lexaloo.Store;

namespace Lexaloo.Clubs;

public static class DailyPuzzleManagers
{
    extension(ModelRoot root)
    {
        public GuildsDailyPuzzleManager GuildsDailyPuzzleManager => root.Get<GuildsDailyPuzzleManager>();
        public GuildsDailyPuzzleUIManager GuildsDailyPuzzleUIManager => root.Get<GuildsDailyPuzzleUIManager>();
    }

    /// <summary>
    /// GuildsUIManager and GuildsTrophyMomentUIManager, like the managers for ads and the games
    /// list, are handed over as functions, so they aren't looked up while the arguments are
    /// gathered. The table is returned so that calls can be chained.
    /// </summary>
    internal static ManagerTable AddDailyPuzzle(this ManagerTable table) =>
        table
            .Add(static root => new GuildsDailyPuzzleManager(
                new GuildsDailyPuzzleService(root.Get<Outbox>()),
                root.GuildsManager,
                root.UserManager,
                root.ConfigManager,
                root.ExvoManager,
                root.ConversationManager,
                root.EconomyManager,
                root.Get<DictionaryFolder>(),
                root.RealtimeScheduler,
                root.Plenk.Get<PlayerPatience>(),
                root.IsOnline,
                root.Get<Outbox>()
            ))
            .Add(static root => new GuildsDailyPuzzleUIManager(
                root.GuildsDailyPuzzleManager,
                root.GuildsManager,
                () => root.GuildsUIManager,
                () => root.GuildsTrophyMomentUIManager,
                root.Find<IAdsManager>,
                root.Find<IGamesListManager>,
                root.DialogManager,
                root.NavigationManager,
                root.RewardsUIManager,
                root.FTUEUIManager,
                root.RemoteStorageManager,
                root.DeepLinkManager,
                root.Get<Outbox>()
            ))
            .Add(static root => new GuildsDailyPuzzleNews(
                root.GuildsDailyPuzzleManager,
                root.GuildsManager,
                root.LocalNotificationManager,
                root.DeepLinkManager,
                root.InboxManager,
                root.NavigationManager,
                root.RemoteStorageManager
            ));
}
