/*
 * Registers the settings UI manager and the enabled languages manager, after whatever AddPrivacy
 * adds, and gives ModelRoot a property for each. Managers that may be absent are passed as Find
 * lookups, which run when they are called and not while the settings manager is built.
 * PlayerSafetyUIManager is wrapped in a lambda to the same effect: it is fetched from the root
 * only on use.
 */
using Lexaloo.Store;

namespace Lexaloo.People;

public static class SettingsScreens
{
    extension(ModelRoot root)
    {
        public SettingsUIManager SettingsUIManager => root.Get<SettingsUIManager>();
        public EnabledLanguageScreenManager EnabledLanguageScreenManager => root.Get<EnabledLanguageScreenManager>();
    }

    public static ManagerTable AddSettingsScreens(this ManagerTable table) =>
        table
            .AddPrivacy()
            .Add(root => new SettingsUIManager(
                root.Plenk.Get<IProtoDatabase>(),
                root.LoginManager,
                root.NavigationManager,
                root.DialogManager,
                root.ComplianceManager,
                () => root.PlayerSafetyUIManager,
                root.ConfigManager,
                root.Find<ICustomerSupport>,
                root.Find<BriskoPushNotification>,
                root.CustomTilesManager,
                root.Find<SubscriptionsManager>,
                root.Find<AdsManager>,
                root.PlayerSafetyManager,
                root.Find<TapjoyOfferwallManager>
            ))
            .Add(root => new EnabledLanguageScreenManager(
                root.ConfigManager,
                root.UserManager,
                root.LoginManager,
                root.SettingsManager,
                root.DialogManager,
                root.IsOnline
            ));
}
