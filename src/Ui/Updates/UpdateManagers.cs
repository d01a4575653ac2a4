using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Ui;

public static class UpdateManagers
{
    extension(ModelRoot root)
    {
        public ForceUpdateManager ForceUpdateManager => root.Get<ForceUpdateManager>();
    }

    public static ManagerTable AddUpdates(this ManagerTable table) =>
        table.Add(static root => new ForceUpdateManager(
            root.ExvoManager,
            root.DialogManager,
            root.ConfigManager,
            root.DeepLinkManager,
            root.Plenk.Get<IProtoDatabase>(),
            root.Plenk.Get<AppInfo>()
        ));
}
