using System.Diagnostics;
using Lexaloo.Tests;

namespace Lexaloo.Bench;

/// <summary>How long after its start the client shows its first frame.</summary>
internal static class StartBench
{
    private const int Starts = 5;

    public static readonly string Client = Path.Combine(
        Repository.Root,
        "artifacts",
        "bin",
        "Client",
        "release",
        OperatingSystem.IsWindows() ? "Client.exe" : "Client"
    );

    public static void Run()
    {
        var times = new double[Starts];
        for (var i = 0; i < Starts; i++)
            times[i] = Start();
        Measure.PrintMedian($"start: the client's first frame, median of {Starts}", times);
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
