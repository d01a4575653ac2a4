namespace Brisko.Metrics.Analytics;

/// <summary>How many frames took how long, in whole milliseconds.</summary>
internal sealed class FrameTimes
{
    private const int Buckets = 250;

    /// <summary>Frames at these rates count as their last whole millisecond.</summary>
    private static readonly Dictionary<int, float> Rates = new()
    {
        [17] = 1000f / 60,
        [34] = 1000f / 30,
        [67] = 1000f / 15,
    };

    private readonly int[] _counts = new int[Buckets];

    public int Count { get; private set; }

    public int Average => (int)(_counts.Select(static (count, time) => (long)count * time).Sum() / Count);

    public int Longest { get; private set; }

    public void Add(float milliseconds)
    {
        var bucket = (int)MathF.Ceiling(milliseconds);
        if (Rates.TryGetValue(bucket, out var rate) && milliseconds < rate)
            bucket--;
        _counts[Math.Min(bucket, Buckets - 1)]++;
        Count++;
        Longest = Math.Max(Longest, (int)(milliseconds + 0.5f));
    }

    /// <returns>How many frames took longer.</returns>
    public int CountOver(int milliseconds) => _counts.Skip(milliseconds + 1).Sum();

    /// <returns>What so many of a hundred frames stay below or reach.</returns>
    public int Percentile(int percent)
    {
        var rank = Math.Max((long)Count * percent / 100, 1);
        var bucket = 0;
        for (long before = _counts[0]; before < rank; before += _counts[bucket])
            bucket++;
        return bucket;
    }
}
