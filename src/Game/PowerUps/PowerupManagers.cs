/*
 * Puts PowerupManager among the managers of a ModelRoot: AddPowerups gives the table the factory
 * that takes its dependencies from the root, and the extension property reads the manager back
 * from there.
 */
using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class PowerupManagers
{
    extension(ModelRoot root)
    {
        public PowerupManager PowerupManager => root.Get<PowerupManager>();
    }

    public static ManagerTable AddPowerups(this ManagerTable table) =>
        table.Add(static root => new PowerupManager(
            root.EconomyManager,
            root.ExvoManager,
            root.GameboardManager,
            root.GamesManager,
            root.Plenk.Get<IProtoDatabase>(),
            root.ConfigManager,
            root.RealtimeScheduler,
            root.Plenk.Get<AppInfo>()
        ));
}
