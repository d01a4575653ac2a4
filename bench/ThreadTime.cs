using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Lexaloo.Bench;

/// <summary>How long the calling thread has worked. Where that can't be told, other work on the machine counts too.</summary>
internal static class ThreadTime
{
    private const int OfThread = 3;

    public static double Nanoseconds =>
        OperatingSystem.IsLinux() && Read(OfThread, out var time) == 0
            ? time.Seconds * 1e9 + time.Nanoseconds
            : Stopwatch.GetElapsedTime(0).TotalNanoseconds;

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int Read(int clock, out TimeSpec time);

    private struct TimeSpec
    {
        public long Seconds;
        public long Nanoseconds;
    }
}
