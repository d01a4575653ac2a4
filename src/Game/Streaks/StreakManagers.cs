/*
 * Registers the streaks manager in the table of managers, with a factory that takes its services
 * from the root, and makes it readable as a property of ModelRoot.
 */
using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class StreakManagers
{
    extension(ModelRoot root)
    {
        public StreaksUIManager StreaksUIManager => root.Get<StreaksUIManager>();
    }

    public static ManagerTable AddStreaks(this ManagerTable table) =>
        table.Add(static root => new StreaksUIManager(
            root.Plenk.Get<IProtoDatabase>(),
            root.ExvoManager,
            root.UserManager,
            root.PlayerStatsManager,
            root.GamesManager,
            root.IsOnline
        ));
}
