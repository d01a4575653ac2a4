using System.Diagnostics;
using System.Globalization;
using Lexaloo.Backend;

namespace Lexaloo.Client;

/// <summary>The local back end: this program once more, so that a crash of the game loses nothing.</summary>
internal static class OwnBackend
{
    public static string FolderIn(string dataFolder) => Path.Combine(dataFolder, "backend");

    public static BackendFinder Finder(CommandLine line) =>
        new(
            FolderIn(line.DataFolder),
            () => Process.Start(StartOf(Environment.ProcessPath!, line)),
            TimeProvider.System
        );

    internal static ProcessStartInfo StartOf(string program, CommandLine line)
    {
        var start = new ProcessStartInfo(program)
        {
            // It outlives the terminal, and has nothing to say there.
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
            start.ArgumentList.Add(typeof(OwnBackend).Assembly.Location);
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
