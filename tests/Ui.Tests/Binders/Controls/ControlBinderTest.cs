/*
 * Binds a toggle and a slider to a view model and checks the values they take after a property is
 * told; Show puts the markup of one test on a page with the same view model.
 */
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class ControlBinderTest : ViewTest
{
    private SampleViewModel Show(string content) =>
        Show<SampleViewModel>($"<Template model='SampleViewModel' size='100 40'><Picture/>{content}</Template>");

    [Fact]
    public void A_toggle_follows_and_may_stay_quiet()
    {
        var model = Show(
            "<Toggle/><UIToggleBinder onProperty='IsOpen' notifyValueChanged='false' bindEvents='Start'/>"
        );
        var toggle = model.Object.Get<Toggle>()!;
        var heard = 0;
        toggle.Changed.Raised += _ => heard++;
        model.IsOpen = true;
        model.Tell("IsOpen");
        Assert.Equal((true, 0), (toggle.Checked, heard));
    }

    [Fact]
    public void A_slider_shows_a_share_and_eases_only_where_it_should()
    {
        var model = Show(
            "<Slider/><UISliderBinder valueProperty='Count' totalProperty='Score' ease='true' direction='Positive' ignoreEaseOnFirstBind='true' bindEvents='Start'/>"
        );
        var slider = model.Object.Get<Slider>()!;
        Assert.Equal(3 / 7f, slider.Value);
        model.Count = 7;
        model.Tell("Count");
        Stage.Run(0.5f);
        // From 3/7 to 7/7, half a second of easing gets about halfway, near 0.71. With direction
        // Positive the fall to 0 below isn't eased.
        Assert.InRange(slider.Value, 0.6f, 0.8f);
        model.Count = 0;
        model.Tell("Count");
        Assert.Equal(0, slider.Value);
        // A total of 0 must give 0 and not the result of dividing by it.
        model.Score.Value = 0;
        model.Tell("Score");
        Assert.Equal(0, slider.Value);
    }

    /// <summary>
    /// The stretch runs through 0 to 0, 10 to 0.5 and 20 to 1, so 5 gives 0.25 and 15 gives 0.75;
    /// 25 lies beyond and stays as it is.
    /// </summary>
    [Theory]
    [InlineData(5, 0.25f)]
    [InlineData(15, 0.75f)]
    [InlineData(25, 25)]
    public void A_slider_may_stretch_its_values(int count, float value)
    {
        var model = Show(
            "<Slider max='100'/><UISliderBinder bindProperty='Count' scaleValues='true' preScaleValues='10 20' scaleToValues='0.5 1'/>"
        );
        model.Count = count;
        model.Tell("Count");
        Assert.Equal(value, model.Object.Get<Slider>()!.Value);
    }
}
