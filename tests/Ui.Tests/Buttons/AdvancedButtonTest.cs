/*
 * Checks the advanced button: its look in each state, disabling, repeating while held, giving way
 * to a scrolling list, and the checkbox built on it. Show makes a button with two images, of which
 * Now carries the visible colour and scale, and a binder that calls Open on release. Touches go
 * through the stage, so the order of Put, Move and Lift matters, and gradual changes need
 * Stage.Run.
 */
using System.Numerics;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class AdvancedButtonTest : ViewTest
{
    private (SampleViewModel Model, AdvancedButton Button) Show(
        string settings = "",
        string binder = "",
        string more = ""
    )
    {
        var model = Show<SampleViewModel>(
            $"""
            <Template model="SampleViewModel" size="100 40">
              <AdvancedButton activeStateImage="#Now" nextStateImage="#Next" container="#Now" {settings}>
                <DefaultState color="#FF0000"/><PressedState color="#00FF00" scale="0.5 0.5 1"/><DisabledState color="#0000FF"/>
              </AdvancedButton>
              <UIAdvancedButtonBinder releasedAction="Open" {binder}/>{more}
              <Object name="Now" at="fill"><Picture/></Object><Object name="Next" at="fill"><Picture enabled="false"/></Object>
            </Template>
            """
        );
        return (model, model.Object.Get<AdvancedButton>()!);
    }

    /// <summary>
    /// Looks the picture up on each read, so it reflects the current state and not the one at the
    /// start.
    /// </summary>
    private Color Color => Stage.Find("Now").Get<Picture>()!.Color;

    [Fact]
    public void Each_state_has_its_look()
    {
        var (model, button) = Show();
        Assert.Equal(new(255, 0, 0), Color);
        Stage.Put("Page", finger: 0);
        // Gives the change to the pressed look time to finish before colour and scale are
        // compared.
        Stage.Run(0.2f);
        Assert.Equal((new Color(0, 255, 0), 0.5f), (Color, Stage.Find("Now").Place.LocalScale.X));
        Stage.Lift(finger: 0);
        Assert.Equal(["Open"], model.Called);
        button.IsDisabled = true;
        // No time passes after the button is disabled, so this look has to appear at once.
        Assert.Equal(new(0, 0, 255), Color);
        Stage.Tap("Page");
        // Still the one call from the earlier release, so the tap on the disabled button added
        // none.
        Assert.Single(model.Called);
    }

    [Fact]
    public void The_view_model_switches_it_off()
    {
        var (model, button) = Show(binder: "bindEvents='Start'", more: "");
        Assert.False(button.IsDisabled);
        var binder = model.Object.Get<UIAdvancedButtonBinder>()!;
        // IsOpen is false and Inverse turns that round, so the button becomes disabled. The
        // setting arrives after the first bind, which is why ForceBind must follow.
        binder.ButtonDisabledOn = new() { BindEvent = new("IsOpen", -1), Inverse = true };
        binder.ForceBind();
        Assert.True(button.IsDisabled);
    }

    [Fact]
    public void A_held_press_repeats()
    {
        var (_, button) = Show("enableHoldPress='true'");
        var held = 0;
        button.OnHeld.Raised += () => held++;
        Stage.Hold("Page", 0.35f);
        // A hold of 0.35 seconds ends before the first repeat.
        Assert.Equal(0, held);
        Stage.Hold("Page", 0.75f);
        // The counter runs across both holds, but the first added nothing, so all three repeats
        // come from these 0.75 seconds.
        Assert.Equal(3, held);
    }

    [Fact]
    public void A_drag_is_no_tap_and_moves_the_list_around_it()
    {
        Views.Template(
            "Cell",
            """
            <Template size="100 40"><AdvancedButton activeStateImage="#Now" nextStateImage="#Next"/>
              <Object name="Now" at="fill"><Picture/></Object><Object name="Next" at="fill"><Picture enabled="false"/></Object>
            </Template>
            """
        );
        // The content is 500 high in a view of 100, which leaves the list room to scroll.
        Views.Template(
            "Page",
            """
            <Template size="100 100"><Clip2D/><LiteScrollRect viewport="." contents="#All"/>
              <Object name="All" at="stretch-top" size="0 500"><Use template="Cell" at="top" pos="0 -50"/></Object>
            </Template>
            """
        );
        var list = Stage.Show("Page").Get<LiteScrollRect>()!;
        var (inside, outside) = (0, 0);
        var button = Stage.Find("Cell").Get<AdvancedButton>()!;
        button.OnReleased.Raised += () => inside++;
        button.OnReleasedOutside.Raised += () => outside++;
        Stage.Drag("Cell", new Vector2(0, 40));
        Assert.True(list.Offset > 20);
        // Once the list takes over the drag, the button reports a release outside, even though the
        // finger went down on it.
        Assert.Equal((0, 1), (inside, outside));
        // Ends any remaining motion first, as the list could otherwise drift away from 0 again.
        list.Stop();
        list.MoveTo(0);
        Stage.Put("Cell", finger: 0);
        Stage.Move(new(0, 10), finger: 0);
        // Hidden with the finger still down. The lift must count neither inside nor outside, and
        // no half-finished press may block the tap that comes later.
        button.Object.Active = false;
        Stage.Lift(finger: 0);
        button.Object.Active = true;
        list.Stop();
        list.MoveTo(0);
        Stage.Tap("Cell");
        // Inside is 1 from the last tap alone, and outside is still 1 from the first drag.
        Assert.Equal((1, 1), (inside, outside));
    }

    [Fact]
    public void A_checkbox_changes_sides_with_each_tap()
    {
        var (model, _) = Show(
            more: """
            <AdvancedButtonCheckbox enabledImage="#Tick" disabledImage="#Empty"/>
            <Object name="Tick"><Picture/></Object><Object name="Empty"><Picture/></Object>
            """
        );
        var (tick, empty) = (Stage.Find("Tick").Get<Picture>()!, Stage.Find("Empty").Get<Picture>()!);
        // The box starts unchecked, so only the Empty picture is enabled.
        Assert.Equal((false, true), (tick.Enabled, empty.Enabled));
        Stage.Tap("Page");
        Assert.Equal((true, false), (tick.Enabled, empty.Enabled));
        // Setting the value from code must switch the pictures just as a tap does.
        model.Object.Get<AdvancedButtonCheckbox>()!.Checked.Value = false;
        Assert.Equal((false, true), (tick.Enabled, empty.Enabled));
    }
}
