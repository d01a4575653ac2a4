/*
 * Joins the pages to the rest of the game: their titles, short ways to the terms and the privacy
 * policy, and the making of the manager that answers questions. Both legal pages go through
 * `ShowSettingsWebviewScreen`, which decides by the address whether a dialog or the browser opens.
 */
using Brisko.Core.Platform;

namespace Lexaloo.People;

public static class PageManagers
{
    extension(LocMain)
    {
        public static LocKey SettingsHelpTitle => LocMain.Key("settings_help_title");
        public static LocKey ChatRules => LocMain.Key("chat_rules");
        public static LocKey SettingsTos => LocMain.Key("settings_tos");
        public static LocKey SettingsBlockListTitle => LocMain.Key("settings_block_list_title");
        public static LocKey SettingsPrivacyPolicy => LocMain.Key("settings_privacy_policy");
    }

    extension(DialogManager dialogs)
    {
        // The configured address decides the result: one with a colon opens in the browser and
        // gives null, one without gives the page's dialog, and an empty one the error dialog.
        public DialogController? ShowTermsOfService(ConfigManager config) =>
            dialogs.ShowSettingsWebviewScreen(
                LocMain.SettingsTos,
                config.GetLocalizedTermsAndConditionsUrl(),
                asPlayer: true
            );

        public DialogController? ShowPrivacyPolicy(ConfigManager config) =>
            dialogs.ShowSettingsWebviewScreen(
                LocMain.SettingsPrivacyPolicy,
                config.GetLocalizedPrivacyPolicyUrl(),
                asPlayer: true
            );
    }

    extension(ModelRoot root)
    {
        public DialogController? ShowTermsOfService() => root.DialogManager.ShowTermsOfService(root.ConfigManager);

        public DialogController? ShowPrivacyPolicy() => root.DialogManager.ShowPrivacyPolicy(root.ConfigManager);
    }

    /// <summary>
    /// The dialogs and the description are passed as functions and read only when needed, while the
    /// address for letters and the page of questions are fixed once the manager is made.
    /// </summary>
    public static ManagerTable AddPages(this ManagerTable table) =>
        table.Add(root => new HelpshiftManager(
            () => root.DialogManager,
            root.Plenk.Get<IProtoDatabase>().GetSetting("SupportEmail"),
            root.Plenk.Get<AppInfo>().ServerAddress == "",
            () =>
            {
                // Read anew for each letter, so it names whoever is logged in then. Without a
                // player his values stay empty, but the lines keep their order.
                var (device, player) = (root.Plenk.Get<DeviceInfoBase>(), root.Find<UserManager>()?.CurrentUser);
                return string.Join(
                    '\n',
                    $"{player?.BriskoAccountId} {player?.DisplayName}",
                    root.Plenk.Get<AppInfo>().BuildVersion,
                    $"{device.DeviceModel}, {device.OperatingSystem}",
                    $"{player?.Locale.Value}"
                );
            },
            root.ConfigManager.CurrentConfiguration.CustomerSupportUrl ?? "help"
        ));
}
