namespace Lexaloo.Tests;

/// <summary>A second later whenever somebody looks.</summary>
public sealed class FastClock : TimeProvider
{
    private long _now;

    public override long GetTimestamp() => _now += TimestampFrequency;
}
