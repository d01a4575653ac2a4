using Lexaloo.App;

namespace Lexaloo.Ui;

public static class DownloadManagers
{
    extension(ModelRoot root)
    {
        public ThemedAssetService ThemedAssetService => root.Get<ThemedAssetService>();

        /// <summary>For a feature whose look comes with its season, league or event, where it adds the system.</summary>
        public T RegisterThemedSystem<T>(T system)
            where T : EventDLCSystemBase
        {
            root.ThemedAssetService.RegisterFeatureKeyTransformer(system);
            root.Find<DLCSystemCoordinator>()?.RegisterDLCSystem(system);
            return system;
        }
    }

    public static ManagerTable AddThemes(this ManagerTable table) =>
        table
            .Add(_ => new ThemedAssetService())
            .Add(root =>
                root.RegisterThemedSystem(new SkuThemeDLCSystem(root.ThemedAssetService, root.Plenk.Get<AppInfo>()))
            );

    /// <param name="downloads">Stands before all managers, since they need what it brings.</param>
    public static ManagerTable AddDownloads(this ManagerTable table, DLCSystemCoordinator downloads) =>
        table
            .Add(_ => downloads)
            .Add(root => new DLCUICoordinator(downloads, root.DialogManager, root.InputDisablerSystem));
}
