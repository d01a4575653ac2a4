/*
 * Plays a small animator graph and checks its state's name, the arm's turn and the picture's color
 * as time passes. The constructor writes the clips, the graph and the template before it shows the
 * doll, because showing it needs them. The tests then fire a trigger, set parameters or play a
 * state by name, let the stage run, and read the pose from the objects themselves.
 */
using Lexaloo.Tests.Scenes;
using Lightbox;

namespace Lexaloo.Tests.Animation;

public sealed class AnimatorTest : IDisposable
{
    private readonly Views _views = new();
    private readonly TestStage _stage = new(Device.Phone375);

    public AnimatorTest()
    {
        // Both lists are static, so entries of an earlier test would otherwise still answer beside
        // this test's folder.
        Content.Locators.Clear();
        Content.Providers.Clear();
        FileContent.AddTo(_stage.Stage.Content, [_views.Folder]);
        // The turn goes from 0 to 100 in one second, so it reads as the percentage of the clip
        // that has passed.
        _views.Write("clips/rise.xml", "<Clip><Track path='Arm' field='turn' keys='0:0 1:100'/></Clip>");
        _views.Write("clips/blush.xml", "<Clip length='1'><Track field='Picture.color' keys='0:#FF0000'/></Clip>");
        _views.Write(
            "animators/doll.xml",
            """
            <AnimatorGraph>
              <Parameter name="up" kind="Trigger"/><Parameter name="red"/><Parameter name="share" kind="Float"/>
              <State name="rest"/>
              <State name="rise" clip="rise"/>
              <State name="blush" clip="blush"/>
              <State name="follow" clip="rise" progress="share"/>
              <Transition to="rise" when="up"/>
              <Transition from="rest" to="blush" when="red share&lt;0.5" seconds="0.5"/>
              <Transition from="blush" to="rest" when="!red"/>
              <Transition from="rise" to="rest" atEnd="true"/>
            </AnimatorGraph>
            """
        );
        // The arm rests at 10, which is neither end of the clip, so a return to rest can't be
        // mistaken for the clip's first or last pose.
        _views.Template(
            "Doll",
            "<Template><Picture/><Animator graph='doll'/><Object name='Arm' turn='10'/></Template>"
        );
        Animator = _stage.Show("Doll").Get<Animator>()!;
    }

    private Animator Animator { get; }
    private float Turn => Animator.Object.Find("Arm")!.Place.LocalEuler.Z;
    private Color Color => Animator.Object.Get<Picture>()!.Color;

    public void Dispose()
    {
        _stage.Dispose();
        _views.Dispose();
    }

    [Fact]
    public void A_trigger_is_used_once_and_what_the_next_state_leaves_alone_goes_back()
    {
        Assert.False(_stage.Stage.IsBusy);
        Animator.Fire("up");
        _stage.Run(0.5f);
        Assert.Equal(("rise", false), (Animator.State!.Name, Animator.GetBool("up")));
        Assert.Equal(50, Turn, 0.1f);

        // 1.1 seconds are past the clip's end, so atEnd leads to "rest", which has no clip: the
        // arm gets the template's 10 back.
        _stage.Run(0.6f);
        Assert.Equal("rest", Animator.State.Name);
        Assert.Equal(10, Turn, 0.1f);
        Assert.False(_stage.Stage.IsBusy);
    }

    [Fact]
    public void A_copy_made_in_a_jump_lands_too()
    {
        Animator.Fire("up");
        _stage.Run(0.5f);
        var copy = Animator.Object.Clone(_stage.Screen);
        Assert.Equal(Turn, copy.Find("Arm")!.Place.LocalEuler.Z);
        _stage.Run(0.6f);
        Assert.Equal(("rest", Turn), (copy.Get<Animator>()!.State!.Name, copy.Find("Arm")!.Place.LocalEuler.Z));
    }

    [Fact]
    public void All_conditions_have_to_hold_and_the_pose_fades_over()
    {
        // "red" alone isn't enough: 0.7 fails share<0.5 until 0.2 is set.
        Animator.Set("share", 0.7f);
        Animator.Set("red", true);
        _stage.Frame();
        Assert.Equal("rest", Animator.State!.Name);
        Animator.Set(Animator.Hash("share"), 0.2f);
        // Half of the 0.5 second fade takes green from 255 to about 128; the tolerance allows for
        // a frame more or less.
        _stage.Run(0.25f);
        Assert.Equal(128, Color.G, 3f);
        _stage.Run(0.3f);
        Assert.Equal(new Color(255, 0, 0), Color);
    }

    [Fact]
    public void A_parameter_can_stand_for_the_time()
    {
        Animator.Play("follow");
        // "follow" takes its progress from the parameter and not from the clock, so 0.3 shows the
        // pose at 30.
        Animator.Set("share", 0.3f);
        _stage.Frame();
        Assert.Equal(30, Turn, 0.1f);
        // With damp and seconds both 1, the value covers 1 - 1/e of its way, about 0.632: 0.3 +
        // 0.442 = 0.742.
        Animator.Set("share", 1, damp: 1, seconds: 1);
        Assert.Equal(0.3f + 0.7f * 0.632f, Animator.GetFloat("share"), 0.001f);
    }
}
