/*
 * Checks labels that change with time: numbers that roll towards a new value and timers that ask
 * another binder to write its text again. Rolling numbers move with Stage.Run, while timers follow
 * the clock that App.Skip moves. Where a timer is tested alone, a ProbeBinder stands as its
 * target, and the number of "bind" entries it heard is the number of ticks.
 */
using Brisko.Core.Util;

namespace Lexaloo.Tests.Ui;

public sealed class MovingLabelsTest : ViewTest
{
    private SampleViewModel Show(string binders) =>
        Show<SampleViewModel>($"<Template model='SampleViewModel' size='200 40'><Label/>{binders}</Template>");

    [Fact]
    public void A_number_counts_on_to_the_newest()
    {
        var model = Show(
            "<UILabelRollupBinder bindProperty='Coins' rollupDuration='1' bindEvents='Start' suffix='Text'/>"
        );
        // The first value shows without counting, and suffix names a property, so the text ends
        // with the "Ann" of Text.
        Assert.Equal("12,345Ann", Stage.Text("Page"));
        model.Coins = 22345;
        model.Tell("Coins");
        Stage.Run(0.5f);
        var half = Stage.Text("Page");
        // Halfway from 12,345 to 22,345 is 17,345. Only the start is compared, since the exact
        // digits depend on the frame length.
        Assert.StartsWith("17,", half);
        model.Coins = 0;
        model.Tell("Coins");
        // A new target starts from the number on show, so the text must not jump before time
        // passes.
        Assert.Equal(half, Stage.Text("Page"));
        Stage.Run(1.1f);
        Assert.Equal("0Ann", Stage.Text("Page"));
    }

    [Fact]
    public void Any_kind_of_number_can_count()
    {
        var model = Show("<UILabelRollupBinder bindProperty='Seconds' bindEvents='Start'/>");
        model.Seconds = 7;
        model.Tell("Seconds");
        Stage.Run(0.1f);
        Assert.Equal("7", Stage.Text("Page"));
    }

    /// <summary>
    /// The last number is the second at which the largest shown parts first change. 5000 seconds
    /// are 1 h 23 min 20 s: counting down, the hour changes after 1401 seconds (3599 left), the
    /// minute after 21 (4979 left) and the second after 1. Counting up, the hour changes after
    /// 2200, at 7200. A full hour such as 3600 loses its hour after a single second.
    /// </summary>
    [Theory]
    [InlineData(5000, 1, false, 1401)]
    [InlineData(5000, 2, false, 21)]
    [InlineData(5000, 3, false, 1)]
    [InlineData(5000, 1, true, 2200)]
    [InlineData(3600, 1, false, 1)]
    [InlineData(7200, 1, false, 1)]
    [InlineData(7200, 1, true, 3600)]
    [InlineData(5000, 4, false, 1)]
    public void A_time_is_written_again_when_what_shows_of_it_changes(int seconds, int parts, bool up, int next)
    {
        Views.Template(
            "Page",
            $"""
            <Template model="SampleViewModel"><ProbeBinder target="."/>
              <UITimerBinder target="." timerProperty="Seconds" targetTimerPartLimit="{parts}" bindEvents="Start"
                  isIncreasing="{(up ? "true" : "false")}"/>
            </Template>
            """
        );
        // Seconds is set before Initialize, so the timer starts from this value and no
        // notification is needed.
        var page = Stage.Show("Page", page => page.Get<SampleViewModel>()!.Seconds = seconds);
        page.Get<SampleViewModel>()!.Initialize();
        var target = page.Get<ProbeBinder>()!;
        // Off and on again, it must not tick twice.
        page.Active = false;
        page.Active = true;
        // Stops half a second early to show that nothing ticks too soon. The next skip of 1 second
        // crosses the change, and exactly one bind must follow.
        App.Skip(TimeSpan.FromSeconds(next - 0.5));
        Assert.Empty(target.Heard);
        App.Skip(TimeSpan.FromSeconds(1));
        Assert.Equal(["bind"], target.Heard);
        // What changed meanwhile shows at once.
        page.Active = false;
        App.Skip(TimeSpan.FromHours(1.2));
        page.Active = true;
        // However many changes were missed while hidden, they lead to one bind on return.
        Assert.Equal(["bind", "bind"], target.Heard);
    }

    [Fact]
    public void A_countdown_finds_its_label_behind_other_binders()
    {
        // Provides the texts that the label binder looks up, and is disposed when the test ends.
        using var texts = new TestTexts();
        // The timer names no property. It has to pass over the colour binder, find the label
        // binder on the same object and take Seconds from its replacement of type Timer.
        var model = Show(
            """
            <UIColorSwitchBinder stateProperty='IsOpen'><Colors><StateColorPair state='True' color='#FF0000'/></Colors></UIColorSwitchBinder>
            <UILocLabelBinder locKey='x'>
              <BindProperties><LocReplacement replacementKey='time' propertyName='Seconds' type='Timer' timerPartLimit='2'/></BindProperties>
            </UILocLabelBinder>
            <UITimerBinder target='.' detectPropertyFromLocLabel='true'/>
            """
        );
        model.Seconds = 100;
        model.TellEverything();
        var before = Stage.Text("Page");
        // Changed without Tell, so only the tick of the timer can bring the new value into the
        // label.
        model.Seconds = 99;
        App.Skip(TimeSpan.FromSeconds(1));
        Assert.NotEqual(before, Stage.Text("Page"));
    }

    [Fact]
    public void A_countdown_ends_with_its_last_second()
    {
        var model = Show(
            "<ProbeBinder target='.'/><UITimerBinder target='.' timerProperty='Seconds' bindEvents='Start'/>"
        );
        model.Seconds = 3;
        model.Tell("Seconds");
        // Twenty steps of 0.5 seconds make 10 seconds, far beyond the end. Just three binds may
        // follow, for 2, 1 and 0 seconds left.
        for (var i = 0; i < 20; i++)
            App.Skip(TimeSpan.FromSeconds(0.5));
        Assert.Equal(3, model.Object.Get<ProbeBinder>()!.Heard.Count(heard => heard == "bind"));
    }

    [Fact]
    public void A_countdown_goes_on_when_somebody_puts_the_clock_back()
    {
        var model = Show(
            "<ProbeBinder target='.'/><UITimerBinder target='.' timerProperty='Seconds' bindEvents='Start'/>"
        );
        model.Seconds = 50;
        model.Tell("Seconds");
        // The clock now runs two hours behind. A timer that waited for a fixed moment of the old
        // clock would stay silent for those two hours.
        TimeUtil.Clock = new TurnedClock(App.Clock, TimeSpan.FromHours(-2));
        App.Skip(TimeSpan.FromSeconds(1));
        Assert.Contains("bind", model.Object.Get<ProbeBinder>()!.Heard);
    }
}
