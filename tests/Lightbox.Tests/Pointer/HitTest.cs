using System.Numerics;
using Lightbox;

namespace Lexaloo.Tests.Scenes;

/// <summary>What lies below a touch.</summary>
public sealed class HitTest : PointerStageTest
{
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
        Button.Add<ClickHandler>();
        Tap(10, 10);
        Assert.Equal("button.click1", Told());
        cover(Screen, Button);
        Frame();
        Tap(10, 10);
        Assert.True(Told() == "", why);
    }

    [Fact]
    public void A_canvas_may_have_a_raycaster_that_knows_where_to_look()
    {
        Button.Add<ClickHandler>();
        List.Add<ClickHandler>();
        Screen.Get<CanvasRaycaster>()!.Destroy();
        Screen.Add<OneGraphicRaycaster>().Only = List.Get<Picture>();

        Tap(10, 10);
        Tap(150, 10);
        Assert.Equal("list.click1", Told());
        List.Add<Group>().BlocksTouches = false;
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
    public void What_a_touch_brought_can_be_touched_from_the_next_frame_on()
    {
        Button.Add<ClickHandler>().During = _ =>
        {
            if (Button.Parent!.Children.Count == 1)
                Place("new", List, new(0, 0, 50, 50)).Add<ClickHandler>();
        };

        Press(10, 10);
        Release(10, 10);
        // Looks for what lies there while the new one doesn't show yet.
        Tap(10, 10);
        Tap(25, 25);

        Assert.Equal("button.click1 button.click2 new.click1", Told());
    }

    [Fact]
    public void A_filter_may_switch_its_canvas_off_when_it_is_asked()
    {
        Button.Add<ClosingFilter>();
        var other = new SceneObject("other");
        Cover(other);
        Place("over", other, new(0, 0, 50, 50)).Add<ClickHandler>();
        Frame();

        Tap(10, 10);

        Assert.False(Screen.Active);
        Assert.Equal("over.click1", Told());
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
}
