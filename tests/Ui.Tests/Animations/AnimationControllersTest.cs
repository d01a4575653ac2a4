using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class AnimationControllersTest : ViewTest
{
    public AnimationControllersTest()
    {
        Views.Write("clips/turn.xml", "<Clip><Track field='turn' keys='0:0 1:90'/></Clip>");
        Views.Write("clips/spin.xml", "<Clip wrap='Loop'><Track field='turn' keys='0:0 1:90'/></Clip>");
        Views.Write(
            "animators/mood.xml",
            """
            <AnimatorGraph><State name="Calm"/><State name="Glad"/>
              <Parameter name="Joy" kind="Int"/><Parameter name="Open" kind="Bool"/><Parameter name="Jump" kind="Trigger"/>
            </AnimatorGraph>
            """
        );
    }

    private float Turn(SceneObject item) => MathF.Round(item.Place.LocalEuler.Z);

    [Fact]
    public void A_thing_moves_all_the_way_to_its_place()
    {
        Views.Template(
            "Page",
            """
            <Template><Object name="A" pos="100 0"/>
              <Object name="It"><ObjectLerpController initialPos="." targetPositions="#A" startAtCurrentPosition="true"/></Object>
            </Template>
            """
        );
        var page = Stage.Show("Page");
        var it = page.Find("It")!;
        var ended = 0;
        it.Get<ObjectLerpController>()!.OnEndCallBacks.Raised += () => ended++;
        it.Get<ObjectLerpController>()!.MoveObject(0);
        Stage.Run(0.5f);
        Assert.Equal((50, 0), (MathF.Round(it.Box!.AnchoredPosition.X), ended));
        Stage.Run(0.6f);
        Assert.Equal((100, 1), (it.Box.AnchoredPosition.X, ended));
        it.Get<ObjectLerpController>()!.MoveObject(3);
        Assert.Single(TakeErrors());
    }

    [Theory]
    [InlineData("animationSpeed='2'", 60)]
    [InlineData("reverse='true'", 60)]
    [InlineData("startDelay='0.2'", 12)]
    public void A_clip_runs_as_it_should(string settings, float turn)
    {
        Views.Template(
            "Page",
            $"<Template><ClipPlayer default='turn'/><UIAnimationController mode='Enable' {settings}/></Template>"
        );
        var page = Stage.Show("Page");
        Stage.Run(1 / 3f);
        Assert.Equal(turn, Turn(page), tolerance: 3f);
    }

    [Fact]
    public void A_binder_plays_a_clip_and_goes_back()
    {
        var model = Show<SampleViewModel>(
            "<Template model='SampleViewModel'><ClipPlayer default='turn'/><UIAnimationBinder bindProperty='IsOpen'/></Template>"
        );
        var binder = model.Object.Get<UIAnimationBinder>()!;
        model.IsOpen = true;
        model.Tell("IsOpen");
        Stage.Run(0.5f);
        Assert.False(binder.IsBindComplete());
        Stage.Run(0.6f);
        Assert.Equal((true, 90), (binder.IsBindComplete(), Turn(model.Object)));
        model.IsOpen = false;
        model.Tell("IsOpen");
        Assert.Equal(0, Turn(model.Object));
        model.IsOpen = true;
        model.Tell("IsOpen");
        Stage.Run(0.2f);
        model.Object.Active = false;
        Assert.Equal((true, 90), (binder.IsBindComplete(), Turn(model.Object)));
    }

    [Fact]
    public void Parameters_are_set_by_texts_and_by_properties()
    {
        var model = Show<SampleViewModel>(
            """
            <Template model="SampleViewModel"><Animator graph="mood"/><AnimatorParameterSetter animator="."/>
              <UIAnimatorBinder id="Joy" bindProperty="Count" bindEvents="Start"/>
            </Template>
            """
        );
        var (animator, setter) = (model.Object.Get<Animator>()!, model.Object.Get<AnimatorParameterSetter>()!);
        Assert.Equal(3, animator.GetInt("Joy"));
        var changes = new List<string>();
        setter.OnIntParamChanged = (name, now, old) => changes.Add($"{name} {old} {now}");
        setter.SetParameterValue("Joy 5");
        setter.IncrementValue("Joy 2", showLogErrors: true);
        Assert.True(setter.ToggleBoolParameter("Open") && animator.GetBool("Open"));
        Assert.Equal(["Joy 3 5", "Joy 5 7"], changes);

        setter.SetParameterValue("Joy  5");
        setter.SetParameterValue("Joy much");
        setter.SetParameterValue("Fear 5");
        setter.SetBoolTrue("Joy");
        Assert.Equal(4, TakeErrors().Length);
    }

    [Fact]
    public void Messages_come_at_their_moments()
    {
        Views.Template(
            "Page",
            """
            <Template><EnableDisableMessenger><EventMessageGroups>
              <EventMessageGroup groupName="In" updateMode="Enabled"><Messages><EventMessage messageName="A" delay="0.5"/></Messages></EventMessageGroup>
              <EventMessageGroup groupName="Out" updateMode="Disabled"><Messages><EventMessage messageName="B" delay="2"/></Messages></EventMessageGroup>
            </EventMessageGroups></EnableDisableMessenger></Template>
            """
        );
        var heard = new List<string>();
        var page = Stage.Show("Page");
        var messenger = page.Get<EnableDisableMessenger>()!;
        foreach (var group in messenger.EventMessageGroups)
            group.Messages[0].EngineEvent.Raised += () => heard.Add(group.GroupName);
        Stage.Run(0.6f);
        messenger.CallMessage("In", "A");
        page.Active = false;
        Assert.Equal(["In", "Out"], heard);
        messenger.CallMessage("In", "B");
        Assert.Single(TakeErrors());
    }
}
