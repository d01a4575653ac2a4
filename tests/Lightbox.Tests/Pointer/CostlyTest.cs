using Lightbox;

namespace Lexaloo.Tests.Scenes;

/// <summary>Whose click is meant for what costs something, in a list with a button that asks before.</summary>
public sealed class CostlyTest : PointerStageTest
{
    // What comes in a frame shows only with the next one.
    private const int Second = 63;

    [Theory]
    [InlineData(6, 100, 8, 0)]
    [InlineData(4, 250, 12, 0)]
    [InlineData(2, 700, 40, 0)]
    [InlineData(6, 900, 0, 0)]
    [InlineData(6, 900, 8, 0)]
    [InlineData(6, 900, 8, 3000)]
    [InlineData(6, 900, 8, 3400)]
    public void Who_clicks_on_is_asked_first(int count, int milliseconds, int way, int answer)
    {
        Button.Add<ClickHandler>().During = _ =>
        {
            Ask();
            Page.Active = answer == 0;
        };
        for (var (i, frames) = (0, 0); i < count; i++)
        {
            Tap(10 + way * i, 10);
            for (var left = milliseconds * 60 / 1000; left > 1; left--, frames++)
            {
                Page.Active |= frames * 1000 / 60 >= answer;
                Veil.Active = !Page.Active;
                Frame();
            }
        }
        Assert.Equal("button.click1", Told());
        Frame(Second);
        Tap(10, 10);
        Assert.Equal("yes.click1", Told());
    }

    /// <param name="late">The milliseconds of each late frame.</param>
    /// <param name="quick">The quick ones between two of them.</param>
    [Theory]
    [InlineData(500, 0)]
    [InlineData(100, 0)]
    [InlineData(300, 20)]
    [InlineData(300, 70)]
    [InlineData(700, 40)]
    public void Late_frames_make_nobody_read_faster_who_clicks_on(int late, int quick)
    {
        const int Pace = 900;
        Button.Add<ClickHandler>().During = _ => Ask();
        for (var first = 0; first < 2 * Pace; first += 50)
        {
            for (var (i, time, click) = (0, 0, first); click < 8 * Pace; i++)
            {
                var frame = i % (quick + 1) == 0 ? late : 16;
                for (time += frame; click <= time; click += Pace)
                {
                    Press(10, 10);
                    Release(10, 10);
                }
                Frame(TimeSpan.FromMilliseconds(frame));
            }
            Assert.Equal("button.click1", Told());
            Page.Destroy();
            Frame(Second);
        }
    }

    [Fact]
    public void A_second_is_enough_to_read_a_question()
    {
        Button.Add<ClickHandler>().During = _ => Ask();
        Tap(10, 10);
        Frame(Second);
        Tap(10, 10);
        Assert.Equal("button.click1 yes.click1", Told());
    }

    /// <param name="second">The frames from the first click to the second.</param>
    /// <param name="third">To one that follows a second one in vain.</param>
    [Theory]
    [InlineData(27, 0, false)]
    [InlineData(35, 0, true)]
    [InlineData(20, 20, false)]
    [InlineData(20, 35, true)]
    public void What_only_leads_on_need_only_outlast_a_double_click(int second, int third, bool counts)
    {
        Button.Add<ClickHandler>().During = _ =>
        {
            var next = Place("next", Screen, new(0, 0, 50, 50));
            Costs(next);
            next.Get<Costly>()!.OnlyLeadsOn = true;
        };
        Tap(10, 10);
        Frame(second);
        Tap(10, 10);
        if (third > 0)
        {
            Frame(third);
            Tap(10, 10);
        }
        Assert.Equal(counts ? "button.click1 next.click1" : "button.click1", Told());
    }

    /// <summary>What he does with other things before, or a first click that comes too early, doesn't hold it up.</summary>
    [Fact]
    public void Who_has_come_to_it_from_elsewhere_is_heard_once_he_can_have_read_it()
    {
        Place("key", Screen, new(200, 0, 50, 50)).Add<ClickHandler>().During = _ => Ask();
        Place("tile", Screen, new(200, 100, 50, 50)).Add<PressHandler>();
        Tap(210, 10);
        Told();
        for (var i = 0; i < 3; i++)
        {
            Tap(210, 110);
            Frame(20);
        }
        Told();
        Tap(10, 10);
        Assert.Equal("yes.click1", Told());

        Page.Destroy();
        Frame(Second);
        Tap(210, 10);
        Told();
        Frame(30);
        Tap(10, 10);
        Assert.Equal("", Told());
        Frame(36);
        Tap(10, 10);
        Assert.Equal("yes.click1", Told());
    }

    [Fact]
    public void What_has_been_there_all_the_time_counts_at_once_but_not_twice()
    {
        Costs(Button);
        Place("key", List, new(50, 0, 50, 50)).Add<ClickHandler>();
        Frame(Second);
        for (var i = 0; i < 3; i++)
            Tap(60, 10);
        Tap(10, 10);
        Frame(42);
        Tap(10, 10);
        Assert.Equal("key.click1 key.click2 key.click3 button.click1", Told());
    }

    [Fact]
    public void What_moves_up_to_where_a_row_was_waits_unless_the_player_has_scrolled_it()
    {
        var row = Place("row", List, new(0, 50, 50, 50));
        Costs(row);
        List.Add<DragHandler>().During = e => row.Box!.AnchoredPosition += e.Delta;
        Frame(Second);
        Button.Active = false;
        row.Box!.AnchoredPosition = new(0, 0);
        Frame();
        Tap(10, 10);
        Assert.Equal("list.potential", Told());
        Frame(Second);

        Press(10, 10);
        Move(10, 55);
        Release(10, 55);
        Frame(30);
        Told();
        Tap(10, 110);
        Assert.Equal("list.potential row.click1", Told());
    }

    [Fact]
    public void What_waits_in_its_place_unseen_until_a_show_ends_has_a_second_of_its_own()
    {
        Costs(Button);
        var group = List.Add<Group>();
        group.Alpha = 0;
        var show = Place("show", Screen, new(0, 0, 300, 300));
        show.Add<ClickHandler>().During = _ =>
        {
            show.Active = false;
            group.Alpha = 1;
        };
        Frame(3 * Second);
        for (var i = 0; i < 4; i++)
        {
            Tap(10, 10);
            Frame(42);
        }
        Assert.Equal("show.click1", Told());
        Frame(Second);
        Tap(10, 10);
        Assert.Equal("button.click1", Told());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_pays_a_price_over_which_a_page_lies(bool costs)
    {
        Costs(Button);
        var price = Place("price", Button, new(30, 30, 20, 20));
        price.Active = costs;
        Button.Get<Costly>()!.Price = price;
        Frame(Second);
        Place("banner", MakePage("banners"), new(0, 30, 300, 50));
        Frame(Second);
        Tap(10, 10);
        Assert.Equal(costs ? "" : "button.click1", Told());
    }

    /// <param name="wasSeen">Before the page came.</param>
    /// <param name="x">Where he clicked last, on the page.</param>
    [Theory]
    [InlineData(true, 290, true)]
    [InlineData(true, 60, false)]
    [InlineData(false, 290, false)]
    public void What_a_page_covered_counts_at_once_if_he_knows_it_and_does_not_just_click_on(
        bool wasSeen,
        int x,
        bool counts
    )
    {
        Costs(Button);
        Frame(wasSeen ? Second : 1);
        Ask();
        Frame(2 * Second);
        Tap(x, 10);
        Told();
        Page.Destroy();
        Frame(12);
        Tap(10, 10);
        Assert.Equal(counts ? "button.click1" : "", Told());
        Frame(Second);
        Tap(10, 10);
        Assert.Equal("button.click1", Told());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_click_is_no_older_for_having_waited_for_a_slow_frame(bool moves)
    {
        Ask();
        Frame();
        if (moves)
            Page.Add<Group>().FadeTo(0.5f, 3);
        Frame(5);
        Press(10, 10);
        Release(10, 10);
        Frame(TimeSpan.FromSeconds(2));
        Assert.Equal("", Told());
    }

    /// <summary>He taps there, and again, before he sees that it has gone back to where it was.</summary>
    /// <param name="x">Where he loses it: on the button, or beside it.</param>
    [Theory]
    [InlineData(10, false)]
    [InlineData(70, false)]
    [InlineData(90, true)]
    public void Who_loses_what_he_drags_at_it_and_takes_it_up_again_pays_nothing(int x, bool counts)
    {
        Costs(Button);
        var tile = Place("tile", Screen, new(200, 0, 50, 50));
        tile.Add<DragHandler>();
        Frame(Second);
        Press(210, 10);
        Move(x, 10);
        Frame();
        Release(x, 10);
        Frame(70);
        Told();
        Tap(10, 10);
        Frame(35);
        Tap(10, 10);
        Assert.Equal(counts ? "button.click1" : "", Told());
        Frame(Second);
        Tap(10, 10);
        Assert.Equal("button.click1", Told());
    }

    private SceneObject Page { get; set; } = null!;

    /// <summary>Takes clicks while the answer is on its way.</summary>
    private SceneObject Veil { get; set; } = null!;

    private void Ask()
    {
        Page = MakePage("question");
        Costs(Place("yes", Page, new(0, 0, 300, 50)));
        Veil = MakePage("loading");
        Place("veil", Veil, new(0, 0, 300, 50));
        Veil.Active = false;
    }

    private static SceneObject MakePage(string name)
    {
        var page = new SceneObject(name);
        page.Add<Canvas>().SortingOrder = 1;
        page.Add<CanvasRaycaster>();
        return page;
    }

    private static void Costs(SceneObject item)
    {
        item.Add<Costly>();
        item.Add<ClickHandler>();
    }
}
