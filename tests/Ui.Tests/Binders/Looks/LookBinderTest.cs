/*
 * Binds the looks of a page to LookViewModel: alpha, colours, fills, gradients, lines and
 * particles. A test shows its markup, sets a property, calls Tell so that the binder reads it
 * again, and where there is a transition lets the stage run for part of it before looking at the
 * result. Values written in the template matter too, as a binder may fall back on them.
 */
using System.Numerics;
using Brisko.ObservableFramework;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class LookBinderTest : ViewTest
{
    private LookViewModel Show(string content) =>
        Show<LookViewModel>($"<Template model='LookViewModel' size='100 50'>{content}</Template>");

    [Fact]
    public void An_alpha_fades_and_hides_its_object_when_nothing_is_seen()
    {
        var model = Show(
            """
            <Object name="Hint"><Picture/><Group/>
              <UIAlphaBinder bindProperty="Share" bindEvents="Start" duration="1" disableWhenTransparent="true"/></Object>
            """
        );
        var hint = model.Object.Children[0];
        Stage.Run(1.1f);
        // Half of 255, rounded up, once the fade of one second is over.
        Assert.Equal(128, hint.Get<Picture>()!.Color.A);
        model.Share.Value = 0;
        model.Tell("Share");
        Stage.Run(0.5f);
        // Halfway through the fade the object has to stay active, or the rest of it wouldn't be
        // seen; it is switched off when the fade has ended.
        Assert.True(hint.Active);
        Stage.Run(0.6f);
        Assert.False(hint.Active);
        model.Share.Value = 1;
        model.Tell("Share");
        // Active before any time has passed, since a fade in must be visible from its start.
        Assert.True(hint.Active);
    }

    /// <summary>
    /// Without a fallback the last colour stays; SetDefault returns to #111111 from the template;
    /// DisableTarget keeps the colour and switches the picture off, until a colour comes again.
    /// </summary>
    [Theory]
    [InlineData("", "#FF0000", true)]
    [InlineData("fallbackBehavior='SetDefault'", "#111111", true)]
    [InlineData("fallbackBehavior='DisableTarget'", "#FF0000", false)]
    public void Without_a_colour_a_graphic_does_what_it_was_told(string fallback, string color, bool isEnabled)
    {
        var model = Show(
            $"<Picture color='#111111'/><UIColorBinder bindProperty='Tint' bindEvents='Start' {fallback}/>"
        );
        var picture = model.Object.Get<Picture>()!;
        Assert.Equal("#FF0000", picture.Color.ToString());
        model.Tint = null;
        model.Tell("Tint");
        Assert.Equal((color, isEnabled), (picture.Color.ToString(), picture.Enabled));
        model.Tint = Color.White;
        model.Tell("Tint");
        Assert.True(picture.Enabled);
    }

    [Fact]
    public void Fills_gradients_lines_and_buttons_follow()
    {
        var model = Show(
            """
            <Picture shape="Filled"/><UIGradient/><Line/><BasicGraphicButton/>
            <UIFillBinder bindProperty="Share" bindEvents="Start" transitionDuration="1"/>
            <UIGradientBinder gradientColorsProperty="Keys" gradientTypeProperty="Way" bindEvents="Start"/>
            <UILineRendererBinder positionsProperty="Points" colorProperty="Tint" bindEvents="Start" worldSpace="false"/>
            <UIButtonColorBinder bindButtonColorProperty="Scheme" bindEvents="Start"/>
            """
        );
        var at = model.Object;
        Assert.Equal(0.5f, at.Get<Picture>()!.Fill);
        model.Share.Value = 1;
        model.Tell("Share");
        Stage.Run(0.5f);
        // From 0.5 to 1 in one second, so half a second gives about 0.75. The first value above
        // came without a transition.
        Assert.InRange(at.Get<Picture>()!.Fill, 0.7f, 0.8f);
        Assert.Equal(UIGradient.Type.Vertical, at.Get<UIGradient>()!.GradientType);
        Assert.Equal(2, at.Get<Line>()!.Points.Count);
        Assert.Equal("#3366CC", at.Get<BasicGraphicButton>()!.ButtonColors!.MainColor.ToString());
    }

    [Fact]
    public void A_bar_that_begins_empty_fills_once_up_to_its_first_value()
    {
        var model = Show(
            """
            <Picture shape="Filled"/>
            <UIFillBinder bindProperty="Share" transitionDuration="1" beginsEmpty="true"/>
            """
        );
        var picture = model.Object.Get<Picture>()!;
        // Here the first value is eased as well, and telling the same value again later must not
        // start from empty once more.
        Assert.InRange(picture.Fill, 0, 0.1f);
        Stage.Run(2);
        Assert.Equal(0.5f, picture.Fill);
        model.Tell("Share");
        Assert.Equal(0.5f, picture.Fill);
    }

    [Fact]
    public void A_number_chooses_the_colour_to_which_a_text_fades()
    {
        var model = Show(
            "<Label color='#000000'/><UITextColorLerpBinder bindProperty='Index' colors='#000000 #FFFFFF' bindEvents='Start' delaySeconds='0.5'/>"
        );
        var label = model.Object.Get<Label>()!;
        model.Index = 1;
        model.Tell("Index");
        Stage.Run(0.4f);
        // Still within the delay of 0.5. At 1.0 the fade has run for half a second and R is about
        // half of 255.
        Assert.Equal(0, label.Color.R);
        Stage.Run(0.6f);
        Assert.InRange(label.Color.R, 115, 140);
        // There are two colours, so 7 is past the end; the text still turns white, like the last
        // one.
        model.Index = 7;
        model.Tell("Index");
        Stage.Run(0.6f);
        Assert.Equal(255, label.Color.R);
    }

    [Fact]
    public void Particles_fly_while_they_should()
    {
        var model = Show(
            "<Particles autoPlay='false' loop='true'/><UIParticleBinder particles='.' shouldPlayProperty='IsOn'/>"
        );
        var particles = model.Object.Get<Particles>()!;
        model.IsOn = true;
        model.Tell("IsOn");
        Assert.True(particles.IsEmitting);
        model.IsOn = false;
        model.Tell("IsOn");
        Assert.False(particles.IsEmitting);
    }

    public sealed class LookViewModel : ViewModelBase
    {
        public Observable<float> Share { get; } = new(0.5f);
        public Color? Tint { get; set; } = new(255, 0, 0);
        public string Scheme => "#3366CC";
        public GradientColorKey[] Keys => [new(0, Color.White), new(1, Color.Black)];
        public UIGradient.Type Way => UIGradient.Type.Vertical;
        public List<Vector3> Points => [Vector3.Zero, Vector3.One];
        public int Index { get; set; }
        /// <summary>
        /// Hides a member of the same name in the base class; the binder has to find this one.
        /// </summary>
        public new bool IsOn { get; set; }

        /// <summary>
        /// The plain properties don't announce a change, so a test must call this after setting
        /// one.
        /// </summary>
        public void Tell(string name) => NotifyPropertyChanged(name);
    }
}
