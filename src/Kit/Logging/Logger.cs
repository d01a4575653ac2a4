using System.Globalization;
using System.Text;
using Brisko.Core.Util;

namespace Brisko.Core.QLogger;

/// <summary>Hands messages to the appenders that the current configuration names for this logger.</summary>
public sealed class Logger : LoggerBase
{
    private const int LevelCount = (int)LogLevel.Error + 1;

    // Set while the thread writes a message: whatever an appender or a value logs meanwhile is dropped.
    [ThreadStatic]
    private static bool _reentrancyGuard;

    private readonly string _name;

    // For each level the appenders that get its messages, a bit for each index of the registry.
    private readonly uint[] _appenders = new uint[LevelCount];
    private readonly bool[] _useStackTrace = new bool[LevelCount];

    public Logger(string logName)
    {
        _name = logName;
        // First, so that no change falls in between.
        Config.OnConfigChanged += ConfigureAppenders;
        ConfigureAppenders();
    }

    public override bool IsEnabled(LogLevel logLevel)
    {
        var masks = _appenders;
        return (uint)logLevel < (uint)masks.Length && masks[(int)logLevel] != 0;
    }

    public override void Log(LogLevel level, Exception? e, string message, object?[] substitutions)
    {
        if (_reentrancyGuard || WritableAppenders(level) == 0 || string.IsNullOrEmpty(message))
            return;

        _reentrancyGuard = true;
        try
        {
            if (substitutions.Length > 0)
                message = Format(message, substitutions, ref e);
            var stackTrace = _useStackTrace[(int)level] ? Environment.StackTrace : null;
            WriteMessageToAppenders(level, message, e, stackTrace, TimeUtil.CurrentDateTime());
        }
        finally
        {
            _reentrancyGuard = false;
        }
    }

    protected override void Dispose(bool disposing) => Config.OnConfigChanged -= ConfigureAppenders;

    private void ConfigureAppenders()
    {
        // Two changes on two threads must not leave what the first one found.
        lock (Config.Sync)
        {
            for (var level = LogLevel.Trace; level <= LogLevel.Error; level++)
            {
                var mask = Config.Current.GetAppenders(_name, level);
                _appenders[(int)level] = mask;
                _useStackTrace[(int)level] = AppendersOf(mask)
                    .OfType<AppenderBase>()
                    .Any(appender => appender.UsesStackTrace && appender.UsesStackTraceForLevel(level));
            }
        }
    }

    // Traces and debug messages are never written, whatever the configuration enables.
    private uint WritableAppenders(LogLevel level) =>
        level is LogLevel.Info or LogLevel.Warn or LogLevel.Error ? _appenders[(int)level] : 0;

    private static IEnumerable<IAppender> AppendersOf(uint mask)
    {
        for (var index = 0; mask != 0; index++, mask >>= 1)
            if ((mask & 1) != 0 && Config.GetAppender(index) is { } appender)
                yield return appender;
    }

    /// <summary>
    /// Turns the values into text and puts them in their places. An exception without a place becomes the message's
    /// own, or is written below the message when that has one.
    /// </summary>
    private static string Format(string message, object?[] substitutions, ref Exception? e)
    {
        StringBuilder? notes = null;
        for (var i = 0; i < substitutions.Length; i++)
        {
            var value = substitutions[i];
            if (value is Func<string?> deferred)
                value = deferred();
            else if (value is Exception stray && !HasPlaceFor(i, message))
            {
                if (e == null)
                    e = stray;
                else
                    (notes ??= new StringBuilder())
                        .AppendLine("Detected exception in incorrectly formatted log:")
                        .AppendLine(PrintUtil.ConvertToString(stray));
            }
            substitutions[i] = PrintUtil.ConvertToString(value);
        }

        string text;
        try
        {
            text = string.Format(CultureInfo.InvariantCulture, message, substitutions);
        }
        catch (FormatException)
        {
            text = message;
        }
        return notes == null ? text : $"{text}{Environment.NewLine}{notes}";
    }

    private static bool HasPlaceFor(int index, string message) =>
        message
            .Replace("{{", "", StringComparison.Ordinal)
            .Replace("}}", "", StringComparison.Ordinal)
            .Contains($"{{{index}}}", StringComparison.Ordinal);

    private void WriteMessageToAppenders(
        LogLevel level,
        string message,
        Exception? e,
        string? stackTrace,
        DateTime timeOccurred
    )
    {
        foreach (var appender in AppendersOf(WritableAppenders(level)))
        {
            try
            {
                if (appender is AppenderBase full)
                    full.WriteMessage(level, _name, message, e, stackTrace, timeOccurred);
                else
                    appender.WriteMessage(level, _name, message, e);
            }
            catch (Exception)
            {
                // There is nowhere to tell that logging fails; the other appenders still get the message.
            }
        }
    }
}
