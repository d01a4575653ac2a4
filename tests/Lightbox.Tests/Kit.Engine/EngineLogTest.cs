/*
 * Checks both directions between the kit's log and the engine's HostLog. Write sends a message
 * through EngineConsoleAppender, and Keep collects the entries that HostLog.Written raises for it.
 * The last test adds LogCallbackForwarder, which carries engine entries back to the kit.
 * HostLog.Written is shared by the whole process, so the handlers have to be removed again.
 */
using Brisko.Core.EngineUtil;
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Tests.Kit;

public sealed class EngineLogTest : IDisposable
{
    private static readonly DateTime Noon = new(2026, 1, 2, 12, 0, 0, DateTimeKind.Utc);

    private readonly List<LogEntry> _entries = [];
    private int _thread;

    public EngineLogTest() => HostLog.Written += Keep;

    public void Dispose() => HostLog.Written -= Keep;

    private void Write(LogLevel level, string message, Exception? e = null)
    {
        // Set before the message is written, because Keep compares it while the entry is being
        // raised on this same thread.
        _thread = Environment.CurrentManagedThreadId;
        new EngineConsoleAppender().WriteMessage(level, "A.B", message, e, null, Noon);
    }

    /// <summary>Other tests write at the same time.</summary>
    private void Keep(LogEntry entry)
    {
        if (Environment.CurrentManagedThreadId == _thread)
            _entries.Add(entry);
    }

    [Fact]
    public void A_message_of_the_kit_shows_in_the_engines_log()
    {
        Write(LogLevel.Warn, "low on tiles");
        Write(LogLevel.Error, "lost", new IOException("disk"));

        // An error with an exception makes two entries: the message, which ends with the
        // exception's type, and then one of kind Exception.
        Assert.Equal([LogKind.Warning, LogKind.Error, LogKind.Exception], _entries.Select(entry => entry.Kind));
        Assert.EndsWith(" [A.B] WARN: low on tiles", _entries[0].Text);
        Assert.EndsWith(" [A.B] ERROR: lost - with exception System.IO.IOException:", _entries[1].Text);
        // It would be reported as a crash.
        Assert.All(_entries, static entry => Assert.Null(entry.Error));
    }

    [Fact]
    public void A_long_message_is_written_whole_in_short_entries()
    {
        Write(LogLevel.Info, $"{new string('x', 2000)}\r\nshort\n\nlast");

        // The first line with its prefix is longer than two entries of 900, so it takes three.
        // Entry 3 is "short", entry 4 the empty line and entry 5 "last"; \r\n counts as one break,
        // or these places would shift.
        Assert.Equal(900, _entries[0].Text.Length);
        Assert.Equal(900, _entries[1].Text.Length);
        Assert.Equal(2000, _entries.Take(3).Sum(entry => entry.Text.Count(letter => letter == 'x')));
        Assert.EndsWith("INFO: short", _entries[3].Text);
        Assert.EndsWith("INFO: last", _entries[5].Text);
    }

    [Fact]
    public void What_the_engine_reports_reaches_the_kits_log_once()
    {
        using var kit = new RecordedLog();
        using var forwarder = new LogCallbackForwarder();
        HostLog.Written += forwarder.Handler;

        HostLog.Warning("slow frame");
        Write(LogLevel.Info, "from the kit");
        Write(LogLevel.Warn, "from the kit", new IOException("disk"));

        HostLog.Written -= forwarder.Handler;
        // Only the engine's own warning arrives. The two messages from the kit also pass through
        // HostLog, and sending them back would log them twice.
        var message = Assert.Single(kit.Messages);
        Assert.Equal((LogLevel.Warn, "Brisko.Core.EngineUtil.LogCallbackForwarder"), (message.Level, message.Name));
        Assert.StartsWith("slow frame\n", message.Message);
    }
}
