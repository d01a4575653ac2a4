/*
 * Registers AnalyticsManager and hands it a function for the Pid, so that a later login is seen.
 */
using Brisko.Plenk.Services.Track;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class AnalyticsManagers
{
    public static void AddAnalytics(this ManagerTable table) =>
        table.Add(static root => new AnalyticsManager(root.Plenk.Get<TrackServiceBase>(), root.ExvoManager, () =>
            root.LoginManager.Pid
        ));
}
