/*
 * Registers the managers of the leagues and gives them short names on ModelRoot. AddLeagues adds a
 * factory for each, which draws what it needs from the root it is handed, and the extension
 * properties fetch the results by type. The two UI managers are built on the leaderboard manager,
 * so its registration has to stay with theirs.
 */
using Brisko.Plenk.Services.LeaderboardV2;
using Lexaloo.People;
using Lexaloo.Store;
using GuildsService = Lexaloo.App.GuildsService;

namespace Lexaloo.Clubs;

public static class LeagueManagers
{
    /// <summary>
    /// A property works only if a factory for its type has been added to the root's table.
    /// </summary>
    extension(ModelRoot root)
    {
        public GuildsLeaderboardManager GuildsLeaderboardManager => root.Get<GuildsLeaderboardManager>();
        public GuildsLeaderboardUIManager GuildsLeaderboardUIManager => root.Get<GuildsLeaderboardUIManager>();
        public GuildsStoreUIManager GuildsStoreUIManager => root.Get<GuildsStoreUIManager>();
    }

    /// <summary>
    /// Returns the table so that calls can be chained. GuildsDLCSystem is handed root.Find as a
    /// delegate, not the manager itself, so the leaderboard manager is looked up when the system
    /// asks for it and not while the system is being built.
    /// </summary>
    internal static ManagerTable AddLeagues(this ManagerTable table) =>
        table
            .Add(static root => new GuildsLeaderboardManager(
                root.GuildsManager,
                new GuildsService(root.Plenk.Get<IQSRService>(), root.Plenk.Get<AppInfo>().MasterAppId),
                root.Plenk.Get<LeaderboardServiceBase>(),
                root.LeaderboardsManager,
                root.ExvoManager,
                root.EconomyManager,
                root.UserManager,
                root.Plenk.Get<HttpService>(),
                root.ConfigManager,
                root.RemoteStorageManager,
                root.NavigationManager,
                root.RealtimeScheduler,
                root.IsOnline
            ))
            .Add(static root =>
                root.RegisterThemedSystem(
                    new GuildsDLCSystem(root.ThemedAssetService, root.Find<GuildsLeaderboardManager>)
                )
            )
            .Add(static root => new GuildsLeaderboardUIManager(
                root.GuildsManager,
                root.GuildsLeaderboardManager,
                root.LocalNotificationManager,
                root.DeepLinkManager,
                root.UserManager,
                root.DialogManager,
                root.FTUEUIManager,
                root.RewardsUIManager,
                root.RemoteStorageManager
            ))
            .Add(static root => new GuildsStoreUIManager(
                root.GuildsManager,
                root.GuildsLeaderboardManager,
                root.EconomyManager,
                root.ProfileFramesManager,
                root.CustomTilesManager,
                root.DialogManager,
                root.RewardsUIManager,
                root.RemoteStorageManager
            ));
}
