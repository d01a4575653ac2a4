using Lexaloo.Common.CrashReports;

namespace Lexaloo.Tests;

/// <summary>
/// Is the process's crash reporter until it is disposed. Tests that use it belong to <see cref="ProcessWideState"/>.
/// </summary>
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
