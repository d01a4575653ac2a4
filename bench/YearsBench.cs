using System.Text;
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
        var fresh = Directory.CreateTempSubdirectory("lexaloo-").FullName;
        StartBench.Play(StartBench.FirstStart, fresh);
        WaitForBackend(fresh);
        var old = Copy(fresh);
        var time = Measure.Once(() => PastYears.Write(BackendOf(old), Weeks, Measure.Times(GamesOfWeek)));
        Measure.Print($"years: {Weeks * Measure.Times(GamesOfWeek)} ended games written", time, 0);
        // The game learns of its last week.
        Open(old);
        WaitForBackend(old);
        // A back end ends some seconds after its game, so each start has one of its own.
        string[] folders = [.. Enumerable.Range(0, 2 * Starts).Select(start => Copy(start % 2 == 0 ? fresh : old))];
        var times = folders.Select(Open).ToArray();
        Measure.PrintMedian("years: home of a new player", [.. times.Where(static (_, start) => start % 2 == 0)]);
        Measure.PrintMedian(
            "years: home after three years (at most 300 ms more)",
            [.. times.Where(static (_, start) => start % 2 == 1)]
        );
        foreach (var folder in (string[])[fresh, old, .. folders])
        {
            WaitForBackend(folder);
            Directory.Delete(folder, recursive: true);
        }
    }

    private static double Open(string folder) => StartBench.Play(StartBench.LaterStart, folder);

    /// <returns>A folder whose back end has another address.</returns>
    private static string Copy(string folder)
    {
        var copy = Directory.CreateTempSubdirectory("lexaloo-").FullName;
        var (before, now) = (BackendAddress.Of(BackendOf(folder)), BackendAddress.Of(BackendOf(copy)));
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
        {
            var target = Path.Combine(copy, Path.GetRelativePath(folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            // What the game has stored names pictures there.
            if (Path.GetExtension(file) == ".db")
                File.WriteAllText(target, File.ReadAllText(file).Replace(before.Url, now.Url), Encoding.UTF8);
            else if (!File.Exists(target))
                File.Copy(file, target);
            // What isn't on the disk yet would delay what the back end stores.
            using var written = File.OpenWrite(target);
            written.Flush(flushToDisk: true);
        }
        return copy;
    }

    private static string BackendOf(string folder) => Path.Combine(folder, "backend");

    /// <summary>It ends some seconds after the game.</summary>
    internal static void WaitForBackend(string folder)
    {
        using var pause = new ManualResetEventSlim();
        while (BackendProcess.Runs(BackendOf(folder)))
            pause.Wait(TimeSpan.FromMilliseconds(50));
    }
}
