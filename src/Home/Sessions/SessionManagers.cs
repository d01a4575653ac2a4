/*
 * Adds the session tracking manager to the table; the friends manager is passed as a function, so
 * that it is fetched only when called.
 */
using Brisko.Metrics.Analytics;
using Lexaloo.People;

namespace Lexaloo.Home;

public static class SessionManagers
{
    public static ManagerTable AddSessions(this ManagerTable table) =>
        table.Add(static root => new SessionTrackingManager(
            root.GamesListManager,
            () => root.FriendsScreenManager,
            root.CustomTilesManager,
            root.MOTDManager,
            root.Plenk.Get<AnalyticsService>()
        ));
}
