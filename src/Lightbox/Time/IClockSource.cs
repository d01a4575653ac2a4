namespace Lightbox;

/// <summary>Where the stage takes the time from.</summary>
public interface IClockSource
{
    /// <summary>Since some fixed moment; never less than before.</summary>
    double Seconds { get; }
}
