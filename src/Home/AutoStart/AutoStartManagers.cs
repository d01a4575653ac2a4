using Lexaloo.Board;

namespace Lexaloo.Home;

public static class AutoStartManagers
{
    extension(ModelRoot root)
    {
        public AutoStartFriendsManager AutoStartFriendsManager => root.Get<AutoStartFriendsManager>();
        public AutoStartReactUIManager AutoStartReactUIManager => root.Get<AutoStartReactUIManager>();
    }

    public static ManagerTable AddAutoStart(this ManagerTable table) =>
        table
            .Add(static root => new AutoStartFriendsManager(
                root.UserManager,
                root.GamesManager,
                () => root.GamesListManager,
                root.ExvoManager,
                root.SettingsManager,
                root.MOTDManager,
                root.RemoteStorageManager,
                root.RealtimeScheduler
            ))
            .Add(static root => new AutoStartReactUIManager(
                root.GamesManager,
                root.ExvoManager,
                root.LocalNotificationManager,
                root.UserManager,
                root.GameUIManager,
                root.RealtimeScheduler
            ));
}
