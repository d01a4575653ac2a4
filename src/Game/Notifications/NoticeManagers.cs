using Brisko.Core.Platform;
using Brisko.Core.Util;
using Lexaloo.App;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Game;

public static class NoticeManagers
{
    extension(ModelRoot root)
    {
        public BriskoPushNotification BriskoPushNotification => root.Get<BriskoPushNotification>();
        public LocalNotificationManager LocalNotificationManager => root.Get<LocalNotificationManager>();
    }

    public static ManagerTable AddNotices(this ManagerTable table, INotificationPlatform platform)
    {
        HubletTopics.Add("hqx|push", (JObject push) => new PushReceivedHubletEvent(push));
        return table
            .Add(root => new BriskoPushNotification(platform, root.Plenk.Get<PreferencesBase>()))
            .Add(root => new PushNotificationManager(root.Plenk.Get<QSRService>(), root.Plenk.Get<DeviceInfoBase>()))
            .Add(root => new LocalNotificationManager(
                platform,
                root.BriskoPushNotification,
                root.Find<UserManager>,
                root.AllManagersInitialized,
                root.NewChance()
            ))
            .Add(root => new BriskoEngineCallbacks(
                platform,
                root.BriskoPushNotification,
                root.DeepLinkManager,
                root.GamesManager
            ));
    }
}
