/*
 * Puts the manager of tile styles into the table of managers, with all it needs taken from the
 * root, and lets the root hand it out as a property.
 */
using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class TileStyleManagers
{
    extension(ModelRoot root)
    {
        public CustomTilesManager CustomTilesManager => root.Get<CustomTilesManager>();
    }

    /// <summary>
    /// The last two arguments are methods, not results: the manager looks them up when it needs
    /// them, and may find none.
    /// </summary>
    public static ManagerTable AddTileStyles(this ManagerTable table) =>
        table.Add(static root => new CustomTilesManager(
            new CustomTilesService(root.Get<Outbox>()),
            root.ConfigManager,
            root.LoginManager,
            root.GamesManager,
            root.Plenk.Get<IProtoDatabase>(),
            root.ExvoManager,
            root.UserManager,
            root.SettingsManager,
            root.Plenk.Get<AppInfo>(),
            root.IsOnline,
            root.Get<Outbox>(),
            root.Find<IFeatureProgressionManager>,
            root.Find<ISeasonTiles>
        ));
}
