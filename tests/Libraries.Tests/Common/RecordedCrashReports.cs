using Lexaloo.Common.CrashReports;

namespace Lexaloo.Tests;

/// <summary>Is the running test's crash reporter until it is disposed.</summary>
public sealed class RecordedCrashReports : ICrashReporter, IDisposable
{
    private readonly ICrashReporter? _previous = CrashReporter.Instance;

    public RecordedCrashReports() => CrashReporter.Instance = this;

    /// <summary>Each breadcrumb as its title and its details.</summary>
    public List<string> Breadcrumbs { get; } = [];

    public List<Exception> HandledExceptions { get; } = [];

    public void LeaveBreadcrumb(string title, IReadOnlyDictionary<string, object?>? details) =>
        Breadcrumbs.Add(string.Join("; ", [title, .. details?.Select(detail => $"{detail.Key}={detail.Value}") ?? []]));

    public void LogHandledException(Exception e) => HandledExceptions.Add(e);

    public void Dispose() => CrashReporter.Instance = _previous;
}
