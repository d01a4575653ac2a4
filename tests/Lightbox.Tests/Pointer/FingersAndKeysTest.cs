using System.Numerics;
using Lightbox;

namespace Lexaloo.Tests.Scenes;

/// <summary>What components can ask of the fingers on the screen, and of keys.</summary>
public sealed class FingersAndKeysTest : PointerStageTest
{
    [Fact]
    public void Each_finger_is_followed_by_itself()
    {
        Button.Add<PressHandler>();
        Press(10, 10, finger: 1);
        Press(20, 20, finger: 2);
        Frame();
        Assert.Equal(2, Touches.Count);
        Move(12, 10, finger: 1);
        Frame();
        Assert.Equal((TouchPhase.Moved, new(2, 0)), (Touches.Get(0).Phase, Touches.Get(0).Delta));
        Assert.Equal(TouchPhase.Stationary, Touches.Get(1).Phase);
        Release(12, 10, finger: 1);
        Frame();
        Assert.Equal(TouchPhase.Ended, Touches.Get(0).Phase);
        Frame();
        Assert.Equal(2, Touches.Get(0).Finger);
        Assert.Equal("button.down button.down button.up", Told());
    }

    [Fact]
    public void A_finger_that_comes_back_within_a_frame_is_on_theScreen()
    {
        Press(10, 10);
        Frame();
        Release(10, 10);
        Press(12, 10);
        Frame();
        Assert.Equal([TouchPhase.Ended, TouchPhase.Began], [Touches.Get(0).Phase, Touches.Get(1).Phase]);

        Move(20, 10);
        Frame();
        Assert.Equal((1, TouchPhase.Moved), (Touches.Count, Touches.Get(0).Phase));
    }

    [Fact]
    public void A_wheel_with_the_pinch_key_plays_two_fingers()
    {
        void Turn(float notches)
        {
            var wheel = new Vector2(0, notches * WindowInput.WheelNotch);
            Stage.Pointers.Add(new(PointerAction.Wheel, new(200, 200), Wheel: wheel, Pinch: true));
            Frame();
        }
        float Distance() => Vector2.Distance(Touches.Get(0).Position, Touches.Get(1).Position);

        // Half an inch is what people mean.
        Turn(1);
        var first = Distance();
        Frame();
        Assert.True(Distance() - first > Display.Dpi / 2);
        Frame(30);
        Assert.Equal(0, Touches.Count);
    }

    [Theory]
    [InlineData(10, 40)]
    [InlineData(10, -40)]
    [InlineData(365, 40)]
    [InlineData(365, -40)]
    public void Beside_an_edge_both_fingers_of_the_wheel_lie_on_the_screen(float x, float pixels)
    {
        Stage.Pointers.Add(new(PointerAction.Wheel, new(x, 200), Wheel: new(0, pixels), Pinch: true));
        Frame();
        Assert.All(Stage.Pointers.Touches, touch => Assert.InRange(touch.Position.X, 10, 365));
    }

    [Fact]
    public void A_key_is_known_before_the_first_component_steps()
    {
        var seen = new List<bool>();
        new SceneObject("root").Add<BackKeyReader>().Seen = seen;
        Frame();
        Stage.Keys.Press(new(Key.Back));
        Frame();
        Frame();
        Assert.Equal([false, true, false], seen);
    }

    [StepOrder(-1000)]
    private sealed class BackKeyReader : Component, IStep
    {
        public List<bool> Seen = [];

        public void Step() => Seen.Add(Keyboard.WentDown(Key.Back));
    }
}
