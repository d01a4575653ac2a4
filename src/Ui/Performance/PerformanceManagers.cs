/*
 * Adds a factory for PerformanceManager to the manager table, which takes its arguments from the
 * root's Plenk and ExvoManager, and gives ModelRoot a property that fetches the manager.
 */
using Brisko.Metrics.Analytics;
using Brisko.Plenk.Services.Log;
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Ui;

public static class PerformanceManagers
{
    extension(ModelRoot root)
    {
        public PerformanceManager PerformanceManager => root.Get<PerformanceManager>();
    }

    public static ManagerTable AddPerformance(this ManagerTable table) =>
        table.Add(static root => new PerformanceManager(
            root.Plenk.Get<AnalyticsService>(),
            root.Plenk.Get<SharedState>(),
            root.Plenk.Get<TelemetryHandleFactory>(),
            root.Plenk.Get<LogServiceBase>(),
            root.ExvoManager,
            root.Plenk.Get<AppInfo>()
        ));
}
