using System.Numerics;
using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class BasicButtonTest : ViewTest
{
    private SampleViewModel Show(string button, string more = "") =>
        Show<SampleViewModel>(
            $"""
            <Template model="SampleViewModel" size="100 40"><Picture color="#808080"/>
              <{button}/><UIFunctionBinder bindFunctions="Open"/>{more}
            </Template>
            """
        );

    protected override void AddManagers(ManagerTable table) => table.Add(static _ => new Sounds());

    [Fact]
    public void A_tap_sounds_and_calls_the_view_model()
    {
        var model = Show("BasicButton soundIds='tap'");
        Stage.Tap("Page");
        Assert.Equal(["Open"], model.Called);
        Assert.Equal(["tap"], App.Get<Sounds>().Played);
    }

    [Theory]
    [InlineData(false, 0, 0)]
    [InlineData(true, 0, 1)]
    public void A_disabled_one_is_silent_or_says_so(bool allows, int taps, int disabledTaps)
    {
        var model = Show($"BasicButton allowTapWhenDisabled='{(allows ? "true" : "false")}'");
        var button = model.Object.Get<BasicButton>()!;
        var heard = 0;
        button.OnDisabledTap.Raised += () => heard++;
        button.SetInteractableState(false, false);
        Assert.Equal(0.5f, model.Object.Get<Group>()!.Alpha);
        Stage.Tap("Page");
        Assert.Equal((taps, disabledTaps), (model.Called.Count, heard));
        button.SetInteractableState(true, false);
        Stage.Tap("Page");
        Assert.Single(model.Called);
    }

    [Fact]
    public void What_a_finger_does_on_a_button_that_is_off_reaches_nobody()
    {
        var model = Show(
            "BasicButton",
            "<UIPointerEventBinder onPointerDown='Open' onPointerClick='Open' onPointerUp='Open'/>"
        );
        var button = model.Object.Get<BasicButton>()!;
        button.SetInteractableState(false, false);
        Stage.Tap("Page");
        Assert.Empty(model.Called);
        button.SetInteractableState(true, false);
        // The tap that switches it off still counts.
        button.OnTap.Raised += () => button.SetInteractableState(false, false);
        Stage.Tap("Page");
        Assert.Equal(4, model.Called.Count);
    }

    [Fact]
    public void One_that_its_tap_switches_off_turns_grey_only_where_the_answer_takes_a_while()
    {
        var model = Show("BasicButton pressedAlpha='1'");
        var button = model.Object.Get<BasicButton>()!;
        button.OnTap.Raised += () => button.SetInteractableState(false, false);
        Stage.Tap("Page");
        Stage.Run(0.2f);
        Assert.Equal((false, 1), (button.IsReactive, model.Object.Get<Group>()!.Alpha));
        button.SetInteractableState(true, false);
        Stage.Run(1);
        Assert.Equal(1, model.Object.Get<Group>()!.Alpha);
        Stage.Tap("Page");
        Stage.Run(0.5f);
        Assert.Equal(0.5f, model.Object.Get<Group>()!.Alpha);
    }

    [Fact]
    public void One_that_is_switched_off_after_a_tap_has_failed_is_grey_at_once()
    {
        var model = Show("BasicButton pressedAlpha='1'", "<UIPointerEventBinder onPointerClick='Fail'/>");
        Stage.Tap("Page");
        Assert.Contains("on purpose", Assert.Single(Stage.TakeErrors()));
        model.Object.Get<BasicButton>()!.SetInteractableState(false, false);
        Assert.Equal(0.5f, model.Object.Get<Group>()!.Alpha);
    }

    [Fact]
    public void An_answer_that_takes_time_to_read_is_pale_at_first_but_not_once_it_is_given()
    {
        var look = Show("BasicButton pressedAlpha='1'", "<ReadingTime/>").Object.Get<Group>()!;
        Stage.Run(0.5f);
        Assert.True(look.Alpha < 1);
        Stage.Run(1);
        Stage.Tap("Page");
        Stage.Run(0.1f);
        Assert.Equal(1, look.Alpha);
    }

    [Fact]
    public void The_press_shows_and_goes()
    {
        var model = Show("BasicButton useTweening='true' targetTransform='.'");
        Stage.Put("Page", finger: 0);
        Stage.Run(0.4f);
        Assert.Equal(new Vector3(0.9f), model.Object.Place.LocalScale);
        Stage.Lift(finger: 0);
        Stage.Run(0.4f);
        Assert.Equal(Vector3.One, model.Object.Place.LocalScale);
    }

    [Fact]
    public void Pulses_end_by_themselves_or_when_they_are_told()
    {
        var model = Show(
            "BasicButton pulseImage='.'",
            "<UIBasicButtonBinder pulseBindProperty='Count' interactableBindProperty='IsOpen'/>"
        );
        model.IsOpen = true;
        model.Tell("Count");
        Stage.Run(1);
        Assert.Equal(0, model.Object.Get<Picture>()!.Color.A);
        Assert.Equal(new Vector3(1.3f, 1.75f, 1), model.Object.Place.LocalScale);
        model.Count = 0;
        model.Tell("Count");
        Assert.Equal(Vector3.One, model.Object.Place.LocalScale);
    }

    [Fact]
    public void A_guarded_one_counts_a_tap_only_after_half_a_second()
    {
        var model = Show("BasicButton", "<AntiSpamTapButtonHelper/>");
        Stage.DoubleTap("Page");
        Assert.Single(model.Called);
        Stage.Run(0.5f);
        Stage.Tap("Page");
        Assert.Equal(2, model.Called.Count);

        // Its own tap hides it.
        Stage.Run(0.6f);
        model.Object.Get<BasicButton>()!.OnTap.Raised += () => model.Object.Active = false;
        Stage.Tap("Page");
        model.Object.Active = true;
        Stage.Frame();
        Stage.Tap("Page");
        Assert.Equal(4, model.Called.Count);
    }

    [Fact]
    public void What_is_switched_off_while_it_is_guarded_stays_off()
    {
        Views.Template(
            "Page",
            "<Template size='100 40'><NonDrawingGraphic/><Button/><AntiSpamTapButtonHelper/></Template>"
        );
        var button = Stage.Show("Page").Get<Button>()!;
        button.Clicked.Raised += () => button.Interactable = false;
        Stage.Tap("Page");
        Stage.Run(0.6f);
        Assert.False(button.Interactable);
    }

    [Fact]
    public void A_scheme_colours_a_button_and_a_press_darkens_it()
    {
        Views.Write("buttons/blue.json", """{ "main_color": "#3366CC" }""");
        var model = Show(
            "BasicGraphicButton normalColor='#808080' colorData='buttons/blue'><GraphicTargets><GraphicTarget text='#Word' colorSource='LoadedElementColor'/></GraphicTargets></BasicGraphicButton><UIGradient",
            "<Object name='Word' at='fill'><Label text='Play'/></Object>"
        );
        Assert.Equal(Color.White, model.Object.Find("Word")!.Get<Label>()!.Color);
        Assert.Equal(
            ["#85A3E0", "#3366CC"],
            model.Object.Get<UIGradient>()!.ColorKeys.Select(key => key.Color.ToString())
        );
        Stage.Put("Page", finger: 0);
        Stage.Run(0.2f);
        Assert.Equal("#666666", model.Object.Get<Picture>()!.Color.ToString());
        Assert.Equal("#CCCCCC", model.Object.Find("Word")!.Get<Label>()!.Color.ToString());
        Stage.Lift(finger: 0);
    }

    [Fact]
    public void A_scheme_that_is_none_is_logged_and_left_out()
    {
        Views.Write("buttons/bad.json", "{ main");
        Show("BasicGraphicButton colorData='buttons/bad'");
        Assert.StartsWith("Failed to deserialize button colors from: { main", Assert.Single(TakeErrors()));
    }

    private sealed class Sounds : ISoundSystem
    {
        public List<string> Played { get; } = [];

        public void OnAudioEvent(
            string soundEventId,
            bool stopAudio,
            float delay,
            SceneObject? position,
            float fadeTime,
            float freqMultiplier
        ) => Played.Add(soundEventId);

        public void Preload(string soundEventId) { }
    }
}
