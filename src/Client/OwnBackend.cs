using System.Diagnostics;
using System.Globalization;
using System.Reflection;
using Lexaloo.App;
using Lexaloo.Backend;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>The local back end: this program once more, so that a crash of the game loses nothing.</summary>
internal static class OwnBackend
{
    /// <summary>Any server of the game gives it to everybody.</summary>
    private const string SmallAnswer = "hqx/jumps/manifest_hash";

    public static string FolderIn(string dataFolder) => Path.Combine(dataFolder, "backend");

    public static BackendFinder Finder(CommandLine line)
    {
        var folder = FolderIn(line.DataFolder);
        // For a while after the game has ended there is still one.
        if (line.BackendTime is not null && BackendProcess.Runs(folder))
            Console.Error.WriteLine(
                "A back end runs there already, and keeps its own time: --backend-time does nothing."
            );
        return new(folder, () => Process.Start(StartOf(Environment.ProcessPath!, line)), TimeProvider.System);
    }

    /// <summary>Is the back end, until nobody needs it any more.</summary>
    /// <returns>The exit code.</returns>
    public static int Run(CommandLine line)
    {
        var folder = FolderIn(line.DataFolder);
        WarmStart.Begin(folder, megabytes: 64);
        return (int)BackendProcess.Run(folder, BackendContent.In(ContentFolders.All), line.BackendTime);
    }

    /// <summary>Where the game finds its files and its back end.</summary>
    public static GamePlace Place(CommandLine line) =>
        Place(
            line,
            AppInfo.Read(File.ReadAllText(Path.Combine(ContentFolders.All[0], AppInfo.File))) with
            {
                CommitHash = FindCommit(),
            }
        );

    /// <param name="app">If it names a server, there is no local back end.</param>
    internal static GamePlace Place(CommandLine line, AppInfo app)
    {
        var files = new ShippedFolder(Path.Combine(ContentFolders.All[1], "packed"));
        if (app.ServerAddress.Length > 0)
        {
            var server = app.ServerAddress.TrimEnd('/') + "/";
            var nothingToStart = new BackendKeeper(static _ => Task.FromResult(BackendProblem.None));
            return new GamePlace(
                files,
                app,
                nothingToStart,
                server,
                server + SmallAnswer,
                app.LinePort,
                line.Link,
                Locale: line.ChosenLocale
            );
        }
        var finder = Finder(line);
        return new GamePlace(
            files,
            app with
            {
                LettersFolder = BackendProcess.LettersIn(FolderIn(line.DataFolder)),
            },
            new BackendKeeper(isFirst => finder.Find(isFirst), finder.WhenEnded),
            finder.Address.Url,
            finder.HealthUrl,
            finder.Address.LinePort,
            line.Link,
            BackendFolder: FolderIn(line.DataFolder),
            Locale: line.ChosenLocale
        );
    }

    /// <summary>The build writes it behind the version.</summary>
    private static string FindCommit() =>
        typeof(OwnBackend)
            .Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()
            ?.InformationalVersion.Split('+')
            is [_, var commit]
            ? commit
            : "";

    internal static ProcessStartInfo StartOf(string program, CommandLine line)
    {
        var start = new ProcessStartInfo(program)
        {
            // The back end outlives the terminal, and has nothing to say there.
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            CreateNoWindow = true,
            Environment =
            {
                [BackendProcess.ClientVariable] = Environment.ProcessId.ToString(CultureInfo.InvariantCulture),
            },
        };
        if (Path.GetFileNameWithoutExtension(program) == "dotnet")
            start.ArgumentList.Add(
                Path.Combine(AppContext.BaseDirectory, $"{typeof(OwnBackend).Assembly.GetName().Name}.dll")
            );
        foreach (var argument in new[] { "--backend", "--data", line.DataFolder })
            start.ArgumentList.Add(argument);
        if (line.BackendTime is { } time)
        {
            start.ArgumentList.Add("--backend-time");
            start.ArgumentList.Add(time.ToString("O", CultureInfo.InvariantCulture));
        }
        return start;
    }
}
