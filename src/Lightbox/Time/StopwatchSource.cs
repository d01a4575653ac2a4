using System.Runtime.InteropServices;

namespace Lightbox;

/// <summary>A clock that nobody can set, and that goes on while the machine sleeps.</summary>
public sealed partial class StopwatchSource : TimeProvider, IClockSource
{
    // Go on in a sleep. On Windows the usual clock does, too.
    private const int LinuxBootTime = 7;
    private const int MacContinuousTime = 4;

    private readonly long _start;

    public StopwatchSource() => _start = GetTimestamp();

    public double Seconds => GetElapsedTime(_start).TotalSeconds;

    public override long TimestampFrequency => OperatingSystem.IsWindows() ? base.TimestampFrequency : 1_000_000_000;

    // A system without the clock that goes on has the usual one, which counts in the same unit.
    public override long GetTimestamp() =>
        !OperatingSystem.IsWindows()
        && ReadClock(OperatingSystem.IsMacOS() ? MacContinuousTime : LinuxBootTime, out var time) == 0
            ? time.Seconds * TimestampFrequency + time.Nanoseconds
            : base.GetTimestamp();

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int ReadClock(int clock, out TimeSpec time);

    [StructLayout(LayoutKind.Sequential)]
    private struct TimeSpec
    {
        public nint Seconds;
        public nint Nanoseconds;
    }
}
