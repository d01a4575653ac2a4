using Lexaloo.App;

namespace Lexaloo.Ui;

public static class PerformanceManagers
{
    public static ManagerTable AddPerformance(this ManagerTable table) => table.Add(_ => new PerformanceManager());
}
