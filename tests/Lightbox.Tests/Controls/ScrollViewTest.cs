/*
 * Drives a scroll view by finger, wheel, bar and velocity and compares where its content comes to
 * stand. The constructor hangs the list from the window's upper edge, so Place is how far it was
 * scrolled: 0 shows the top and 200, which is 300 less 100, the end. Input is only queued and a
 * view settles over several frames, so the frames run before an assertion matter.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Tests.Controls;

/// <summary>A window 100 units high before a list of 300 that hangs from its upper edge.</summary>
public class ScrollViewTest : ControlTest
{
    private readonly ScrollView _view;
    private readonly Box _list;

    public ScrollViewTest()
    {
        _view = Show<ScrollView>();
        _list = new SceneObject("list", _view.Object).Box!;
        _list.AnchorMin = _list.AnchorMax = _list.Pivot = new(0.5f, 1);
        _list.SizeDelta = new(100, 300);
        _view.Content = _list;
        Frame(2);
    }

    private float Place => _list.AnchoredPosition.Y;

    [Fact]
    public void The_content_follows_the_finger_and_springs_back_from_beyond_its_end()
    {
        Drag(20, 60);
        Assert.Equal(40, Place, 0.01f);
        Release(50, 60);
        _view.StopMovement();
        Frame(30);
        Assert.Equal(40, Place, 0.01f);

        // Moved freely, the content would go 55 down, from 40 to -15; the range allows for a view
        // that yields less beyond its end.
        Drag(60, 5);
        Assert.InRange(Place, -15, -1);
        Release(50, 5);
        Frame(120);
        Assert.Equal(0, Place, 0.01f);
        Assert.False(Stage.IsBusy);
    }

    [Fact]
    public void A_throw_goes_on_to_the_end_and_no_further()
    {
        _view.Movement = ScrollMovement.Clamped;
        Press(50, 5);
        Frame();
        for (var y = 25; y <= 85; y += 20)
        {
            Move(50, y);
            Frame();
        }
        Release(50, 85);
        Frame();
        var released = Place;
        Frame(10);
        Assert.InRange(Place, released + 20, 200);

        _view.Velocity = new(0, 5000);
        Frame(60);
        Assert.Equal(200, Place, 0.01f);
        Assert.Equal(0, _view.Position.Y, 0.001f);
    }

    [Fact]
    public void A_locked_axis_does_not_move()
    {
        _view.Vertical = false;
        Drag(20, 60);
        Stage.Pointers.Add(new(PointerAction.Wheel, new(50, 50), 0, new(0, -30)));
        Frame();
        Assert.Equal(0, Place);
    }

    [Fact]
    public void What_is_seen_tells_and_is_told_by_the_bar()
    {
        var bar = Show<Scrollbar>();
        bar.Direction = SlideDirection.BottomToTop;
        bar.Knob = new SceneObject("knob", bar.Object).Box;
        _view.VerticalBar = bar;
        // Abs keeps a tiny negative number from being written as -0.00.
        _view.Scrolled.Raised += position => Log.Add($"{MathF.Abs(position.Y):0.00}");
        Frame(2);
        Assert.Equal((1, 1 / 3f), (bar.Value, bar.Size));

        Stage.Pointers.Add(new(PointerAction.Wheel, new(50, 50), 0, new(0, -50)));
        Frame(2);
        Assert.Equal(50, Place);
        // 50 of the 200 that can be scrolled are gone, so the bar, which is 1 at the top, stands
        // at 1 - 50 / 200.
        Assert.Equal(0.75f, bar.Value, 0.001f);

        bar.Value = 0;
        Frame(2);
        Assert.Equal(200, Place, 0.01f);
        Assert.Equal(["0.75", "0.00"], Log);
    }

    [Fact]
    public void A_list_that_got_shorter_leaves_no_gap()
    {
        _view.Movement = ScrollMovement.Clamped;
        _view.Position = Vector2.Zero;
        Frame(2);
        // Position zero has put the content at its end, 200. A list of 150 can be scrolled by 50
        // only, and one lower than the window not at all.
        _list.SizeDelta = new(100, 150);
        Frame(3);
        Assert.Equal(50, Place, 0.01f);
        _list.SizeDelta = new(100, 40);
        Frame(3);
        Assert.Equal(0, Place, 0.01f);
    }

    [Fact]
    public void A_page_snaps_when_a_listener_moves_the_content_in_its_last_frame()
    {
        _view.Movement = ScrollMovement.Clamped;
        // From 150 on the listener throws the content to 1000, far past the end at 200, and the
        // view must still bring it back and come to rest.
        _view.Scrolled.Raised += _ => _list.AnchoredPosition = new(0, Place < 150 ? 0 : 1000);
        Stage.Pointers.Add(new(PointerAction.Wheel, new(50, 50), 0, new(0, -170)));
        Frame(5);
        Assert.Equal(200, Place, 0.01f);
        Assert.False(Stage.IsBusy);
    }

    [Fact]
    public void One_finger_leads_and_the_next_takes_over_without_a_jump()
    {
        Drag(20, 40);
        Touch(PointerAction.Press, 80);
        Touch(PointerAction.Move, 95);
        Touch(PointerAction.Move, 90);
        Assert.Equal(20, Place, 0.01f);
        Release(50, 50);
        // This move only sets where the second finger leads from: the 10 units from 88 to 98 then
        // bring 20 to 30.
        Touch(PointerAction.Move, 88);
        _view.StopMovement();
        Touch(PointerAction.Move, 98);
        Assert.Equal(30, Place, 0.01f);

        void Touch(PointerAction action, float y)
        {
            Stage.Pointers.Add(new(action, new(50, y), 1));
            Frame();
        }
    }

    [Fact]
    public void A_list_moves_and_comes_to_rest_while_time_stands_still()
    {
        Clock.Scale = 0;
        _view.Velocity = new(0, 500);
        Frame(300);
        Assert.InRange(Place, 50, 200.1f);
        Assert.False(Stage.IsBusy);
    }

    private void Drag(float from, float to)
    {
        Press(50, from);
        Frame();
        // What the finger needs to begin a drag doesn't move the content.
        Move(50, from + Math.Sign(to - from) * 10);
        Frame();
        // The way spent on starting the drag is added to the target: from 20 to 60 the finger ends
        // at 70 and the content moves by 40.
        _grip = Math.Sign(to - from) * 10;
        Move(50, to + _grip);
        Frame();
    }

    private float _grip;
}
