/*
 * Feeds evenly timed frames to the controller and checks when it calls the device slow.
 */
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class PerformanceLevelControllerTest
{
    private readonly PerformanceLevelController _frames = new();

    [Fact]
    public void Only_half_a_minute_without_a_good_spell_makes_a_device_slow()
    {
        Assert.False(RunFor(seconds: 60, rate: 55));
        Assert.False(RunFor(seconds: 22, rate: 30));
        Assert.False(RunFor(seconds: 11, rate: 60));
        // Together the two bad spells last 44 seconds, but the good one between them starts the
        // count again.
        Assert.False(RunFor(seconds: 22, rate: 30));
        _frames.Reset();
        Assert.False(RunFor(seconds: 29, rate: 30));
        // 29 and 3 seconds make 32, just past the limit.
        Assert.True(RunFor(seconds: 3, rate: 30));
    }

    private bool RunFor(int seconds, int rate)
    {
        var isSlow = false;
        for (var i = 0; i < seconds * rate; i++)
            isSlow |= _frames.Add(1.0 / rate, targetRate: 60);
        return isSlow;
    }
}
