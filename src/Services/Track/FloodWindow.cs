using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Track;

/// <summary>Counts what happened lately, up to a limit.</summary>
/// <param name="limit">0 for none.</param>
internal sealed class FloodWindow(int limit, TimeSpan length)
{
    private readonly Queue<(int Count, long Time)> _latest = [];
    private int _sum;

    /// <returns>How many of them are too many.</returns>
    public int Add(int count)
    {
        if (limit <= 0 || length <= TimeSpan.Zero)
            return 0;
        while (_latest.TryPeek(out var oldest) && TimeUtil.Clock.GetElapsedTime(oldest.Time) > length)
            _sum -= _latest.Dequeue().Count;
        var fitting = Math.Min(count, limit - _sum);
        if (fitting > 0)
            _latest.Enqueue((fitting, TimeUtil.Clock.GetTimestamp()));
        _sum += fitting;
        return count - fitting;
    }
}
