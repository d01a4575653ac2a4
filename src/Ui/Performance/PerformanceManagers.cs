using Brisko.Metrics.Analytics;
using Lexaloo.App;

namespace Lexaloo.Ui;

public static class PerformanceManagers
{
    public static ManagerTable AddPerformance(this ManagerTable table) =>
        table.Add(static root => new PerformanceManager(root.Plenk.Get<AnalyticsService>()));
}
