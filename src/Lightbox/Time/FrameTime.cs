namespace Lightbox;

internal sealed class FrameTime(IClockSource source)
{
    // After a pause, animations go on from where they were instead of jumping to their ends.
    private const double LongestDelta = 1 / 3.0;

    private double _last = source.Seconds;

    public double Now { get; private set; }
    public float Delta { get; private set; }
    public double RealNow { get; private set; }
    public float RealDelta { get; private set; }
    public float Scale { get; set; } = 1;
    public int Frame { get; private set; }
    public int TargetRate { get; set; } = 60;

    public void Advance()
    {
        var passed = source.Seconds - _last;
        _last += passed;
        RealNow += passed;
        RealDelta = (float)passed;
        var scaled = Math.Min(passed, LongestDelta) * Scale;
        Now += scaled;
        Delta = (float)scaled;
        Frame++;
    }
}
