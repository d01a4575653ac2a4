namespace Lightbox;

/// <summary>Time that goes on only when told to.</summary>
public sealed class ManualClock : IClockSource
{
    public double Seconds { get; private set; }

    public void Advance(double seconds) => Seconds += seconds;
}
