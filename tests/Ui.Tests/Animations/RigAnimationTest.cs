/*
 * Drives clips on a puppet through a sequencer and a controller, and picks its skin through a
 * bound property. The constructor shows a page with clips a, b and c, whose cues call
 * Prompter.Begin with the clip's name, so the shared list _begun tells which clips have started
 * and in what order. Time passes when a test calls Puppet.Advance or Stage.Run, and the list is
 * compared after that. The skin test builds a page of its own.
 */
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class RigAnimationTest : ViewTest
{
    private readonly SceneObject _page;
    private readonly Puppet _puppet;
    private readonly List<string> _begun;

    public RigAnimationTest()
    {
        Views.Template("Page", """<Template size="10 10"><Picture/><Puppet/></Template>""");
        _page = Stage.Show("Page");
        _begun = _page.Add<Prompter>().Begun;
        _puppet = _page.Get<Puppet>()!;
        _puppet.Clips = [Make("a", 1), Make("b", 0.5f), Make("c", 1)];
    }

    /// <summary>
    /// In sequence a fills 0 to 1, b waits 0.2 and fills 1.2 to 1.7, and c follows at 1.7; the
    /// seconds 1.1, 1.6 and 1.8 fall between these starts. In parallel b has begun by 0.3, while
    /// a's second is still running, and c by 0.8.
    /// </summary>
    [Theory]
    [InlineData(false, 1.1f, "a")]
    [InlineData(false, 1.6f, "a b")]
    [InlineData(false, 1.8f, "a b c")]
    [InlineData(true, 0.3f, "a b")]
    [InlineData(true, 0.8f, "a b c")]
    public void Steps_follow_each_other_once(bool parallel, float seconds, string begun)
    {
        var ends = 0;
        var sequencer = _page.Add<RigAnimationSequencer>();
        sequencer.Parallel = parallel;
        sequencer.Animations =
        [
            new() { AnimName = "a" },
            new() { AnimName = "none" },
            new() { AnimName = "b", Delay = 0.2f },
            new() { AnimName = "c" },
        ];
        sequencer.OnComplete.Raised += () => ends++;
        sequencer.Play();
        // Playing again during a run must change nothing: the list holds one a and the end is
        // counted once.
        sequencer.Play();
        _puppet.Advance(seconds);
        Assert.Equal(begun, string.Join(' ', _begun));
        _puppet.Advance(5);
        Assert.Equal(("a b c", 1), (string.Join(' ', _begun), ends));
    }

    [Fact]
    public void Without_a_step_the_end_is_told_at_once()
    {
        var ends = 0;
        var sequencer = _page.Add<RigAnimationSequencer>();
        sequencer.Animations = [new() { AnimName = "none" }];
        // Attached before Play, because with no clip to wait for the end is raised within that
        // call.
        sequencer.OnComplete.Raised += () => ends++;
        sequencer.Play();
        Assert.Equal(1, ends);
    }

    [Fact]
    public void A_controller_holds_the_puppet_still()
    {
        var controller = _page.Add<RigAnimationController>();
        controller.PlayRigAnimation("");
        controller.PlayRigAnimation("a");
        controller.Pause(0.5f);
        // Asked for during the pause, b isn't heard in the two seconds that follow; it starts
        // after Resume.
        controller.PlayRigAnimation("b");
        Stage.Run(2);
        Assert.Equal(["a"], _begun);
        controller.Resume();
        Stage.Run(1);
        Assert.Equal(["a", "b"], _begun);
    }

    [Fact]
    public void A_property_names_the_skin()
    {
        Views.Template(
            "Dressed",
            """
            <Template model="SampleViewModel" size="10 10">
              <Puppet><Skins>
                <PuppetSkin name="Ann"><Slots><PuppetSlot slot="Hat" color="#FF0000"/></Slots></PuppetSkin>
                <PuppetSkin name="Ben"><Slots><PuppetSlot slot="Hat" color="#0000FF"/></Slots></PuppetSkin>
              </Skins></Puppet>
              <UISkeletonSkinBinder bindEvents="Start" bindProperty="Text"/>
              <Object name="Hat"><Picture/></Object>
            </Template>
            """
        );
        var model = Stage
            .Show("Dressed", static page => page.Get<SampleViewModel>()!.Initialize())
            .Get<SampleViewModel>()!;
        var hat = model.Object.Find("Hat")!.Get<Picture>()!;
        Assert.Equal(new Color(255, 0, 0), hat.Color);
        model.Text = "Ben";
        model.Tell("Text");
        Assert.Equal(new Color(0, 0, 255), hat.Color);
    }

    private static Clip Make(string name, float length) =>
        new()
        {
            Name = name,
            Length = length,
            Cues = [new() { Method = nameof(Prompter.Begin), Value = name }],
        };

    private sealed class Prompter : Component
    {
        public List<string> Begun { get; } = [];

        /// <summary>
        /// Reached through the name in the cue's Method with its Value as argument, so it has to
        /// accept one string.
        /// </summary>
        public void Begin(string clip) => Begun.Add(clip);
    }
}
