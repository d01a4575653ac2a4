/*
 * Registers the SharingManager and makes it readable as a property of ModelRoot. The factory draws
 * the other managers from the root, so they must be obtainable when it runs.
 */
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Ui;

public static class SharingManagers
{
    extension(ModelRoot root)
    {
        public SharingManager SharingManager => root.Get<SharingManager>();
    }

    public static ManagerTable AddSharing(this ManagerTable table) =>
        table.Add(static root => new SharingManager(
            new DesktopSharingWrapper(root.DialogManager),
            root.DynamicLinkManager,
            root.UserManager,
            root.ConfigManager,
            root.DialogManager,
            root.Plenk.Get<AppInfo>().Platform.ToString().ToLowerInvariant()
        ));
}
