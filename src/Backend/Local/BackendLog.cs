using Brisko.Core.QLogger;

namespace Lexaloo.Backend;

/// <summary>What goes wrong in the back end's own process, in a file beside its data. The file before is kept too.</summary>
internal sealed class BackendLog : AppenderBase
{
    private const string Name = "host";

    private const int LongestFile = 10_000_000;

    private readonly string _folder;
    private readonly int _longest;
    private StreamWriter? _file;

    /// <param name="longest">In bytes. After that another file begins.</param>
    internal BackendLog(string folder, int longest = LongestFile)
    {
        (_folder, _longest) = (folder, longest);
        BeginFile();
    }

    public static void Begin(string folder)
    {
        Config.RegisterAppender(Name, new BackendLog(folder));
        Config.Current = new Config([new Config.LogConfig(true, LogLevel.Warn, ".*", [Name])]);
    }

    /// <summary>Where another program holds the files, the back end does without the one before, or without any log.</summary>
    private void BeginFile()
    {
        _file?.Dispose();
        _file = null;
        var path = Path.Combine(_folder, "log.txt");
        if (File.Exists(path))
            Try(() => File.Move(path, Path.Combine(_folder, "log-before.txt"), overwrite: true));
        Try(() => _file = new StreamWriter(path) { AutoFlush = true });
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
        lock (_folder)
        {
            if (_file?.BaseStream.Length >= _longest)
                BeginFile();
            _file?.WriteLine($"{timeOccurred:u} {level} {name}: {message}{(e == null ? "" : $"\n{e}")}");
        }
    }
}
