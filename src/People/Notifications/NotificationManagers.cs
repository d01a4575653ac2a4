using Lexaloo.Board;

namespace Lexaloo.People;

public static class NotificationManagers
{
    extension(ModelRoot root)
    {
        public InlineNotificationUIManager InlineNotificationUIManager => root.Get<InlineNotificationUIManager>();
    }

    public static ManagerTable AddNotifications(this ManagerTable table) =>
        table
            .Add(static root => new IncentivizedNotificationUIManager(
                root.BriskoPushNotification,
                root.RemoteStorageManager,
                root.DialogManager,
                root.PopupManager,
                root.EconomyManager,
                root.ExvoManager,
                root.GamesManager,
                root.SettingsManager,
                root.UserManager,
                root.LocalNotificationManager,
                root.NavigationManager,
                root.Find<ISoundSystem>
            ))
            .Add(static root => new InlineNotificationUIManager(
                root.GamesManager,
                root.GameUIManager,
                root.GameboardManager,
                root.DialogManager,
                root.NavigationManager,
                root.SettingsManager,
                root.PlayerSafetyManager,
                root.UserManager,
                root.FeatureProgressionManager,
                root.ConversationManager,
                root.BriskoPushNotification
            ));
}
