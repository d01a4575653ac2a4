using System.Numerics;
using Lightbox;

namespace Lexaloo.Tests.Scenes;

/// <summary>A list of 100 by 100 pixels in the lower left corner of the screen, with a button in its lower left quarter.</summary>
public class PointerTest : StageTest
{
    private readonly SceneObject _screen;
    private readonly SceneObject _list;
    private readonly SceneObject _button;

    public PointerTest()
    {
        Handler.Told.Clear();
        _screen = new SceneObject("screen");
        _screen.Add<Canvas>();
        _screen.Add<CanvasRaycaster>();
        _list = Place("list", _screen, new(0, 0, 100, 100));
        _button = Place("button", _list, new(0, 0, 50, 50));
        Frame();
    }

    [Fact]
    public void A_tap_tells_down_up_and_click_to_the_nearest_that_handle_them()
    {
        _button.Add<PressHandler>();
        _list.Add<ClickHandler>();
        _list.Add<DragHandler>();

        Press(10, 10);
        Frame(2);
        Release(10, 10);
        Frame();

        Assert.Equal("button.down list.potential button.up list.click1", Told());
    }

    [Fact]
    public void A_drag_beyond_the_threshold_takes_the_press_from_another_object()
    {
        _button.Add<PressHandler>();
        _button.Add<ClickHandler>();
        _list.Add<DragHandler>();

        Press(10, 10);
        Move(19, 10);
        Frame();
        Assert.Equal("button.down list.potential", Told());
        Move(25, 10);
        Move(30, 10);
        Frame();
        Assert.Equal("list.begin button.up list.drag11", Told());
        Release(10, 10);
        Frame();
        Assert.Equal("list.end", Told());
    }

    [Fact]
    public void An_object_that_is_dragged_itself_keeps_its_press_and_click()
    {
        _button.Add<PressHandler>();
        _button.Add<DragHandler>();
        _button.Add<ClickHandler>();

        Press(10, 10);
        Move(40, 10);
        Release(40, 10);
        Frame();

        Assert.Equal(
            "button.down button.potential button.begin button.drag30 button.up button.click1 button.end",
            Told()
        );
    }

    [Fact]
    public void A_handler_that_starts_the_drag_when_pressed_needs_no_distance()
    {
        _button.Add<PressHandler>().During = e => e.Dragging = true;
        _button.Add<DragHandler>();

        Press(10, 10);
        Release(10, 10);
        Frame();

        Assert.Equal("button.down button.potential button.up button.end", Told());
    }

    [Fact]
    public void The_hit_is_what_lies_below_the_dragged_thing_once_it_lets_touches_through()
    {
        var seen = new List<string?>();
        _button.Add<PressHandler>().During = e =>
        {
            seen.Add(e.Hit?.Object.Name);
            _button.Get<Picture>()!.Touchable = false;
        };
        _button.Add<DragHandler>().During = e => seen.Add(e.Hit?.Object.Name);

        Press(10, 10);
        Frame();
        Move(30, 10);
        Frame();
        Release(150, 10);
        Frame();

        // Pressed, potential drag, begin, drag, up, end.
        Assert.Equal(["button", "button", "list", "list", null, null], seen);
    }

    [Theory]
    [InlineData("a second tap within 0.3 s", 0.2f, "click1 click2")]
    [InlineData("a later one", 0.4f, "click1 click1")]
    public void Quick_clicks_count_up(string what, float pause, string clicks)
    {
        _button.Add<ClickHandler>();
        Tap(10, 10);
        Frame((int)(pause * 60));
        Tap(10, 10);
        Assert.True(Told().Replace("button.", "") == clicks, what);
    }

    [Fact]
    public void A_release_elsewhere_or_a_lost_finger_is_no_click()
    {
        _button.Add<PressHandler>();
        _button.Add<ClickHandler>();
        Press(10, 10);
        Release(90, 90);
        Frame();
        Press(10, 10);
        Stage.Pointers.Add(new(PointerAction.Cancel, new(10, 10)));
        Frame();
        Assert.Equal("button.down button.up button.down button.up", Told());
    }

    [Fact]
    public void What_is_held_is_let_go_when_the_app_loses_the_focus()
    {
        _button.Add<DragHandler>();
        _button.Add<ClickHandler>();
        Press(10, 10);
        Press(20, 20, finger: 1);
        Move(40, 10);
        Frame();
        Told();
        Stage.Notices.Focus(false);
        Frame(2);
        Assert.Equal("button.end", Told());
        Assert.False(Stage.IsBusy);
        Move(45, 10);
        Release(45, 10);
        Frame();
        Assert.Equal("", Told());
    }

    [Fact]
    public void The_first_finger_leaves_what_it_touched_when_it_is_lifted()
    {
        _button.Add<HoverHandler>();
        foreach (var action in new[] { PointerAction.Press, PointerAction.Release })
            Stage.Pointers.Add(new(action, new(10, 10), IsTouch: true));
        Frame(2);
        Assert.Equal("button.enter button.exit", Told());
        Move(10, 10);
        Frame();
        Assert.Equal("button.enter", Told());
    }

    [Fact]
    public void The_mouse_enters_and_leaves_also_when_things_move_below_it()
    {
        _button.Add<HoverHandler>();
        _list.Add<HoverHandler>();
        Move(10, 10);
        Frame();
        Assert.Equal("button.enter list.enter", Told());
        Stage.Pointers.Add(new(PointerAction.Wheel, new(10, 10), Wheel: new(0, 40)));
        Frame();
        Assert.Equal("button.scroll40", Told());
        _button.Active = false;
        Frame();
        // An object that is off is told nothing.
        Assert.Equal("", Told());
        _list.Box!.AnchoredPosition = new(200, 0);
        Frame();
        Assert.Equal("list.exit", Told());
    }

    public static TheoryData<string, Action<SceneObject, SceneObject>> Covers =>
        new()
        {
            { "a sibling on top", (screen, _) => Place("cover", screen, new(0, 0, 100, 100)) },
            { "a canvas on top", (_, _) => Cover(new SceneObject("cover")) },
            { "untouchable", (_, button) => button.Get<Picture>()!.Touchable = false },
            { "in a group that lets touches through", (_, button) => button.Add<Group>().BlocksTouches = false },
            { "clipped away", (_, button) => Clip(button.Parent!) },
            { "no raycaster", (screen, _) => screen.Get<CanvasRaycaster>()!.Enabled = false },
            { "canvas off", (screen, _) => screen.Get<Canvas>()!.Enabled = false },
        };

    [Theory]
    [MemberData(nameof(Covers), DisableDiscoveryEnumeration = true)]
    public void What_a_player_could_not_touch_is_not_touched(string why, Action<SceneObject, SceneObject> cover)
    {
        _button.Add<ClickHandler>();
        Tap(10, 10);
        Assert.Equal("button.click1", Told());
        cover(_screen, _button);
        Frame();
        Tap(10, 10);
        Assert.True(Told() == "", why);
    }

    [Fact]
    public void A_canvas_may_have_a_raycaster_that_knows_where_to_look()
    {
        _button.Add<ClickHandler>();
        _list.Add<ClickHandler>();
        _screen.Get<CanvasRaycaster>()!.Destroy();
        _screen.Add<OneGraphicRaycaster>().Only = _list.Get<Picture>();

        Tap(10, 10);
        Tap(150, 10);
        Assert.Equal("list.click1", Told());
        _list.Add<Group>().BlocksTouches = false;
        Tap(10, 10);
        Assert.Equal("", Told());
    }

    [Fact]
    public void A_canvas_in_the_world_is_touched_where_its_camera_shows_it()
    {
        var camera = new SceneObject("camera", box: false).Add<Camera>();
        camera.Place.Position = new(50, 0, -10);
        var board = new SceneObject("board");
        board.Add<Canvas>().Mode = CanvasMode.World;
        board.Add<CanvasRaycaster>();
        board.Add<Picture>();
        board.Add<ClickHandler>();
        // A unit of the world is a tenth of the screen's height.
        (board.Place.Position, board.Box!.SizeDelta) = (new(51, 1, 0), new(1, 1));
        Frame();

        var center = new Vector2(375 / 2f + 81, 812 / 2f + 81);
        Tap(center.X, center.Y);
        Assert.Equal("board.click1", Told());
        Tap(center.X + 45, center.Y);
        Assert.Equal("", Told());
    }

    [Fact]
    public void Each_finger_is_followed_by_itself()
    {
        _button.Add<PressHandler>();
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
    public void A_wheel_with_the_pinch_key_plays_two_fingers()
    {
        void Turn(float pixels)
        {
            Stage.Pointers.Add(new(PointerAction.Wheel, new(200, 200), Wheel: new(0, pixels), Pinch: true));
            Frame();
        }
        float Distance() => Vector2.Distance(Touches.Get(0).Position, Touches.Get(1).Position);

        Turn(40);
        var first = Distance();
        Turn(40);
        Assert.Equal(first + 40, Distance());
        Frame(30);
        Assert.Equal(0, Touches.Count);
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

    [Fact]
    public void What_a_touch_brought_can_be_touched_from_the_next_frame_on()
    {
        _button.Add<ClickHandler>().During = _ =>
        {
            if (_button.Parent!.Children.Count == 1)
                Place("new", _list, new(0, 0, 50, 50)).Add<ClickHandler>();
        };

        Press(10, 10);
        Release(10, 10);
        // Looks for what lies there while the new one doesn't show yet.
        Tap(10, 10);
        Tap(10, 10);

        Assert.Equal("button.click1 button.click2 new.click1", Told());
    }

    [Fact]
    public void A_filter_may_switch_its_canvas_off_when_it_is_asked()
    {
        _button.Add<ClosingFilter>();
        var other = new SceneObject("other");
        Cover(other);
        Place("over", other, new(0, 0, 50, 50)).Add<ClickHandler>();
        Frame();

        Tap(10, 10);

        Assert.False(_screen.Active);
        Assert.Equal("over.click1", Told());
    }

    [Fact]
    public void A_finger_that_comes_back_within_a_frame_is_on_the_screen()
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

    private static SceneObject Place(string name, SceneObject parent, Area area)
    {
        var item = new SceneObject(name, parent);
        item.Box!.AnchorMin = item.Box.AnchorMax = item.Box.Pivot = Vector2.Zero;
        (item.Box.AnchoredPosition, item.Box.SizeDelta) = (area.Corner, area.Size);
        item.Add<Picture>();
        return item;
    }

    private static void Cover(SceneObject canvas)
    {
        canvas.Add<Canvas>();
        canvas.Add<CanvasRaycaster>();
        Place("cover", canvas, new(0, 0, 100, 100));
    }

    private static void Clip(SceneObject list)
    {
        list.Add<Clip2D>();
        list.Box!.AnchoredPosition = new(20, 0);
        list.Children[0].Box!.AnchoredPosition = new(-20, 0);
    }

    private void Press(float x, float y, int finger = 0) =>
        Stage.Pointers.Add(new(PointerAction.Press, new(x, y), finger));

    private void Move(float x, float y, int finger = 0) =>
        Stage.Pointers.Add(new(PointerAction.Move, new(x, y), finger));

    private void Release(float x, float y, int finger = 0) =>
        Stage.Pointers.Add(new(PointerAction.Release, new(x, y), finger));

    private void Tap(float x, float y)
    {
        Press(x, y);
        Release(x, y);
        Frame();
    }

    private static string Told()
    {
        var told = string.Join(" ", Handler.Told);
        Handler.Told.Clear();
        return told;
    }

    private sealed class OneGraphicRaycaster : CanvasRaycaster
    {
        public Graphic? Only;

        public override void Raycast(PointerEvent eventData, List<Hit> resultAppendList)
        {
            if (IsTouched(Only!, eventData.Position))
                resultAppendList.Add(Found(Only!, eventData.Position, resultAppendList.Count));
        }
    }

    private sealed class ClosingFilter : Component, IHitFilter
    {
        public bool IsRaycastLocationValid(Vector2 screenPoint, Camera? eventCamera) =>
            Object.Parent!.Parent!.Active = false;
    }

    [StepOrder(-1000)]
    private sealed class BackKeyReader : Component, IStep
    {
        public List<bool> Seen = [];

        public void Step() => Seen.Add(Keyboard.WentDown(Key.Back));
    }
}
