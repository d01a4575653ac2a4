/*
 * Turns crashes and handled errors into text files in one folder, each with the metadata and the
 * latest breadcrumbs. Begin makes the reporter and puts it into CrashReporter.Instance; the
 * constructor hooks the process-wide events, and Dispose unhooks them. Crashes and handled errors
 * both end in Write, which keeps a crash a second time under a fixed name, until TakeLastCrash
 * fetches it at a later start. Metadata and breadcrumbs lie in concurrent collections, as errors
 * and notes may come from different threads.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Net.Sockets;
using System.Text;
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.CrashReports;

namespace Lexaloo.Client;

/// <summary>Writes what made the game crash into a folder of the player's own, and keeps the last crash for the next start.</summary>
internal sealed class CrashReportFolder : ICrashReporter, IDisposable
{
    private const int MaxBreadcrumbs = 10;
    private const int MaxReports = 10;

    private readonly ConcurrentDictionary<string, string> _metadata = [];
    private readonly ConcurrentQueue<(DateTimeOffset Time, string Text)> _breadcrumbs = [];
    private readonly string _folder;
    /// <summary>
    /// Without ".txt" in its name, so the clearing of old reports in Write passes it by.
    /// </summary>
    private readonly string _lastCrash;
    private readonly AppInfo _app;
    private readonly TimeProvider _clock;

    public CrashReportFolder(string folder, AppInfo app, TimeProvider clock)
    {
        (_folder, _app, _clock) = (folder, app, clock);
        _lastCrash = Path.Combine(folder, "last crash");
        AppDomain.CurrentDomain.UnhandledException += ReportCrash;
        TaskScheduler.UnobservedTaskException += LogFailure;
    }

    /// <summary>Reports what happens from now on.</summary>
    public static CrashReportFolder Begin(ProfileFolder profile, AppInfo app)
    {
        var reports = new CrashReportFolder(Path.Combine(profile.Path, "crashes"), app, TimeProvider.System);
        reports.AddMetadata("back end", app.ServerAddress.Length > 0 ? app.ServerAddress : "on this machine");
        CrashReporter.Instance = reports;
        return reports;
    }

    /// <summary>
    /// Details follow the title as "[key=value]", two spaces between them. The oldest entries go
    /// once there are more than ten.
    /// </summary>
    public void LeaveBreadcrumb(string title, IReadOnlyDictionary<string, object?>? details)
    {
        var text = string.Join(
            "  ",
            (details ?? new Dictionary<string, object?>()).Select(one => $"[{one.Key}={one.Value}]")
        );
        _breadcrumbs.Enqueue((_clock.GetUtcNow(), $"{title} {text}"));
        while (_breadcrumbs.Count > MaxBreadcrumbs)
            _breadcrumbs.TryDequeue(out _);
    }

    /// <summary>
    /// Newest first, with ages counted from one reading of the clock: what was left two and a half
    /// seconds ago starts with "2.5s ago: ".
    /// </summary>
    public IReadOnlyList<string> GetBreadcrumbs(int maxCount)
    {
        var now = _clock.GetUtcNow();
        return
        [
            .. _breadcrumbs
                .Reverse()
                .Take(maxCount)
                .Select(one =>
                    string.Create(CultureInfo.InvariantCulture, $"{(now - one.Time).TotalSeconds:0.0}s ago: {one.Text}")
                ),
        ];
    }

    /// <summary>
    /// A name that is set again keeps only its last value.
    /// </summary>
    public void AddMetadata(string name, string value) => _metadata[name] = value;

    public void LogHandledException(Exception e) => Write(isCrash: false, e.ToString());

    /// <summary>
    /// Hands a crash out once, since the file is deleted after reading. A missing file throws an
    /// IOException too, so null is also the usual answer after a run without a crash.
    /// </summary>
    public string? TakeLastCrash()
    {
        try
        {
            var report = File.ReadAllText(_lastCrash);
            File.Delete(_lastCrash);
            return report;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    public void Dispose()
    {
        // The events are static and would otherwise keep this object alive and called.
        AppDomain.CurrentDomain.UnhandledException -= ReportCrash;
        TaskScheduler.UnobservedTaskException -= LogFailure;
    }

    /// <summary>Nobody waited for the task any more. That the network fails is no news.</summary>
    private static void LogFailure(object? sender, UnobservedTaskExceptionEventArgs e)
    {
        // The event brings an AggregateException; the first error inside says more.
        var error = e.Exception.InnerException ?? e.Exception;
        if (error is not (HttpRequestException or SocketException))
            Log<CrashReportFolder>.Error(error, "A task failed that nobody waited for");
        e.SetObserved();
    }

    private void ReportCrash(object sender, UnhandledExceptionEventArgs e) =>
        Write(isCrash: true, e.ExceptionObject.ToString()!);

    /// <summary>
    /// Runs while the process may be going down, so the report is built in memory first, and a disk
    /// that refuses it raises no second error.
    /// </summary>
    private void Write(bool isCrash, string error)
    {
        var now = _clock.GetUtcNow();
        var report = new StringBuilder();
        report.AppendLine(
            CultureInfo.InvariantCulture,
            $"{(isCrash ? "Crash" : "Handled")} of {_app.BuildFullVersion} ({_app.CommitHash}) at {now:u} in the run {CrashReporter.Session}"
        );
        report.AppendLine(error).AppendLine();
        // Sorted, as the dictionary has no order of its own and reports are easier to compare this
        // way.
        foreach (var (name, value) in _metadata.OrderBy(static one => one.Key, StringComparer.Ordinal))
            report.AppendLine(CultureInfo.InvariantCulture, $"{name}: {value}");
        report.AppendLine();
        foreach (var breadcrumb in GetBreadcrumbs(MaxBreadcrumbs))
            report.AppendLine(breadcrumb);
        try
        {
            Directory.CreateDirectory(_folder);
            // Sorts by time as plain text, which the clearing below relies on. The fractions of a
            // second keep reports of the same second apart.
            var name = now.ToString("yyyy-MM-dd HH-mm-ss-fffffff", CultureInfo.InvariantCulture);
            File.WriteAllText(Path.Combine(_folder, $"{name}.txt"), report.ToString());
            if (isCrash)
                File.WriteAllText(_lastCrash, report.ToString());
            // Handled errors count towards the ten as well: an eleventh report of either kind
            // pushes out the oldest.
            foreach (var old in Directory.GetFiles(_folder, "*.txt").OrderDescending().Skip(MaxReports))
                File.Delete(old);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The error itself has been printed.
        }
    }
}
