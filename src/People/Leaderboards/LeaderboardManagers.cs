/*
 * Registers the managers of the leaderboards and makes two of them readable as properties of
 * ModelRoot. LeaderboardsManager holds no reference to the others, LeaderboardsUIManager is given
 * it, and the notification provider is given both, so they are added in that order.
 */
using Brisko.Plenk.Services.LeaderboardV2;
using Lexaloo.Store;

namespace Lexaloo.People;

public static class LeaderboardManagers
{
    /// <summary>
    /// Get looks a manager up by its type, so these properties depend on AddLeaderboards having
    /// added it.
    /// </summary>
    extension(ModelRoot root)
    {
        public LeaderboardsManager LeaderboardsManager => root.Get<LeaderboardsManager>();
        public LeaderboardsUIManager LeaderboardsUIManager => root.Get<LeaderboardsUIManager>();
    }

    /// <summary>
    /// Each factory takes its dependencies from the root it is given and captures nothing. Only the
    /// LeaderboardService is made on the spot, around the IQSRService, and goes to
    /// LeaderboardsManager alone.
    /// </summary>
    public static ManagerTable AddLeaderboards(this ManagerTable table) =>
        table
            .Add(static root => new LeaderboardsManager(
                root.ExvoManager,
                root.SettingsManager,
                root.UserManager,
                root.GamesManager,
                root.ConfigManager,
                root.FeatureProgressionManager,
                root.EconomyManager,
                root.Plenk.Get<LeaderboardServiceBase>(),
                new LeaderboardService(root.Plenk.Get<IQSRService>()),
                root.RealtimeScheduler,
                root.IsOnline
            ))
            .Add(static root => new LeaderboardsUIManager(
                root.LeaderboardsManager,
                root.FTUEUIManager,
                root.DialogManager,
                root.NavigationManager,
                root.RedBadgeManager,
                root.FtueFlagManager,
                root.RewardsUIManager,
                root.RewardsManager,
                root.EconomyManager,
                root.DeepLinkManager,
                root.IsOnline
            ))
            .Add(static root => new RewardedLeaderboardsNotificationProvider(
                root.LeaderboardsManager,
                root.LeaderboardsUIManager,
                root.LocalNotificationManager,
                root.DeepLinkManager,
                root.ConfigManager
            ));
}
