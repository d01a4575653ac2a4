using Brisko.Plenk.Services.Guilds;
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
        HubletTopics.Add("hqx|guilds|updateGuildsMeta", static (GuildMetaData meta) =>
            new GuildsHqxMetaDataUpdatedHubletEvent(meta)
        );
        table.Add(static root => new GuildsUIManager(
            root.GuildsManager,
            root.DialogManager,
            root.NavigationManager,
            root.EconomyManager,
            root.ExvoManager,
            root.RemoteStorageManager,
            root.DeepLinkManager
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
            root.IsOnline
        ));
    }
}
