using Brisko.Core.QLogger;

namespace Lexaloo.Backend;

/// <summary>What goes wrong in the back end's own process, in a file beside its data. The run before is kept too.</summary>
internal sealed class BackendLog : AppenderBase
{
    private const string Name = "host";

    /// <summary>Whatever goes wrong so often, the beginning tells it.</summary>
    private const int LongestFile = 10_000_000;

    private readonly StreamWriter _file;

    private BackendLog(string path) => _file = new StreamWriter(path) { AutoFlush = true };

    /// <summary>Where another program holds the files, the back end does without the run before, or without any log.</summary>
    public static void Begin(string folder)
    {
        var path = Path.Combine(folder, "log.txt");
        if (File.Exists(path))
            Try(() => File.Move(path, Path.Combine(folder, "log-before.txt"), overwrite: true));
        Try(() => Config.RegisterAppender(Name, new BackendLog(path)));
        Config.Current = new Config([new Config.LogConfig(true, LogLevel.Warn, ".*", [Name])]);
    }

    private static void Try(Action step)
    {
        try
        {
            step();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // There is no log yet to tell it.
        }
    }

    public override void WriteMessage(
        LogLevel level,
        string name,
        string message,
        Exception? e,
        string? stackTrace,
        DateTime timeOccurred
    )
    {
        lock (_file)
            if (_file.BaseStream.Length < LongestFile)
                _file.WriteLine($"{timeOccurred:u} {level} {name}: {message}{(e == null ? "" : $"\n{e}")}");
    }
}
