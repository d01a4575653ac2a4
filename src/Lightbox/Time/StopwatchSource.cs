using System.Diagnostics;

namespace Lightbox;

public sealed class StopwatchSource : IClockSource
{
    private readonly long _start = Stopwatch.GetTimestamp();

    public double Seconds => Stopwatch.GetElapsedTime(_start).TotalSeconds;
}
