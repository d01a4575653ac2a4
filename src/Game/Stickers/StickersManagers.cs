/*
 * Registers the stickers manager in the table of managers, with a factory that takes its six
 * dependencies from the root, and makes it readable as a property of ModelRoot.
 */
using Lexaloo.App;

namespace Lexaloo.Game;

public static class StickersManagers
{
    extension(ModelRoot root)
    {
        public StickersManager StickersManager => root.Get<StickersManager>();
    }

    public static ManagerTable AddStickers(this ManagerTable table) =>
        table.Add(static root => new StickersManager(
            root.RemoteStorageManager,
            root.EconomyManager,
            root.GameboardManager,
            root.ExvoManager,
            root.PlayerStatsManager,
            root.MovesManager
        ));
}
