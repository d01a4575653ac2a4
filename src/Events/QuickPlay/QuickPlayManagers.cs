using Brisko.Plenk.Services.LeaderboardV2;
using Lexaloo.People;

namespace Lexaloo.Events;

public static class QuickPlayManagers
{
    extension(ModelRoot root)
    {
        public QuickPlayEventsManager QuickPlayEventsManager => root.Get<QuickPlayEventsManager>();
        public QuickPlayLeaderboardManager QuickPlayLeaderboardManager => root.Get<QuickPlayLeaderboardManager>();
        public QuickPlayLeaderboardUIManager QuickPlayLeaderboardUIManager => root.Get<QuickPlayLeaderboardUIManager>();
        public QuickPlayEventsUIManager QuickPlayEventsUIManager => root.Get<QuickPlayEventsUIManager>();
    }

    public static ManagerTable AddQuickPlay(this ManagerTable table) =>
        table
            .Add(static root => new QuickPlayEventsManager(
                root.UserManager,
                root.ChallengesManager,
                root.LocalNotificationManager,
                root.ExvoManager,
                root.EnergyManager
            ))
            .Add(static root => new QuickPlayLeaderboardManager(
                root.UserManager,
                root.LocalNotificationManager,
                root.QuickPlayEventsManager,
                root.LeaderboardsManager,
                root.Plenk.Get<LeaderboardServiceBase>(),
                root.RealtimeScheduler,
                root.IsOnline
            ))
            .Add(static root => new QuickPlayLeaderboardUIManager(root.QuickPlayLeaderboardManager, root.DialogManager))
            .Add(static root => new QuickPlayEventsUIManager(
                root.QuickPlayEventsManager,
                root.QuickPlayLeaderboardUIManager,
                root.NavigationManager,
                root.FTUEUIManager,
                root.DeepLinkManager
            ));
}
