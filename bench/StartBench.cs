using System.Diagnostics;
using Lexaloo.Tests;

namespace Lexaloo.Bench;

/// <summary>How long after its start the client shows its first frame, and home to somebody who has played before.</summary>
internal static class StartBench
{
    private static readonly int Starts = Measure.Times(5);

    /// <summary>Three games begin.</summary>
    public const string FirstStart = """
        start
        until "Play as a guest"
        tap text "Play as a guest"
        until "Let’s play"
        run 1
        tap text "Let’s play"
        until "You begin. Cover the star."
        run 3
        """;

    /// <summary>Until one's games are in sight. The same texts stand on other tabs too.</summary>
    public const string LaterStart = """
        start
        until GamesPanel/List/GameCell
        """;

    /// <summary>Built like the benchmarks.</summary>
    public static readonly string Client = Path.Combine(
        Repository.Root,
        "artifacts",
        "bin",
        "Client",
        Path.GetFileName(Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory)),
        OperatingSystem.IsWindows() ? "Client.exe" : "Client"
    );

    public static void Run()
    {
        var times = new double[Starts];
        for (var i = 0; i < Starts; i++)
            times[i] = Start();
        Measure.PrintMedian($"start: the client's first frame, median of {Starts}", times);

        var folder = Directory.CreateTempSubdirectory().FullName;
        Play(FirstStart, folder);
        for (var i = 0; i < Starts; i++)
            times[i] = Play(LaterStart, folder);
        Measure.PrintMedian($"start: home, median of {Starts}", times);
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>As fast as the machine can: the logo doesn't wait for its time.</summary>
    public static double Play(string script, string folder, Dictionary<string, string>? environment = null)
    {
        var file = Path.Combine(folder, "script.txt");
        File.WriteAllText(file, script);
        var began = Stopwatch.GetTimestamp();
        var start = new ProcessStartInfo(Client, ["--script", file, "--data", folder])
        {
            RedirectStandardOutput = true,
        };
        foreach (var (name, value) in environment ?? [])
            start.Environment[name] = value;
        using var client = Process.Start(start)!;
        var log = client.StandardOutput.ReadToEnd();
        client.WaitForExit();
        return client.ExitCode == 0
            ? Stopwatch.GetElapsedTime(began).TotalNanoseconds
            : throw new InvalidOperationException($"Home doesn't stand.\n{log}");
    }

    private static double Start()
    {
        var start = new ProcessStartInfo(Client, "--first-frame") { RedirectStandardOutput = true };
        // Without a display the window is only played.
        if (OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")))
            start.Environment["SDL_VIDEO_DRIVER"] = "dummy";
        var began = Stopwatch.GetTimestamp();
        using var client = Process.Start(start)!;
        client.StandardOutput.ReadLine();
        var time = Stopwatch.GetElapsedTime(began).TotalNanoseconds;
        client.WaitForExit();
        return time;
    }
}
