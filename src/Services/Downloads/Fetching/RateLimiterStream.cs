using System.Diagnostics;

namespace Brisko.DLC;

/// <summary>Measures how fast it is written to, and slows its writer down where there is a limit.</summary>
/// <param name="limitToBytesPerSecond">No limit if it is below 1.</param>
public sealed class RateLimiterStream(long limitToBytesPerSecond = 0) : WriteOnlyStream
{
    private readonly Stopwatch _stopwatch = new();

    /// <summary>Where everything goes.</summary>
    public Stream? Stream { get; set; }

    public long AmountWritten { get; private set; }

    public long CurrentBytesPerSecond =>
        _stopwatch.ElapsedTicks > 0 ? (long)(AmountWritten / _stopwatch.Elapsed.TotalSeconds) : 0;

    private Stream Target =>
        Stream ?? throw new InvalidOperationException("RateLimiterStream.Stream must be assigned.");

    public override void Write(byte[] buffer, int offset, int count)
    {
        var target = Target;
        _stopwatch.Start();
        target.Write(buffer, offset, count);
        AmountWritten += count;
        while (limitToBytesPerSecond >= 1 && CurrentBytesPerSecond > limitToBytesPerSecond)
#pragma warning disable RS0030 // The thread has nothing else to do: its pause is the limit.
            Thread.Sleep(1);
#pragma warning restore RS0030
    }

    public override void Flush() => Target.Flush();
}
