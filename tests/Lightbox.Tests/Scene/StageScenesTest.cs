/*
 * Tests how a stage opens scenes, delivers messages to objects by name and gives way to another
 * stage when it ends. StageTest supplies the stage, and an object made without a parent goes to
 * the current one.
 */
using Lightbox;

namespace Lexaloo.Tests.Scenes;

public class StageScenesTest : StageTest
{
    [Fact]
    public void Opening_a_scene_leaves_only_what_is_kept_across_scenes()
    {
        var kept = new SceneObject("kept") { KeepAcrossScenes = true };
        var old = new SceneObject("old");
        // With box: true and no stage the template stays out of the roots. OpenScene copies it, so
        // the list below holds two copies but not the template.
        var template = new SceneObject("scene", stage: null, box: true);
        new SceneObject("anchor", template);

        var scene = Stage.OpenScene(template);
        var added = Stage.OpenScene(template, add: true);

        Assert.False(old.IsAlive());
        Assert.Equal([kept, scene, added], Stage.Roots);
        // Three objects are called anchor by now, one in the template and one in each copy; Find
        // gives that of the first copy.
        Assert.Same(scene.Children[0], Stage.Find("anchor"));
    }

    [Fact]
    public void A_message_reaches_a_method_of_the_object_with_that_name()
    {
        var receiver = new SceneObject("Bridge", new SceneObject("root")).Add<Receiver>();

        Assert.True(Stage.Send("Bridge", "Receive", "hello"));
        Assert.Equal("hello", receiver.Received);
        Assert.False(Stage.Send("Bridge", "Missing", "hello"));
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void Stages_end_in_any_order_and_one_that_lives_is_current()
    {
        var first = new Stage(new ManualClock(), Stage.Host);
        var second = new Stage(new ManualClock(), Stage.Host);

        // The older stage ends while the newer one is current, so the second must stay current and
        // must not fall back to the first later.
        first.Dispose();
        Assert.Same(second, Lightbox.Stage.Current);
        second.Dispose();

        Assert.Same(Stage, Lightbox.Stage.Current);
        Assert.Same(Stage.Context, SynchronizationContext.Current);
    }

    [Fact]
    public void A_stage_ends_although_what_ends_on_it_makes_something_new()
    {
        var stage = new Stage(new ManualClock(), new Lightbox.Host(Device.Phone375));
        SceneObject? late = null;
        new SceneObject("a").Add<Diary>().During = callback =>
        {
            if (callback == "destroyed")
                late = new SceneObject("late");
        };
        // The late object is made in the middle of Dispose, when its destroyed callback runs, and
        // still has to be gone when Dispose returns.
        stage.Dispose();
        Assert.False(late.IsAlive());
    }

    private sealed class Receiver : Component
    {
        public string? Received;

        public void Receive(string text) => Received = text;
    }
}
