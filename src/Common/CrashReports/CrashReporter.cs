using Brisko.Singleton;

namespace Lexaloo.Common.CrashReports;

/// <summary>The process's crash reporter. Where there is none, as on a server, breadcrumbs lead nowhere.</summary>
public static class CrashReporter
{
    private static readonly ProcessWide<ICrashReporter?> OfProcess = new(() => null);

    public static ICrashReporter? Instance
    {
        get => OfProcess.Value;
        set => OfProcess.Value = value;
    }

    public static void LeaveBreadcrumb(string title, string details) =>
        LeaveBreadcrumb(title, new Dictionary<string, object?> { ["details"] = details });

    public static void LeaveBreadcrumb(string title, IReadOnlyDictionary<string, object?>? details = null) =>
        Instance?.LeaveBreadcrumb(title, details);

    public static void LogHandledException(Exception e) => Instance?.LogHandledException(e);
}
