using System.Diagnostics;

namespace Lexaloo.Bench;

/// <summary>Runs benchmarks only to see that they still work: some at a time, each in a process of its own.</summary>
internal static class Trial
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(3);

    /// <returns>The exit code.</returns>
    public static int Run(IReadOnlyCollection<string> names)
    {
        // Some start the game, which isn't to run out of time.
        var some = Math.Max(1, Environment.ProcessorCount / 2);
        var failed = names.AsParallel().WithDegreeOfParallelism(some).Where(Fails).ToArray();
        if (failed.Length > 0)
            Console.Error.WriteLine($"Benchmarks that fail: {string.Join(", ", failed.Order())}");
        return failed.Length > 0 ? 1 : 0;
    }

    private static bool Fails(string name)
    {
        var start = Stopwatch.GetTimestamp();
        var program = new ProcessStartInfo(Environment.ProcessPath!, ["--once", name])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        using var run = Process.Start(program)!;
        var (told, problems) = (run.StandardOutput.ReadToEndAsync(), run.StandardError.ReadToEndAsync());
        var isOver = run.WaitForExit(Patience);
        if (!isOver)
            run.Kill(entireProcessTree: true);
        var fails = !isOver || run.ExitCode != 0;
        var outcome = fails ? $"fails\n{told.Result}{problems.Result}" : "works";
        Console.WriteLine($"{name, -14}{Stopwatch.GetElapsedTime(start).TotalSeconds, 6:0.0} s  {outcome}");
        return fails;
    }
}
