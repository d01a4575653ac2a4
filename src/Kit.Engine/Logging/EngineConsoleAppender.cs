using System.Globalization;
using Lightbox;

namespace Brisko.Core.QLogger;

/// <summary>
/// Writes the kit's messages to the engine's log, which takes them from any thread. No entry is longer than 900
/// characters: a long message is written line by line, and a long line in pieces.
/// </summary>
public sealed class EngineConsoleAppender : AppenderBase
{
    private const int LongestEntry = 900;

    public override void WriteMessage(
        LogLevel level,
        string name,
        string message,
        Exception? e,
        string? stackTrace,
        DateTime timeOccurred
    )
    {
        var kind = level switch
        {
            LogLevel.Error => LogKind.Error,
            LogLevel.Warn => LogKind.Warning,
            _ => LogKind.Log,
        };
        var prefix = string.Create(
            CultureInfo.InvariantCulture,
            $"{timeOccurred.ToLocalTime():yyyy-MM-dd HH:mm:ss.fffffffzzz} [{name}] {level.Indicator()}: "
        );
        var suffix = e == null ? string.Empty : $" - with exception {e.GetType()}:";

        if (prefix.Length + message.Length + suffix.Length < LongestEntry)
            WriteEntry(kind, prefix + message + suffix);
        else
            foreach (var piece in Split(prefix, message, suffix))
                WriteEntry(kind, piece);
        // Only what the engine itself has caught is an entry with an error.
        if (e != null)
            HostLog.Write(
                LogKind.Exception,
                $"{e.GetType().Name}: {e.Message}",
                stackTrace: $"{nameof(EngineConsoleAppender)}\n{e}"
            );
    }

    // To find out the stack of each message would take longer than all the rest.
    private static void WriteEntry(LogKind kind, string text) =>
        HostLog.Write(kind, text, stackTrace: nameof(EngineConsoleAppender));

    private static IEnumerable<string> Split(string prefix, string message, string suffix) =>
        from line in (message + suffix).ReplaceLineEndings("\n").Split('\n')
        from piece in (prefix + line).Chunk(LongestEntry)
        select new string(piece);
}
