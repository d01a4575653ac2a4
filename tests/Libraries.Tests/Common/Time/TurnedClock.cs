using Brisko.Core.Util;
using Lexaloo.Common.Time;

namespace Lexaloo.Tests.Time;

/// <summary>The device's clock, turned by hand, with a server that agrees with it.</summary>
public sealed class TurnedClock
{
    private readonly ManualTime _time = new();

    public TurnedClock(string now = "2026-01-01T00:00Z")
    {
        TimeUtil.Clock = _time;
        Turn(now);
        TimeUtils.ProcessServerDate(_time.GetUtcNow().UtcDateTime);
    }

    public void Turn(string now) => _time.Advance(DateTimeOffset.Parse(now) - _time.GetUtcNow());

    public void Advance(double seconds) => _time.Advance(TimeSpan.FromSeconds(seconds));
}
