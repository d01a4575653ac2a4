using Brisko.Plenk.Services.Compliance;

namespace Lexaloo.People;

public static class PrivacyManagers
{
    extension(LocMain)
    {
        public static LocKey SettingsCompliancePortal => LocMain.Key("settings_compliance_portal_web_title");
        public static LocKey SettingsDeleteAccount => LocMain.Key("settings_delete_my_account");
    }

    extension(ModelRoot root)
    {
        public ComplianceManager ComplianceManager => root.Get<ComplianceManager>();
    }

    public static ManagerTable AddPrivacy(this ManagerTable table) =>
        table
            .Add(root => new ComplianceManager(
                root.Plenk.Get<AppInfo>(),
                root.Plenk.Get<CompliancePinCacheBase>(),
                root.ConfigManager,
                root.UserManager,
                root.ExvoManager,
                root.DialogManager
            ))
            .Add(root => new AppTrackingConsentUIManager(null, root.DialogManager, root.ExvoManager));
}
