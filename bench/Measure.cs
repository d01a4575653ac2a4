using System.Diagnostics;

namespace Lexaloo.Bench;

/// <summary>Times a piece of code and prints one line a case: name, median time, bytes allocated.</summary>
public static class Measure
{
    private const int Samples = 31;
    private static readonly TimeSpan SampleTime = TimeSpan.FromMilliseconds(10);

    /// <summary>Everything is done once then, since only whether it still works is of interest.</summary>
    public static bool IsTrial { get; set; }

    /// <returns>How often to do what is usually done so many times.</returns>
    public static int Times(int usual) => IsTrial ? 1 : usual;

    /// <returns>The median time of one call, in nanoseconds.</returns>
    public static double Case(string name, Action action)
    {
        var calls = IsTrial ? 1 : CallsPerSample(action);
        var times = new double[Times(Samples)];
        var allocatedBefore = GC.GetAllocatedBytesForCurrentThread();
        for (var sample = 0; sample < times.Length; sample++)
        {
            var start = Stopwatch.GetTimestamp();
            for (var call = 0; call < calls; call++)
                action();
            times[sample] = Stopwatch.GetElapsedTime(start).TotalNanoseconds / calls;
        }
        var allocated = (GC.GetAllocatedBytesForCurrentThread() - allocatedBefore) / ((double)calls * times.Length);
        Array.Sort(times);
        var median = times[times.Length / 2];
        Print(name, median, allocated);
        return median;
    }

    /// <returns>The time of one call, in nanoseconds.</returns>
    public static double Once(Action action)
    {
        var start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalNanoseconds;
    }

    public static void PrintMedian(string name, IReadOnlyCollection<double> times) => PrintShare(name, times, 0.5);

    /// <summary>The slowest but one in a hundred.</summary>
    public static void PrintSlowest(string name, IReadOnlyCollection<double> times) => PrintShare(name, times, 0.99);

    /// <param name="share">So many of the times are below the one that is printed.</param>
    public static void PrintShare(string name, IReadOnlyCollection<double> times, double share) =>
        Print(name, times.Order().ElementAt((int)(times.Count * share)), 0);

    public static void Print(string name, double nanoseconds, double bytes) =>
        Console.WriteLine($"{name, -60} {Time(nanoseconds), 12} {bytes, 12:0} B");

    // Runs the code until it is compiled at its highest tier and a sample lasts long enough to be timed.
    private static int CallsPerSample(Action action)
    {
        var warmUp = Stopwatch.GetTimestamp();
        var calls = 1;
        while (true)
        {
            var start = Stopwatch.GetTimestamp();
            for (var call = 0; call < calls; call++)
                action();
            var enough = Stopwatch.GetElapsedTime(start) >= SampleTime || calls >= 1 << 26;
            if (enough && Stopwatch.GetElapsedTime(warmUp) > TimeSpan.FromMilliseconds(500))
                return calls;
            if (!enough)
                calls *= 2;
        }
    }

    private static string Time(double nanoseconds) =>
        nanoseconds switch
        {
            < 1_000 => $"{nanoseconds:0.00} ns",
            < 1_000_000 => $"{nanoseconds / 1_000:0.00} us",
            _ => $"{nanoseconds / 1_000_000:0.00} ms",
        };
}
