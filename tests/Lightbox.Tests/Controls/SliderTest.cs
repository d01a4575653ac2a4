/*
 * Works sliders and a scrollbar by finger and by code and checks their values against the place of
 * the knob. A control is 100 units wide and the first begins at 0, so an x on the stage reads as a
 * percentage of the track.
 */
using Lightbox;

namespace Lexaloo.Tests.Controls;

public class SliderTest : ControlTest
{
    [Theory]
    [InlineData(SlideDirection.LeftToRight, 30, 50, 0.3f)]
    [InlineData(SlideDirection.RightToLeft, 30, 50, 0.7f)]
    [InlineData(SlideDirection.BottomToTop, 50, 30, 0.3f)]
    [InlineData(SlideDirection.TopToBottom, 50, 30, 0.7f)]
    public void A_press_on_the_track_brings_the_knob_there(SlideDirection direction, float x, float y, float value)
    {
        var slider = ShowSlider(knobSize: 10);
        slider.Direction = direction;
        Frame();
        Press(x, y);
        Frame();
        Assert.Equal(value, slider.Value, 0.001f);
        var knob = slider.Knob!.Position;
        Assert.True(MathF.Abs(knob.X - x) + MathF.Abs(knob.Y - y) < 0.01f, $"{knob}");
    }

    [Fact]
    public void A_knob_keeps_its_place_under_the_finger_and_stops_at_the_ends()
    {
        var slider = ShowSlider(knobSize: 20);
        (slider.Max, slider.Whole, slider.Value) = (10, true, 5);
        slider.Changed.Raised += value => Log.Add($"{value}");
        Frame();
        // At 5 of 10 the knob covers 40 to 60, so the finger holds it 6 right of its middle; at 76
        // the middle is at 70, which gives 7.
        Press(56);
        Frame();
        Assert.Equal(5, slider.Value);

        Move(76);
        Frame();
        Move(500);
        Frame();
        Release(500);
        Frame();
        Assert.Equal(["7", "10"], Log);
    }

    [Fact]
    public void A_value_stays_between_the_ends_in_whatever_order_they_are_set()
    {
        // 7 lies beyond the default end of 1 when it is set, and must not be lost before Max
        // becomes 10.
        var slider = new SceneObject("sleeping", stage: null, box: true).Add<Slider>();
        (slider.Value, slider.Max) = (7, 10);
        var shown = slider.Object.Clone(null).Get<Slider>()!;
        Assert.Equal(7, shown.Value);

        shown.Value = float.PositiveInfinity;
        Assert.Equal(10, shown.Value);
        shown.Value = float.NaN;
        Assert.Equal(0, shown.Value);
        shown.ValueTo(4, 0.1f);
        Frame(10);
        Assert.Equal(4, shown.Value);
    }

    [Fact]
    public void A_scrollbar_s_knob_covers_what_is_seen_and_keeps_to_its_steps()
    {
        var bar = Show<Scrollbar>();
        bar.Knob = new SceneObject("knob", bar.Object).Box;
        bar.Knob!.SizeDelta = default;
        (bar.Size, bar.Steps) = (0.25f, 4);
        Frame();
        Assert.Equal((0, 0.25f), (bar.Knob.AnchorMin.X, bar.Knob.AnchorMax.X));

        Press(10);
        Move(42);
        Release(42);
        Frame();
        // Four steps lie at 0, 1/3, 2/3 and 1. The knob went 32 of the 75 units that the track
        // leaves it, or 0.43, and 1/3 is nearest; 1/3 of 0.75 puts its edge at 0.25.
        Assert.Equal(1 / 3f, bar.Value);
        Assert.Equal(0.25f, bar.Knob.AnchorMin.X, 0.001f);
    }

    private Slider ShowSlider(float knobSize)
    {
        var slider = Show<Slider>();
        slider.Knob = new SceneObject("knob", slider.Object).Box;
        slider.Knob!.SizeDelta = new(knobSize);
        return slider;
    }
}
