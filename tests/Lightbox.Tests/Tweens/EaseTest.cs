/*
 * Checks the numbers that Easing.At gives for a time and a duration, without a stage or frames: a
 * table of curves, the two ends, and the eases that swing or flash.
 */
using Lightbox;

namespace Lexaloo.Tests.Tweening;

public class EaseTest
{
    // At a quarter, half and three quarters of one second.
    [Theory]
    [InlineData(Ease.Linear, 0.25, 0.5, 0.75)]
    [InlineData(Ease.InSine, 0.0761, 0.2929, 0.6173)]
    [InlineData(Ease.OutQuad, 0.4375, 0.75, 0.9375)]
    [InlineData(Ease.InOutQuad, 0.125, 0.5, 0.875)]
    [InlineData(Ease.OutCubic, 0.5781, 0.875, 0.9844)]
    [InlineData(Ease.InExpo, 0.0055, 0.0313, 0.1768)]
    [InlineData(Ease.OutCirc, 0.6614, 0.866, 0.9682)]
    [InlineData(Ease.InBack, -0.0641, -0.0877, 0.1826)]
    [InlineData(Ease.OutBack, 0.8174, 1.0877, 1.0641)]
    [InlineData(Ease.OutBounce, 0.4727, 0.7656, 0.9727)]
    public void Each_ease_has_its_curve(Ease ease, double quarter, double half, double threeQuarters)
    {
        var easing = new Easing(ease, Easing.DefaultOvershoot, 0);

        Assert.Equal(quarter, easing.At(0.25f, 1), 0.0001);
        Assert.Equal(half, easing.At(0.5f, 1), 0.0001);
        Assert.Equal(threeQuarters, easing.At(0.75f, 1), 0.0001);
    }

    [Fact]
    public void Every_ease_begins_at_the_start_and_ends_at_the_end()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        foreach (var amplitude in new[] { 0.3f, Easing.DefaultOvershoot })
        {
            var easing = new Easing(ease, amplitude, 0.55f);
            Assert.Equal(0, easing.At(0, 0.9f), 0.001);
            // The time 1 lies past the duration of 0.9, so a curve has to stay at 1 there and not
            // run on.
            Assert.Equal(1, easing.At(1, 0.9f), 0.001);
        }
    }

    [Fact]
    public void An_elastic_swing_takes_its_period()
    {
        // With amplitude 1 and a period of 0.5 the swing first meets the end after a quarter
        // period, 0.125 s.
        var easing = new Easing(Ease.OutElastic, 1, 0.5f);

        // It crosses the end each half period.
        var crossings = Enumerable
            .Range(1, 999)
            .Where(ms => easing.At(ms / 1000f, 1) >= 1 != easing.At((ms - 1) / 1000f, 1) >= 1)
            .ToArray();
        // A crossing is seen at the first millisecond on the other side, so rounding to steps of 5
        // takes 126 to 125.
        Assert.Equal([125, 375, 625, 875], crossings.Select(ms => (int)Math.Round(ms / 5f) * 5));
    }

    [Fact]
    public void A_flash_runs_there_and_back()
    {
        // The 3 makes three legs, 0 to 1, 1 to 0 and 0 to 1, so a sixth of the time is half a leg.
        var easing = new Easing(Ease.Flash, 3, 0);

        Assert.Equal(
            [0.5f, 1, 0.5f, 0, 0.5f, 1],
            Enumerable.Range(1, 6).Select(i => MathF.Round(easing.At(i / 6f, 1), 3))
        );
    }
}
