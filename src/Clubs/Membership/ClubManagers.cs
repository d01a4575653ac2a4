/*
 * Plugs the clubs into the app: shortcuts on ModelRoot for two managers, hublet topics that become
 * events, and factories that build the managers. AddClubs hands back the table so that calls can
 * be chained. The factories use the same shortcuts to get at one another.
 */
using Brisko.Plenk.Services.Guilds;
using Lexaloo.Goals;
using Lexaloo.People;
using GuildsService = Lexaloo.App.GuildsService;

namespace Lexaloo.Clubs;

public static class ClubManagers
{
    extension(ModelRoot root)
    {
        public GuildsManager GuildsManager => root.Get<GuildsManager>();
        public GuildsUIManager GuildsUIManager => root.Get<GuildsUIManager>();
    }

    public static ManagerTable AddClubs(this ManagerTable table)
    {
        // The type of the lambda's parameter says what the message is read as, so it has to fit
        // what is sent under this topic.
        HubletTopics.Add("hqx|guilds|updateGuildsMeta", static (GuildMetaData meta) =>
            new GuildsHqxMetaDataUpdatedHubletEvent(meta)
        );
        HubletTopics.Add("hqx|guilds|trophies", static (HubletHqxGuildsTrophiesResponse won) =>
            new GuildsTrophiesHubletEvent(won)
        );
        // The order here isn't that of dependence: GiftClubs takes GuildsUIManager, which takes
        // GuildsManager, which is added last. This works only because factories receive the root
        // and look things up when they run, so none may run before the table is filled. Where
        // root.Find is passed without being called, the manager gets a function and the lookup
        // waits until that is called.
        return table
            .AddLeagues()
            .AddTrophies()
            .Add(static root => new GiftClubs(
                root.GuildsManager,
                root.GuildsUIManager,
                root.GuildsTrophyMomentUIManager,
                root.NavigationManager,
                root.Find<DailyLoginBonusManagerV2>
            ))
            .AddOneWord()
            .Add(static root => new GuildsUIManager(
                root.GuildsManager,
                root.UserManager,
                root.ConversationManager,
                root.SettingsManager,
                root.DialogManager,
                root.NavigationManager,
                root.EconomyManager,
                root.ExvoManager,
                root.FTUEUIManager,
                root.GuildsTrophyManager,
                root.RemoteStorageManager,
                root.DeepLinkManager,
                root.Find<PersonalGoalsInlineNotificationUIManager>
            ))
            .AddDailyPuzzle()
            .Add(static root => new GuildsInboxUIManager(
                root.GuildsManager,
                root.InboxManager,
                root.InboxScreenUIManager,
                root.UserManager,
                root.ConfigManager
            ))
            .Add(static root => new GuildsManager(
                root.RemoteStorageManager,
                root.UserManager,
                root.ConversationManager,
                root.EconomyManager,
                root.ConfigManager,
                root.GamesManager,
                root.NavigationManager,
                root.FeatureProgressionManager,
                new GuildsService(root.Get<Outbox>(), root.Plenk.Get<AppInfo>().MasterAppId),
                root.Plenk.Get<GuildsServiceBase>(),
                root.Plenk.Get<GuildsNotifierBase>(),
                root.RealtimeScheduler,
                root.Plenk.Get<PlayerPatience>(),
                root.IsOnline,
                root.Get<Outbox>()
            ));
    }
}
