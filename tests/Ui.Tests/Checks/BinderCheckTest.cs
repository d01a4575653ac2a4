using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

public sealed class BinderCheckTest : ViewTest
{
    [Theory]
    [InlineData("shown='Gone'", "error: SampleViewModel has no property Gone")]
    [InlineData("shown='Hidden[1]'", "error: SampleViewModel has no property Hidden")]
    [InlineData(
        "shown='Text[x]'",
        "error: \"Text[x]\" should be the name of a property, or of one element of it, as in Scores[2]"
    )]
    [InlineData("chosen='Gone'", "error: SampleViewModel has no function Gone")]
    [InlineData("chosen='Open'", "error: SampleViewModel.Open should take (Int32)")]
    [InlineData("target=''", "error: ProbeBinder needs Target")]
    public void A_wrong_name_is_found_with_its_line(string setting, string problem)
    {
        var target = setting.StartsWith("target", StringComparison.Ordinal) ? "" : "target='.' " + setting;
        Views.Template(
            "Page",
            $"<Template model='SampleViewModel'>\n<ProbeBinder bindEvents='Start' {target}/>\n</Template>"
        );
        Assert.Equal([$"Page(2): {problem}"], Views.Check());
    }

    [Theory]
    [InlineData("IsOpen", "true", "IsOpen is never true: True, False")]
    [InlineData("Mood", "Angry", "Mood is never Angry: Calm, Glad")]
    [InlineData("Count", "17", null)]
    public void A_state_that_never_comes_is_found(string property, string state, string? problem)
    {
        Views.Template(
            "Page",
            $"""
            <Template model="SampleViewModel"><UIStateSwitchBinder stateProperty="{property}" bindEvents="Start">
              <Array><StateObjectArrayPair state="{state}" gameObjects="."/></Array></UIStateSwitchBinder>
            </Template>
            """
        );
        Assert.Equal(problem is null ? [] : [$"Page(1): error: {problem}"], Views.Check());
    }

    [Theory]
    [InlineData("<Picture/><UIColorBinder bindProperty='Count'/>", "Count gives Int32, and BindProperty needs Color")]
    [InlineData("<UIAlphaBinder bindProperty='Text'/>", "Text gives String, and BindProperty needs Single")]
    [InlineData("<UIAlphaBinder bindProperty='Count'/>", null)]
    public void A_property_of_another_type_is_found(string binder, string? problem)
    {
        Views.Template("Page", $"<Template model='SampleViewModel'>{binder}</Template>");
        Assert.Equal(problem is null ? [] : [$"Page(1): error: SampleViewModel.{problem}"], Views.Check());
    }

    [Fact]
    public void A_part_without_a_view_model_is_checked_where_it_is_used()
    {
        Views.Template("Part", "<Template><ProbeBinder target='.' bindEvents='Start' shown='Count'/></Template>");
        Views.Template("Good", "<Template model='SampleViewModel'><Use template='Part'/></Template>");
        Views.Template("Bad", "<Template model='OtherViewModel'><Use template='Part'/></Template>");
        Assert.Equal(["Part(1): error: OtherViewModel has no property Count (used in Bad)"], Views.Check());
    }

    [Theory]
    [InlineData(
        "<UIAlphaSwitchBinder stateProperty='IsOpen' snapOn='true'/>",
        "SnapOn has no effect with this DisableWhenTransparent"
    )]
    [InlineData("<UIAlphaSwitchBinder stateProperty='IsOpen' snapOn='true' disableWhenTransparent='true'/>", null)]
    [InlineData("<UIGradient colorAngle='45'/>", "ColorAngle has no effect with this GradientType")]
    [InlineData("<UIGradient colorAngle='45' gradientType='Angle'/>", null)]
    [InlineData(
        "<UILocLabelBinder><BindProperties><LocReplacement propertyName='Text' timerPartLimit='2'/></BindProperties></UILocLabelBinder>",
        "TimerPartLimit has no effect with this Type"
    )]
    public void A_setting_without_effect_is_a_warning(string component, string? problem)
    {
        Views.Template("Page", $"<Template model='SampleViewModel'><Label/>{component}</Template>");
        Assert.Equal(problem is null ? [] : [$"Page(1): warning: {problem}"], Views.Check());
    }

    [Fact]
    public void A_view_model_that_nobody_would_look_at_is_found()
    {
        Views.Template("Page", "<Template model='ForgetfulViewModel'/>");
        Assert.Equal(["Page(1): error: ForgetfulViewModel has [Observe], but doesn't support it"], Views.Check());
    }

    private sealed class ForgetfulViewModel : ViewModelBase
    {
        [Observe(ObserveFrequency.Second)]
        public int Count => 1;
    }
}
