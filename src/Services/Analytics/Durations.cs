namespace Brisko.Metrics.Analytics;

/// <summary>How long something took, however often. Long durations are told apart less finely than short ones.</summary>
internal sealed class Durations
{
    private const double Growth = 1.5;
    private const double Limit = 60_000;

    private readonly (int Count, double Sum)[] _buckets = new (int, double)[(int)Math.Log(Limit, Growth) + 1];

    public int Count { get; private set; }

    public double Average => _buckets.Sum(static bucket => bucket.Sum) / Count;

    public double Longest { get; private set; }

    public void Add(double milliseconds)
    {
        ref var bucket = ref _buckets[(int)Math.Log(Math.Clamp(milliseconds, 1, Limit), Growth)];
        bucket = (bucket.Count + 1, bucket.Sum + milliseconds);
        Count++;
        Longest = Math.Max(Longest, milliseconds);
    }

    /// <returns>About what so many of a hundred stay below.</returns>
    public double Percentile(int percent)
    {
        var rank = Count * percent / 100;
        var found = _buckets.First(bucket => (rank -= bucket.Count) < 0);
        return found.Sum / found.Count;
    }
}
