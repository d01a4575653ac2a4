using Brisko.Plenk.Services.Guilds;
using Brisko.Plenk.Services.LeaderboardV2;
using Lexaloo.Board;
using Lexaloo.Goals;
using Lexaloo.People;
using Lexaloo.Simulation.Words;
using Lexaloo.Store;
using GuildsService = Lexaloo.App.GuildsService;

namespace Lexaloo.Clubs;

public static class ClubManagers
{
    extension(ModelRoot root)
    {
        public GuildsManager GuildsManager => root.Get<GuildsManager>();
        public GuildsDailyPuzzleManager GuildsDailyPuzzleManager => root.Get<GuildsDailyPuzzleManager>();
        public GuildsDailyPuzzleUIManager GuildsDailyPuzzleUIManager => root.Get<GuildsDailyPuzzleUIManager>();
        public GuildsUIManager GuildsUIManager => root.Get<GuildsUIManager>();
        public GuildsLeaderboardManager GuildsLeaderboardManager => root.Get<GuildsLeaderboardManager>();
        public GuildsLeaderboardUIManager GuildsLeaderboardUIManager => root.Get<GuildsLeaderboardUIManager>();
        public GuildsStoreUIManager GuildsStoreUIManager => root.Get<GuildsStoreUIManager>();
        public GuildsTrophyManager GuildsTrophyManager => root.Get<GuildsTrophyManager>();
        public GuildsTrophyUIManager GuildsTrophyUIManager => root.Get<GuildsTrophyUIManager>();
        public GuildsTrophyMomentUIManager GuildsTrophyMomentUIManager => root.Get<GuildsTrophyMomentUIManager>();
        public OneWordManager OneWordManager => root.Get<OneWordManager>();
        public OneWordUIManager OneWordUIManager => root.Get<OneWordUIManager>();
    }

    public static ManagerTable AddClubs(this ManagerTable table)
    {
        HubletTopics.Add("hqx|guilds|updateGuildsMeta", static (GuildMetaData meta) =>
            new GuildsHqxMetaDataUpdatedHubletEvent(meta)
        );
        HubletTopics.Add("hqx|guilds|trophies", static (HubletHqxGuildsTrophiesResponse won) =>
            new GuildsTrophiesHubletEvent(won)
        );
        table.Add(static root => new GuildsLeaderboardManager(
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
        ));
        table.Add(static root =>
            root.RegisterThemedSystem(new GuildsDLCSystem(root.ThemedAssetService, root.Find<GuildsLeaderboardManager>))
        );
        table.Add(static root => new GuildsLeaderboardUIManager(
            root.GuildsManager,
            root.GuildsLeaderboardManager,
            root.LocalNotificationManager,
            root.DeepLinkManager,
            root.UserManager,
            root.DialogManager,
            root.FTUEUIManager,
            root.RewardsUIManager,
            root.RewardsManager,
            root.RemoteStorageManager
        ));
        table.Add(static root => new GuildsStoreUIManager(
            root.GuildsLeaderboardManager,
            root.EconomyManager,
            root.ProfileFramesManager,
            root.CustomTilesManager,
            root.DialogManager,
            root.RewardsUIManager,
            root.RewardsManager,
            root.RemoteStorageManager
        ));
        table.Add(static root => new GuildsTrophyManager(
            root.GuildsManager,
            root.EconomyManager,
            root.ExvoManager,
            root.RealtimeScheduler
        ));
        table.Add(static root => new GuildsTrophyUIManager(
            root.GuildsManager,
            root.GuildsLeaderboardManager,
            root.GuildsTrophyManager,
            root.StoreUIManager,
            root.EconomyManager,
            root.DialogManager,
            root.GamesManager,
            root.NavigationManager,
            root.Find<IGameUIManager>,
            root.OneWordManager,
            root.OneWordUIManager,
            root.WatchToEarnUIManager,
            () => root.GuildsTrophyMomentUIManager,
            () => root.Managers.OfType<IGuildsTrophyFeature>()
        ));
        table.Add(static root => new GuildsTrophyMomentUIManager(
            root.GuildsManager,
            root.GuildsLeaderboardManager,
            root.GuildsLeaderboardUIManager,
            root.GuildsTrophyManager,
            root.DialogManager,
            root.Find<ISoundSystem>
        ));
        table.Add(static root => new GiftClubs(
            root.GuildsManager,
            root.GuildsUIManager,
            root.GuildsTrophyMomentUIManager
        ));
        table.Add(static root => new OneWordManager(
            new GuildsOneWordService(root.Plenk.Get<IQSRService>()),
            root.GuildsManager,
            root.UserManager,
            root.NavigationManager,
            root.ExvoManager,
            root.MovesManager,
            root.RealtimeScheduler,
            root.IsOnline
        ));
        table.Add(static root => new OneWordUIManager(
            root.OneWordManager,
            root.Get<GuildsTrophyMomentUIManager>,
            root.GameUIManager,
            root.GameboardManager,
            root.DialogManager,
            root.FtueFlagManager,
            root.FTUEUIManager,
            root.DeepLinkManager,
            root.NavigationManager
        ));
        table.Add(static root => new GuildsUIManager(
            root.GuildsManager,
            root.UserManager,
            root.ConversationManager,
            root.DialogManager,
            root.NavigationManager,
            root.EconomyManager,
            root.ExvoManager,
            root.FTUEUIManager,
            root.RemoteStorageManager,
            root.DeepLinkManager,
            root.Find<PersonalGoalsInlineNotificationUIManager>
        ));
        table.Add(static root => new GuildsDailyPuzzleManager(
            new GuildsDailyPuzzleService(root.Plenk.Get<IQSRService>()),
            root.GuildsManager,
            root.UserManager,
            root.ConfigManager,
            root.ExvoManager,
            root.ConversationManager,
            root.EconomyManager,
            root.Get<DictionaryFolder>(),
            root.RealtimeScheduler,
            root.IsOnline
        ));
        table.Add(static root => new GuildsDailyPuzzleUIManager(
            root.GuildsDailyPuzzleManager,
            root.GuildsManager,
            () => root.GuildsUIManager,
            () => root.GuildsTrophyMomentUIManager,
            root.Find<IAdsManager>,
            root.Find<IGamesListManager>,
            root.DialogManager,
            root.NavigationManager,
            root.RewardsUIManager,
            root.RewardsManager,
            root.FTUEUIManager,
            root.RemoteStorageManager,
            root.DeepLinkManager
        ));
        table.Add(static root => new GuildsDailyPuzzleNews(
            root.GuildsDailyPuzzleManager,
            root.GuildsManager,
            root.LocalNotificationManager,
            root.DeepLinkManager,
            root.InboxManager,
            root.RemoteStorageManager
        ));
        table.Add(static root => new GuildsInboxUIManager(
            root.GuildsManager,
            root.InboxManager,
            root.InboxScreenUIManager,
            root.UserManager,
            root.ConfigManager
        ));
        return table.Add(static root => new GuildsManager(
            root.RemoteStorageManager,
            root.UserManager,
            root.ConversationManager,
            root.EconomyManager,
            root.ConfigManager,
            root.GamesManager,
            root.NavigationManager,
            root.FeatureProgressionManager,
            new GuildsService(root.Plenk.Get<IQSRService>(), root.Plenk.Get<AppInfo>().MasterAppId),
            root.Plenk.Get<GuildsServiceBase>(),
            root.Plenk.Get<GuildsNotifierBase>(),
            root.Find<HubletHelper>(),
            root.RealtimeScheduler,
            root.IsOnline
        ));
    }
}
