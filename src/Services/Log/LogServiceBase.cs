namespace Brisko.Plenk.Services.Log;

/// <summary>Tells the log back end what went wrong in the app, and how well it runs. Nobody has to wait for it.</summary>
public abstract class LogServiceBase
{
    public abstract void Log(LogEntry entry);

    public abstract void LogPerformance(PerformanceMetric metric);
}
