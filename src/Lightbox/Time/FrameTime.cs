namespace Lightbox;

internal sealed class FrameTime(IClockSource source)
{
    // After a pause, animations go on from where they were instead of jumping to their ends.
    private const double LongestDelta = 1 / 3.0;

    // A frame that comes later than that comes after a pause, such as a sleep, in which nobody could look.
    private const double LongestDelay = 1;

    private double _last = source.Seconds;

    public double Now { get; private set; }
    public float Delta { get; set; }
    public double RealNow { get; private set; }
    public float RealDelta { get; set; }
    public float Scale { get; set; } = 1;
    public int Frame { get; private set; }
    public int TargetRate { get; set; } = 60;
    public bool IsHurried { get; set; }
    public bool HasRested { get; private set; }

    /// <summary>The seconds since the frame began.</summary>
    public double Passed => source.Seconds - _last;

    /// <summary>
    /// The earliest time at which what comes with this frame may have happened, on the clock of <see cref="RealNow"/>.
    /// </summary>
    public double Before => HasRested ? RealNow : RealNow - RealDelta;

    /// <summary>On the clock of <see cref="RealNow"/>.</summary>
    public double WakesAt { get; set; }

    /// <inheritdoc cref="WakesAt"/>
    public double LastInput { get; set; }

    /// <inheritdoc cref="WakesAt"/>
    public double LastTap { get; set; } = double.NegativeInfinity;

    /// <param name="rest">The seconds for which nothing was to happen. They count for those who wait.</param>
    public void Advance(double rest)
    {
        var passed = source.Seconds - _last;
        _last += passed;
        RealNow += passed;
        RealDelta = (float)passed;
        var counted = Math.Min(passed, LongestDelta);
        HasRested = rest > 0;
        Now += (HasRested ? Math.Min(passed, rest + LongestDelay) : counted) * Scale;
        Delta = (float)(counted * Scale);
        Frame++;
        WakesAt = double.PositiveInfinity;
    }

    /// <summary>To that of one frame at the usual rate.</summary>
    public void ShortenDelta()
    {
        var usual = 1.0 / Math.Max(TargetRate, 1);
        Delta = Math.Min(Delta, (float)(usual * Scale));
        RealDelta = Math.Min(RealDelta, (float)usual);
    }
}
