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

    /// <summary>Names this run of the program in all that is told of it.</summary>
    public static string Session { get; } = Guid.NewGuid().ToString();

    /// <summary>The back end can do without them.</summary>
    public static bool LeavesBreadcrumbs { get; set; } = true;

    public static void LeaveBreadcrumb(string title, string details) =>
        LeaveBreadcrumb(title, new Dictionary<string, object?> { ["details"] = details });

    public static void LeaveBreadcrumb(string title, IReadOnlyDictionary<string, object?>? details = null)
    {
        if (LeavesBreadcrumbs)
            Instance?.LeaveBreadcrumb(title, details);
    }

    /// <inheritdoc cref="ICrashReporter.GetBreadcrumbs"/>
    public static IReadOnlyList<string> GetBreadcrumbs(int maxCount) => Instance?.GetBreadcrumbs(maxCount) ?? [];

    /// <inheritdoc cref="ICrashReporter.AddMetadata"/>
    public static void AddMetadata(string name, string value) => Instance?.AddMetadata(name, value);

    /// <inheritdoc cref="ICrashReporter.TakeLastCrash"/>
    public static string? TakeLastCrash() => Instance?.TakeLastCrash();

    public static void LogHandledException(Exception e) => Instance?.LogHandledException(e);
}
