/*
 * Turns lines of the log into entries for the log service. WriteMessage drops lines about sending
 * itself, then builds an entry for each exception on the calling thread and passes it to the main
 * thread. There SendIfSampled asks the sampler, may add the sample rate, and calls the service.
 * The describe callback therefore runs before sampling, even for entries that are dropped
 * afterwards.
 */
using System.Globalization;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Log;

/// <summary>Makes an entry of each line of the log that comes here.</summary>
/// <param name="sampler">Asked on the main thread.</param>
/// <param name="describe">Adds what the app knows of itself.</param>
public sealed class LogServiceAppender(
    LogServiceBase logService,
    ThreadDispatcherBase mainThread,
    ILogSampler sampler,
    Action<Dictionary<string, object?>> describe
) : AppenderBase
{
    /// <summary>
    /// Counted in characters. Cut keeps the beginning, where the innermost frames stand.
    /// </summary>
    private const int LongestStackTrace = 5000;

    public override bool UsesStackTrace => true;

    public override bool UsesStackTraceForLevel(LogLevel logLevel) => logLevel == LogLevel.Error;

    public override void WriteMessage(
        LogLevel level,
        string name,
        string message,
        Exception? e,
        string? stackTrace,
        DateTime timeOccurred
    )
    {
        // Sending would never end if trouble with sending the log were sent.
        if (
            message.Contains("log/v1")
            || name.Contains(typeof(LogServiceAppender).Namespace!)
            || name == typeof(FileJobStorageLog).FullName
        )
            return;
        // An AggregateException with three inner exceptions, nested or not, gives three entries
        // with the same message. Without an exception the array holds a single null, so the loop
        // still runs once and the line is sent.
        var all = e is AggregateException several ? [.. several.Flatten().InnerExceptions] : new[] { e };
        foreach (var one in all)
        {
            var entry = Describe(level, name, message, one, stackTrace, timeOccurred);
            mainThread.Invoke(() => SendIfSampled(entry, level, name, message, one));
        }
    }

    /// <summary>Adds what is known of an exception to an entry.</summary>
    internal static void Describe(Dictionary<string, object?> entry, Exception e, int longestStackTrace)
    {
        var chain = new List<Exception>();
        for (var inner = e; inner != null; inner = inner.InnerException)
            chain.Add(inner);
        // An IOException around a SocketException gives "IOException-SocketException", outermost
        // first. Message and stack trace come from the last in the chain, the root cause.
        entry["exceptionType"] = string.Join('-', chain.Select(static one => one.GetType().Name));
        entry["exceptionMessage"] = chain[^1].Message;
        // An exception that was never thrown has no stack trace and gets the text "null".
        entry["stackTrace"] = Cut(chain[^1].StackTrace ?? "null", longestStackTrace);
    }

    private void SendIfSampled(LogEntry entry, LogLevel level, string name, string message, Exception? e)
    {
        if (!sampler.IsSampled(level, name, message, e, Config.PlayerId))
            return;
        // Added only after the entry was chosen, with the same arguments that the choice was made
        // on.
        if (sampler.ShouldLogSampleRateField())
            entry.Entry["sampleRate"] = sampler.GetSampleRate(level, name, message, e, Config.PlayerId);
        logService.Log(entry);
    }

    private LogEntry Describe(
        LogLevel level,
        string name,
        string message,
        Exception? e,
        string? stackTrace,
        DateTime timeOccurred
    )
    {
        var levelName = level.ToString().ToLowerInvariant();
        var entry = new Dictionary<string, object?>
        {
            ["logName"] = name,
            ["logLevel"] = levelName,
            ["message"] = message,
            ["occurredAtTime"] = timeOccurred.ToString("yyyy-MM-dd HH:mm:sszzz", CultureInfo.InvariantCulture),
        };
        // The exception's own trace wins. The one that the logger took is used only without an
        // exception.
        if (e != null)
        {
            Describe(entry, e, LongestStackTrace);
        }
        else if (stackTrace != null)
        {
            entry["stackTrace"] = Cut(stackTrace, LongestStackTrace);
        }
        // Runs last, so it sees the fields above and can replace them.
        describe(entry);
        return new LogEntry(levelName, entry);
    }

    private static string Cut(string text, int longest) => text.Length > longest ? text[..longest] : text;
}
