/*
 * Keeps formatted log lines in memory for tests to search. The four methods of the logger differ
 * only in the level that they pass to Add.
 */
using System.Collections.Concurrent;
using System.Globalization;
using Brisko.DLC;

namespace Lexaloo.Tests.Services.Downloads;

internal sealed class RecordedDownloadLog : IFormatLogger
{
    /// <summary>
    /// Enumerating this queue shows a snapshot, so a test may read the lines while other threads go
    /// on logging.
    /// </summary>
    private readonly ConcurrentQueue<string> _lines = [];

    /// <summary>Called on the thread that logs, for a test to look at what it is doing.</summary>
    public Action? LineAdded { get; set; }

    public IEnumerable<string> Lines => _lines;

    public void TraceParams(string format, params object?[] args) => Add("trace", format, args);

    public void DebugParams(string format, params object?[] args) => Add("debug", format, args);

    public void WarningParams(string format, params object?[] args) => Add("warning", format, args);

    public void ErrorParams(string format, params object?[] args) => Add("error", format, args);

    private void Add(string level, string format, object?[] args)
    {
        // The line is stored before the callback runs, so the callback can already find it. The
        // invariant culture keeps numbers alike on all machines. A line reads like "error: Batch
        // FAILED: batch".
        _lines.Enqueue($"{level}: {string.Format(CultureInfo.InvariantCulture, format, args)}");
        LineAdded?.Invoke();
    }
}
