namespace Brisko.DLC;

/// <summary>The stream can't go on at the offset that was asked for.</summary>
public sealed class SeekFailedException : Exception
{
    public SeekFailedException() { }

    public SeekFailedException(string message)
        : base(message) { }
}
