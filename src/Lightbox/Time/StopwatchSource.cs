using System.Runtime.InteropServices;

namespace Lightbox;

/// <summary>A clock that nobody can set, and that goes on while the machine sleeps.</summary>
public sealed partial class StopwatchSource : TimeProvider, IClockSource
{
    // Elsewhere the usual one stands still in a sleep.
    private const int LinuxBootTime = 7;
    private const int MacContinuousTime = 4;

    private readonly long _start;

    public StopwatchSource() => _start = GetTimestamp();

    public double Seconds => GetElapsedTime(_start).TotalSeconds;

    public override long TimestampFrequency => OperatingSystem.IsWindows() ? base.TimestampFrequency : 1_000_000_000;

    public override long GetTimestamp()
    {
        if (OperatingSystem.IsWindows())
            return base.GetTimestamp();
        _ = ReadClock(OperatingSystem.IsMacOS() ? MacContinuousTime : LinuxBootTime, out var time);
        return time.Seconds * TimestampFrequency + time.Nanoseconds;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int ReadClock(int clock, out TimeSpec time);

    [StructLayout(LayoutKind.Sequential)]
    private struct TimeSpec
    {
        public nint Seconds;
        public nint Nanoseconds;
    }
}
