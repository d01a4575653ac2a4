using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.People;

public static class EditionManagers
{
    public static ManagerTable AddEditions(this ManagerTable table) =>
        table
            .Add(static root => new SkuMigrationManager(root.RemoteStorageManager))
            .Add(static root => new SkuMigrationUIManager(
                root.ExvoManager,
                root.ConfigManager,
                root.DialogManager,
                root.UserManager,
                root.EconomyManager,
                root.DeepLinkManager,
                root.Get<SkuMigrationManager>(),
                root.Plenk.Get<AppInfo>(),
                root.Plenk.Get<IProtoDatabase>()
            ));
}
