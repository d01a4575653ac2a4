/*
 * Lets a year pass in one frame and checks that later frames still add their full delta to both
 * clocks. At 31,536,000 seconds a float moves only in steps of 2, far coarser than a frame.
 */
using Lightbox;

namespace Lexaloo.Tests.Scenes;

public sealed class ClockTest
{
    [Fact]
    public void A_frame_counts_as_much_in_a_game_that_has_been_open_for_a_year()
    {
        using var stage = new TestStage(Device.Phone375);
        // Once nothing goes on, all time counts.
        stage.Run(1);
        stage.Frame(TimeSpan.FromDays(365));
        for (var frame = 0; frame < 10; frame++)
        {
            var (now, realNow) = (Clock.Now, Clock.RealNow);
            stage.Frame();
            Assert.Equal(Clock.Delta, Clock.Now - now, tolerance: 0.001);
            Assert.Equal(Clock.RealDelta, Clock.RealNow - realNow, tolerance: 0.001);
        }
    }
}
