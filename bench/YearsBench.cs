using Lexaloo.Backend;

namespace Lexaloo.Bench;

/// <summary>Home after three years of daily play, beside that of a new player. Each start also starts the back end.</summary>
internal static class YearsBench
{
    private const int GamesOfWeek = 67;
    private static readonly int Weeks = Measure.IsTrial ? 2 : 156;
    private static readonly int Starts = Measure.Times(3);

    public static void Run()
    {
        var (old, fresh) = (Begin(), Begin());
        var (freshTimes, oldTimes) = (new double[Starts], new double[Starts]);
        WaitForBackend(old);
        var time = Measure.Once(() => PastYears.Write(BackendOf(old), Weeks, Measure.Times(GamesOfWeek)));
        Measure.Print($"years: {Weeks * Measure.Times(GamesOfWeek)} ended games written", time, 0);
        // The game learns of its last week.
        Open(old);
        for (var i = 0; i < Starts; i++)
            (freshTimes[i], oldTimes[i]) = (Open(fresh), Open(old));
        Measure.PrintMedian("years: home of a new player", freshTimes);
        Measure.PrintMedian("years: home after three years (at most 300 ms more)", oldTimes);
        foreach (var folder in (string[])[fresh, old])
        {
            WaitForBackend(folder);
            Directory.Delete(folder, recursive: true);
        }
    }

    private static string Begin()
    {
        var folder = Directory.CreateTempSubdirectory("lexaloo-").FullName;
        StartBench.Play(StartBench.FirstStart, folder);
        return folder;
    }

    private static double Open(string folder)
    {
        WaitForBackend(folder);
        return StartBench.Play(StartBench.LaterStart, folder);
    }

    private static string BackendOf(string folder) => Path.Combine(folder, "backend");

    /// <summary>It ends some seconds after the game.</summary>
    private static void WaitForBackend(string folder)
    {
        using var pause = new ManualResetEventSlim();
        while (BackendProcess.Runs(BackendOf(folder)))
            pause.Wait(TimeSpan.FromMilliseconds(50));
    }
}
