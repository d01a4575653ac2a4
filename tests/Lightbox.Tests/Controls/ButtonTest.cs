/*
 * Taps buttons and toggles and checks their clicks, their moving parts and the signals that call
 * methods by name. The touch helpers take a position across the screen: 50 is on a newly shown
 * control and 150 beside it. Moving parts need some frames to arrive, so positions are compared
 * after a few. Many tests copy the control, because a copy has to use its own parts and targets
 * and not those it was copied from.
 */
using Lightbox;

namespace Lexaloo.Tests.Controls;

public class ButtonTest : ControlTest
{
    [Fact]
    public void A_button_tells_of_clicks_unless_it_or_a_group_above_is_off()
    {
        var button = Show<Button>();
        button.Clicked.Raised += () => Log.Add("click");
        Frame();
        Tap(50);
        Assert.Single(Log);

        // A tap while the button is off is lost and isn't made up for later, so the log stays at
        // one.
        button.Interactable = false;
        Tap(50);
        button.Interactable = true;
        var group = button.Object.Parent!.Add<Group>();
        group.Interactable = false;
        Tap(50);
        Assert.Single(Log);

        // This group cuts the button off from the disabled one above, which is still there.
        button.Object.Add<Group>().IgnoresParents = true;
        Tap(50);
        Assert.Equal(2, Log.Count);
    }

    [Fact]
    public void A_pressed_face_sinks_and_comes_back_however_quickly()
    {
        var button = Show<Button>();
        button.Face = new SceneObject("face", button.Object).Box;
        Frame();
        Press(50);
        Frame(10);
        Assert.Equal(-3, button.Face!.AnchoredPosition.Y);

        Release(50);
        // After two frames the face may still be on its way up when it is pressed again. It has to
        // return to its true place, not to where the second press found it.
        Frame(2);
        Press(50);
        Release(50);
        Frame(10);
        Assert.Equal(0, button.Face.AnchoredPosition.Y);
    }

    [Fact]
    public void A_pressed_face_comes_up_while_the_finger_is_elsewhere()
    {
        var button = Show<Button>();
        button.Face = new SceneObject("face", button.Object).Box;
        Frame();
        Press(50);
        // The finger stays down all along: leaving lifts the face, and coming back sinks it
        // without another press.
        Move(150);
        Frame(10);
        Assert.Equal(0, button.Face!.AnchoredPosition.Y);

        Move(50);
        Frame(10);
        Assert.Equal(-3, button.Face.AnchoredPosition.Y);
    }

    [Fact]
    public void A_button_that_is_copied_in_its_own_click_is_not_pressed_in_the_copy()
    {
        var button = Show<Button>();
        button.Face = new SceneObject("face", button.Object).Box;
        Button? copy = null;
        // The copy is made while the face is still down and gets no release of its own, so it has
        // to come up by itself.
        button.Clicked.Raised += () => copy = button.Object.Clone(button.Object.Parent).Get<Button>();
        Frame();
        Press(50);
        Frame(10);
        Release(50);
        Frame(10);
        Assert.Equal((0, 0), (copy!.Face!.AnchoredPosition.Y, button.Face!.AnchoredPosition.Y));
    }

    [Fact]
    public void A_signal_calls_what_a_template_wired_in_the_copy_too()
    {
        var button = Show<Button>();
        var target = button.Object.Add<Target>();
        // The calls cover a plain method, text turned into a number, a property set from an enum
        // name in another case, a property of the object itself, a name that doesn't exist and a
        // method that throws.
        button.Clicked.Calls =
        [
            new() { On = button.Object, Method = "Hear" },
            new()
            {
                On = button.Object,
                Method = "Take",
                Value = "5",
            },
            new()
            {
                On = button.Object,
                Method = "Mood",
                Value = "good",
            },
            new()
            {
                On = button.Object,
                Method = "Active",
                Value = "false",
            },
            new() { On = button.Object, Method = "Missing" },
            new() { On = button.Object, Method = "Fail" },
        ];
        var copy = button.Object.Clone(button.Object.Parent);

        // The calls go to the copy's own object, so the first target keeps its empty state. A call
        // that fails doesn't stop the next: "Missing" is logged and "Fail" still runs.
        copy.Get<Button>()!.Clicked.Raise();
        Assert.Equal("heard 5 Good", copy.Get<Target>()!.ToString());
        Assert.False(copy.Active);
        Assert.Equal("  Bad", target.ToString());
        Assert.Collection(
            TakeErrors(),
            error => Assert.Contains("Missing", error),
            error => Assert.StartsWith("InvalidOperationException: on purpose (", error)
        );
    }

    [Fact]
    public void A_call_may_name_the_class_of_the_component_that_it_means()
    {
        var (first, second) = (Show<Target>(), Show<OtherTarget>());
        var other = first.Object.Add<OtherTarget>();
        var signal = new Signal();
        // The first object has Hear on both components, and the class name chooses. The second has
        // only OtherTarget, so "Target.Hear" is an error and no other Hear is taken instead.
        signal.Calls =
        [
            new() { On = first.Object, Method = "OtherTarget.Hear" },
            new() { On = second.Object, Method = "Target.Hear" },
        ];
        signal.Raise();
        Assert.Equal((1, 0), (other.Heard, second.Heard));
        Assert.Equal("  Bad", first.ToString());
        Assert.Contains("no Target.Hear", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_signal_with_a_value_gives_it_to_methods_that_take_it()
    {
        var target = Show<Target>();
        // The call has no value of its own, so it gets the 7 that is raised.
        var signal = new Signal<int> { Calls = [new() { On = target.Object, Method = "Take" }] };
        // An exception in one listener is logged and keeps neither the wired call nor the next
        // listener from running.
        signal.Raised += value => throw new InvalidOperationException("on purpose");
        signal.Raised += value => Log.Add($"{value}");

        signal.Raise(7);
        Assert.Equal(" 7 Bad", target.ToString());
        Assert.Equal(["7"], Log);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void A_toggle_tells_of_each_change_unless_it_is_set_quietly()
    {
        var toggle = Show<Toggle>();
        toggle.Mark = new SceneObject("mark", toggle.Object);
        toggle.Knob = new SceneObject("knob", toggle.Object).Box;
        toggle.Travel = 20;
        var copy = toggle.Object.Clone(toggle.Object.Parent).Get<Toggle>()!;
        copy.Changed.Raised += value => Log.Add($"{value}");
        // The copy is moved aside so that the tap at 150 hits it and not the first toggle.
        copy.Box!.AnchoredPosition = new(100, 0);
        Assert.False(copy.Mark!.Active);

        Frame();
        Tap(150);
        Frame(10);
        Assert.True(copy.Checked && copy.Mark.Active);
        Assert.Equal(20, copy.Knob!.AnchoredPosition.X);

        // The tap has logged the first True. The quiet change logs nothing, and neither does
        // setting the value it already has.
        copy.SetQuietly(false);
        copy.Checked = true;
        copy.Checked = true;
        copy.Checked = false;
        Assert.Equal(["True", "True", "False"], Log);
    }

    /// <summary>
    /// Bad is the zero value, so an untouched target shows it.
    /// </summary>
    public enum Moods
    {
        Bad,
        Good,
    }

    public sealed class Target : Component
    {
        private string _heard = "";
        private int? _taken;

        public Moods Mood { get; set; }

        public void Hear() => _heard = "heard";

        public void Take(int value) => _taken = value;

        public void Fail() => throw new InvalidOperationException("on purpose");

        /// <summary>
        /// Parts that are not set leave only their spaces, so an untouched target reads "  Bad".
        /// </summary>
        public override string ToString() => $"{_heard} {_taken} {Mood}";
    }

    public sealed class OtherTarget : Component
    {
        public int Heard { get; private set; }

        public void Hear() => Heard++;
    }

    [Fact]
    public void A_copy_of_a_checked_toggle_has_its_knob_where_that_has_it()
    {
        var toggle = Show<Toggle>();
        toggle.Knob = new SceneObject("knob", toggle.Object).Box;
        toggle.Travel = 20;
        var live = toggle.Object.Clone(toggle.Object.Parent).Get<Toggle>()!;
        live.Checked = true;
        Frame(10);
        // The knob is already at 20 when it is copied. The copy has to know that as the checked
        // place, or unchecking would not bring it back to 0.
        var copy = live.Object.Clone(toggle.Object.Parent).Get<Toggle>()!;
        Assert.Equal(20, copy.Knob!.AnchoredPosition.X);
        copy.Checked = false;
        Frame(10);
        Assert.Equal(0, copy.Knob.AnchoredPosition.X);

        var made = Show<Toggle>();
        (made.Knob, made.Travel) = (new SceneObject("knob", made.Object).Box, 20);
        Frame();
        made.Checked = true;
        // This toggle is no copy itself and is copied soon after its change; the copy's knob is at
        // 20 without a frame of its own.
        Frame(5);
        copy = made.Object.Clone(made.Object.Parent).Get<Toggle>()!;
        Assert.Equal(20, copy.Knob!.AnchoredPosition.X);
    }
}
