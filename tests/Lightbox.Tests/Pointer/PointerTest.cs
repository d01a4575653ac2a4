using System.Numerics;
using Lightbox;

namespace Lexaloo.Tests.Scenes;

/// <summary>What handlers are told of presses, drags, clicks and the mouse.</summary>
public sealed class PointerTest : PointerStageTest
{
    [Fact]
    public void A_tap_tells_down_up_and_click_to_the_nearest_that_handle_them()
    {
        Button.Add<PressHandler>();
        List.Add<ClickHandler>();
        List.Add<DragHandler>();

        Press(10, 10);
        Frame(2);
        Release(10, 10);
        Frame();

        Assert.Equal("button.down list.potential button.up list.click1", Told());
    }

    /// <summary>Screens slide in, and who is fast touches them on their way.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(900)]
    public void A_tap_counts_for_what_slides_away_below_the_finger(float way)
    {
        Button.Add<ClickHandler>();
        List.Add<ClickHandler>();

        Press(10, 10);
        Frame();
        Button.Box!.AnchoredPosition += new Vector2(way, 0);
        Frame();
        Release(10, 10);
        Frame();

        Assert.Equal("button.click1", Told());
    }

    [Fact]
    public void A_drag_beyond_the_threshold_takes_the_press_from_another_object()
    {
        Button.Add<PressHandler>();
        Button.Add<ClickHandler>();
        List.Add<DragHandler>();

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
        Button.Add<PressHandler>();
        Button.Add<DragHandler>();
        Button.Add<ClickHandler>();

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
        Button.Add<PressHandler>().During = e => e.Dragging = true;
        Button.Add<DragHandler>();

        Press(10, 10);
        Release(10, 10);
        Frame();

        Assert.Equal("button.down button.potential button.up button.end", Told());
    }

    [Fact]
    public void The_hit_is_what_lies_below_the_dragged_thing_once_it_lets_touches_through()
    {
        var seen = new List<string?>();
        Button.Add<PressHandler>().During = e =>
        {
            seen.Add(e.Hit?.Object.Name);
            Button.Get<Picture>()!.Touchable = false;
        };
        Button.Add<DragHandler>().During = e => seen.Add(e.Hit?.Object.Name);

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
        Button.Add<ClickHandler>();
        Tap(10, 10);
        Frame((int)(pause * 60));
        Tap(10, 10);
        Assert.True(Told().Replace("button.", "") == clicks, what);
    }

    [Fact]
    public void Who_goes_on_clicking_reaches_nothing_that_has_come_since_or_lay_below()
    {
        Button.Add<ClickHandler>().During = _ =>
        {
            var question = Place("question", Screen, new(0, 0, 50, 50));
            question.Add<ClickHandler>().During = _ => question.Destroy();
        };
        void TapAfter(int frames, float x = 10)
        {
            Frame(frames);
            Tap(x, 10);
        }

        Tap(10, 10);
        for (var clicks = 0; clicks < 4; clicks++)
            TapAfter(26);
        Assert.Equal("button.click1", Told());
        TapAfter(31);
        TapAfter(6);
        Assert.Equal("question.click1", Told());
        // A click beside it is meant, however quick.
        TapAfter(1, x: 40);
        TapAfter(1);
        Assert.Equal("button.click1 question.click1", Told());
    }

    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, true, true)]
    [InlineData(true, false, false)]
    public void Who_clicks_on_one_thing_for_two_seconds_has_seen_it(bool isCostly, bool onlyLeadsOn, bool counts)
    {
        Button.Add<ClickHandler>().During = _ =>
        {
            var next = Place("next", Screen, new(0, 0, 50, 50));
            next.Add<ClickHandler>();
            if (isCostly)
                next.Add<Costly>().OnlyLeadsOn = onlyLeadsOn;
        };
        void ClickFor(int clicks)
        {
            for (; clicks > 0; clicks--)
            {
                Tap(10, 10);
                Frame(24);
            }
        }

        ClickFor(5);
        Assert.Equal("button.click1", Told());
        ClickFor(3);
        Assert.Equal(counts, Told() != "");
    }

    [Fact]
    public void Who_clicks_on_means_no_page_that_took_long_to_come_or_came_under_his_finger()
    {
        var page = new SceneObject("page");
        page.Add<Canvas>().SortingOrder = 1;
        page.Add<CanvasRaycaster>();
        Place("ok", page, new(0, 0, 50, 50)).Add<ClickHandler>();
        page.Active = false;
        Button.Add<ClickHandler>().During = _ => page.Active = true;
        Tap(10, 10);
        Press(10, 10);
        Release(10, 10);
        Frame(TimeSpan.FromSeconds(0.7));
        Assert.Equal("button.click1", Told());

        page.Active = false;
        Frame(60);
        Press(10, 10);
        Frame();
        page.Active = true;
        Release(10, 10);
        Frame(12);
        Tap(10, 10);
        Assert.Equal("", Told());
        Frame(40);
        Tap(10, 10);
        Assert.Equal("ok.click1", Told());
    }

    [Theory]
    [InlineData("where it was clicked away", "ok", 10, false)]
    [InlineData("elsewhere", "ok", 40, true)]
    [InlineData("where the same lay above it", "button", 10, true)]
    public void What_a_page_has_uncovered_takes_no_second_tap(string where, string above, int x, bool counts)
    {
        Button.Add<ClickHandler>();
        var page = new SceneObject("page");
        page.Add<Canvas>().SortingOrder = 1;
        page.Add<CanvasRaycaster>();
        Place(above, page, new(0, 0, 50, 50)).Add<ClickHandler>().During = _ => page.Destroy();
        Frame();
        Tap(10, 10);
        Frame(48);
        Told();
        Tap(x, 10);
        Assert.True(Told() != "" == counts, where);
        Frame(62);
        Tap(x, 10);
        Assert.Equal("button.click1", Told());
    }

    /// <summary>As many do when they are pressed.</summary>
    [Fact]
    public void A_button_that_has_shrunk_a_little_takes_the_next_click_too()
    {
        Button.Add<ClickHandler>().During = _ => Button.Box!.SizeDelta = new(46, 50);
        Tap(48, 10);
        Tap(44, 10);
        Assert.Equal("button.click1 button.click2", Told());
    }

    [Fact]
    public void A_release_elsewhere_or_a_lost_finger_is_no_click()
    {
        Button.Add<PressHandler>();
        Button.Add<ClickHandler>();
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
        Button.Add<DragHandler>();
        Button.Add<ClickHandler>();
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
        Button.Add<HoverHandler>();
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
        Button.Add<HoverHandler>();
        List.Add<HoverHandler>();
        Move(10, 10);
        Frame();
        Assert.Equal("button.enter list.enter", Told());
        Stage.Pointers.Add(new(PointerAction.Wheel, new(10, 10), Wheel: new(0, 40)));
        Frame();
        Assert.Equal("button.scroll40", Told());
        Button.Active = false;
        Frame();
        // An object that is off is told nothing.
        Assert.Equal("", Told());
        List.Box!.AnchoredPosition = new(200, 0);
        Frame();
        Assert.Equal("list.exit", Told());
    }
}
