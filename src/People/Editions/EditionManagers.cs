/*
 * Registers the two managers for SKU migration and makes them readable as properties of ModelRoot.
 * The UI manager receives the other one through that same property, so both registrations belong
 * together.
 */
namespace Lexaloo.People;

public static class EditionManagers
{
    extension(ModelRoot root)
    {
        public SkuMigrationManager SkuMigrationManager => root.Get<SkuMigrationManager>();
        public SkuMigrationUIManager SkuMigrationUIManager => root.Get<SkuMigrationUIManager>();
    }

    /// <summary>
    /// Gives the table back, so that further registrations can be chained.
    /// </summary>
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
                root.SkuMigrationManager,
                root.Plenk.Get<AppInfo>(),
                root.Plenk.Get<IProtoDatabase>()
            ));
}
