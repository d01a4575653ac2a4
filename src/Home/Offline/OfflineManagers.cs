/*
 * Adds a factory for the offline mode manager to the table, with its parts taken from the root.
 */
using Brisko.Core.Net;

namespace Lexaloo.Home;

public static class OfflineManagers
{
    public static ManagerTable AddOfflineMode(this ManagerTable table) =>
        table.Add(static root => new OfflineModeManager(
            root.IsOnline,
            root.DialogManager,
            root.NavigationManager,
            root.Plenk.Get<NetStatusBase>()
        ));
}
