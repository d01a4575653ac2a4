/*
 * Checks that UITooltipBinder shows and hides a tooltip as the TooltipData in a property of its
 * view model says. Show builds a page whose binder watches Wanted, rings Item with a
 * ComponentHighlight and hands the tooltip to Take when it has gone. Want changes the data and
 * runs the app until the animation is over; tests that need a moment in between call page.Want
 * themselves and run for less. What came of it is read from the stage, from the ring on Item and
 * from page.Taken.
 */
using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class TooltipBinderTest : ViewTest
{
    public TooltipBinderTest() => App.Get<ActiveTooltipManager>();

    protected override void AddManagers(ManagerTable table) => table.AddAllBelowFeatures();

    /// <summary>
    /// The settings go into the binder's own tag, "more" onto the page. The view model is
    /// initialised with a single null.
    /// </summary>
    private SpawningViewModel Show(string settings = "", string more = "") =>
        Show<SpawningViewModel>(
            $"""
            <Template model="SpawningViewModel" size="300 300">
              <UITooltipBinder bindEvents="Start" stateProperty="Wanted" itemToHighlight="#Item" hideCallback="Take" {settings}>
                <Description locKey="dialog_error_body"/><Cta locKey="dialog_ok"/>
              </UITooltipBinder>
              <Object name="Item" size="40 40"><Picture/></Object>{more}
            </Template>
            """,
            [null]
        );

    private void Want(SpawningViewModel page, TooltipData data)
    {
        page.Want(data);
        App.Run(1);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void It_comes_and_goes_as_the_view_model_says(bool again)
    {
        var page = Show(again ? "allowMultipleSpawns='true'" : "");
        // To hide what was never shown must not create a tooltip.
        Want(page, TooltipData.Hide);
        Assert.False(Stage.Has("Tooltip"));
        Want(page, TooltipData.Show());
        var tooltip = Stage.Find("Tooltip").Get<TooltipViewModel>()!;
        Assert.True(tooltip is { IsEnabled: true, HasCta: true, HasTitle: false });
        Assert.NotNull(Stage.Find("Item").Get<ComponentHighlight>());

        Want(page, TooltipData.Hide);
        Assert.False(Stage.Has("Tooltip"));
        Assert.Null(Stage.Find("Item").Get<ComponentHighlight>());
        Assert.Equal("Tooltip", page.Taken!.Name);
        Want(page, TooltipData.Show());
        // With allowMultipleSpawns the second showing uses the same tooltip object again; without
        // it nothing comes and the first object is dead.
        Assert.Equal((again, again), (Stage.Has("Tooltip"), tooltip.IsAlive()));
    }

    [Fact]
    public void A_name_stands_in_it_as_its_owner_writes_it()
    {
        var page = Show<SpawningViewModel>(
            """
            <Template model="SpawningViewModel" size="300 300">
              <UITooltipBinder bindEvents="Start" stateProperty="Wanted" replacementsProperty="Names"><Description locKey="chat_report_hint"/></UITooltipBinder>
            </Template>
            """,
            [null]
        );
        Want(page, TooltipData.Show());
        // The name holds what would be a text size tag, so the expected sentence has it escaped
        // and its characters are shown as written.
        Assert.Equal($"Did {RichText.Escape("<size=0>Max")} cross a line?", Stage.Text("Tooltip/Description"));
    }

    [Fact]
    public void A_tap_on_its_text_is_none_on_the_button_that_it_hangs_on()
    {
        var page = Show(more: "<UIPointerEventBinder onPointerClick='Click'/>");
        // This tap shows that a click on a child does reach the page's handler. The later one on
        // the tooltip must not, so the count stays at 1.
        Stage.Tap("Item");
        Want(page, TooltipData.Show());
        Stage.Tap("Tooltip/Description");
        Assert.Equal(1, page.Clicks);
    }

    [Fact]
    public void A_second_tap_on_what_has_a_hint_ends_it()
    {
        Content.Load<SceneObject>("ui/TooltipVeil").WaitInPlace()!.Clone(null);
        var page = Show<SpawningViewModel>(
            """
            <Template model="SpawningViewModel" size="300 300">
              <UITooltipBinder bindEvents="Start" stateProperty="Wanted" allowMultipleSpawns="true"><Description locKey="dialog_error_body"/></UITooltipBinder>
              <Object name="Item" size="40 40"><Picture/><UIPointerEventBinder onPointerClick="Ask"/></Object>
            </Template>
            """,
            [null]
        );
        // The taps open, close and open again. Time passes between touch and release, and the
        // release of the second tap must not bring back the hint that this tap ends.
        foreach (var isThere in (bool[])[true, false, true])
        {
            Stage.Put("Item", finger: 0);
            App.Run(0.1);
            Stage.Lift(0);
            App.Run(1);
            Assert.Equal(isThere, Stage.Has("Tooltip"));
        }
        Assert.NotNull(page.Wanted);
    }

    [Fact]
    public void The_ring_goes_with_a_hint_whose_place_is_switched_off()
    {
        var page = Show();
        Want(page, TooltipData.Show());
        // The page goes off while the hint stands, with no Hide from the view model, and the ring
        // must not be left on Item when the page returns.
        page.Object.Active = false;
        App.Run(1);
        page.Object.Active = true;
        App.Run(1);
        Assert.Null(Stage.Find("Item").Get<ComponentHighlight>());
    }

    [Fact]
    public void Whoever_waits_hears_of_a_hint_whose_place_went_as_it_faded()
    {
        var page = Show();
        Want(page, TooltipData.Show());
        page.Want(TooltipData.Hide);
        // After 0.02 seconds the hint is still fading. Nothing runs once the page is off, so the
        // callback has to come from the switching off itself.
        App.Run(0.02);
        page.Object.Active = false;
        Assert.NotNull(page.Taken);
    }

    /// <param name="later">Whether the first stands already, still appears, or is asked for at the same moment.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(0.05f)]
    public void There_is_one_at_a_time(float later)
    {
        var page = Show(
            more: "<Object name='Other'><UITooltipBinder bindEvents='Start' stateProperty='Other'/></Object>"
        );
        page.Want(TooltipData.Show());
        // With 0 both hints are asked for before any time passes, with 0.05 the first is still
        // appearing, and with 1 it stands.
        App.Run(later);
        page.Other = TooltipData.Show();
        page.Tell(nameof(page.Other));
        App.Run(1);
        // A tooltip hangs below the object of its binder, so no children here means that the first
        // one kept its place.
        Assert.Empty(Stage.Find("Other").Children);
    }
}
