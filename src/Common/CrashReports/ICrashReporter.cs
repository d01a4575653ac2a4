namespace Lexaloo.Common.CrashReports;

/// <summary>Collects what may explain a crash. Called from any thread.</summary>
public interface ICrashReporter
{
    void LeaveBreadcrumb(string title, IReadOnlyDictionary<string, object?>? details);

    /// <returns>What happened last, the newest first.</returns>
    IReadOnlyList<string> GetBreadcrumbs(int maxCount) => [];

    /// <summary>Says in all later reports where the game runs, and with what.</summary>
    void AddMetadata(string name, string value) { }

    /// <returns>What ended an earlier run, if nobody has asked yet.</returns>
    string? TakeLastCrash() => null;

    /// <summary>Reports an error that ended nothing.</summary>
    void LogHandledException(Exception e);
}
