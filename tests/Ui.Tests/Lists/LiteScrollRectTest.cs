/*
 * Checks LiteScrollRect by itself, with contents of fixed size and no binder: dragging, coasting,
 * springing back, the wheel, the Tab key and lists within lists. Show wraps markup in a page and
 * returns the scroll view of the object named "List", so each layout must have one. Drag and the
 * stage's wheel then act on objects by name, and the tests read Offset, which is 0 at the start
 * and grows towards the end. Coasting and springing need time, so the stage has to run before a
 * final offset can be read.
 */
using System.Numerics;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class LiteScrollRectTest : ViewTest
{
    /// <summary>
    /// Contents of 1000 in a window of 400 leave 600 to scroll, the largest offset at rest in the
    /// tests that use this layout as it stands.
    /// </summary>
    private const string List = """
        <Object name="List" size="200 400"><LiteScrollRect viewport="#View" contents="#Contents"/>
          <Object name="View" at="fill"><Clip2D/>
            <Object name="Contents" at="top" size="200 1000"/>
          </Object>
        </Object>
        """;

    private LiteScrollRect Show(string list = List)
    {
        Views.Template("Page", $"<Template size='300 600'>{list}</Template>");
        return Stage.Show("Page").Find("List")!.Get<LiteScrollRect>()!;
    }

    /// <summary>Moves a finger that many units of the screen.</summary>
    private void Drag(string name, Vector2 by, bool lifts = true)
    {
        Stage.Put(name, finger: 0);
        Stage.Move(by * Stage.Find(name).Above<Canvas>()!.Root.Scale, finger: 0);
        if (lifts)
            Stage.Lift(finger: 0);
    }

    [Fact]
    public void The_contents_follow_the_finger_and_coast_when_it_lets_go()
    {
        var list = Show();
        Drag("List", new(0, 120));
        var released = list.Offset;
        Assert.InRange(released, 80, 130);
        Stage.Run(0.1f);
        Assert.True(list.IsScrolling.Value);
        Assert.True(list.Offset > released);

        // Touching a coasting list stops it at once: the offset is the same 0.1 seconds later,
        // though the finger is still down.
        Stage.Put("List", finger: 0);
        var stopped = list.Offset;
        Stage.Run(0.1f);
        Assert.Equal((stopped, false), (list.Offset, list.IsScrolling.Value));
    }

    [Fact]
    public void What_is_held_still_stays_when_the_finger_lets_go()
    {
        var list = Show();
        Drag("List", new(0, 120), lifts: false);
        // The pause uses up the speed of the drag, so lifting starts no coasting.
        Stage.Run(0.3f);
        var held = list.Offset;
        Stage.Lift(finger: 0);
        Stage.Run(1);
        Assert.Equal((held, false), (list.Offset, list.IsScrolling.Value));
    }

    [Fact]
    public void What_gets_shorter_while_nobody_sees_it_moves_only_once_it_shows_again()
    {
        var list = Show();
        list.MoveTo(600);
        list.Object.Active = false;
        // The end moves from 600 to 100 while the offset is still 600. The request to settle must
        // not start a movement that can't run while the object is inactive; showing it again
        // brings the offset to 100.
        list.SetContentSize(500);
        list.TriggerDamping();
        Assert.False(list.IsScrolling.Value);
        list.Object.Active = true;
        Stage.Run(2);
        Assert.Equal((100, false), (list.Offset, list.IsScrolling.Value));
    }

    [Fact]
    public void What_is_pulled_beyond_an_end_springs_back()
    {
        var list = Show();
        Drag("List", new(0, -200), lifts: false);
        // Beyond the end the contents follow less than the finger: 200 units of pull give at most
        // 120.
        Assert.InRange(list.Offset, -120, -40);
        Stage.Lift(finger: 0);
        Stage.Run(2);
        Assert.Equal(0, list.Offset);
        Assert.Equal(LiteScrollRect.State.Idle, list.CurrentState);
    }

    [Fact]
    public void A_fling_ends_at_the_end()
    {
        var list = Show();
        // Six flings of 300 ask for far more than the 600 there are. The list must come to rest
        // exactly at the end, where the normalized position is 0, counted from the bottom.
        for (var fling = 0; fling < 6; fling++)
            Drag("List", new(0, 300));
        Stage.Run(3);
        Assert.Equal((600, 0), (list.Offset, list.VerticalNormalizedPosition));
    }

    [Fact]
    public void The_wheel_scrolls_no_further_than_the_end()
    {
        var list = Show();
        Stage.Turn("List", 1);
        Assert.Equal(0, list.Offset);
        Stage.Turn("List", -1);
        Assert.InRange(list.Offset, 20, 200);
        // Positive notches go back to the start and negative ones forward. The wheel stops right
        // at the end, without the overshoot that a finger may cause.
        Stage.Turn("List", -100);
        Assert.Equal(600, list.Offset);
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("<Object name='Other' size='50 50'><LiteScrollRect/></Object>", false)]
    public void The_wheel_beside_the_only_list_of_a_page_turns_that(string other, bool scrolls)
    {
        // The wheel turns over an object outside the list. A second scroll view on the page makes
        // the target ambiguous, and then the list stays put.
        var list = Show($"<Object name='Beside' at='bottom' size='300 80'><Picture/></Object>{List}{other}");
        Stage.Turn("Beside", -1);
        Assert.Equal(scrolls, list.Offset > 0);
    }

    [Fact]
    public void Tab_leads_through_a_form_and_shows_the_field_that_it_comes_to()
    {
        Views.Template("Field", "<Template size='200 40'><Picture/><PlainTextField/></Template>");
        var list = Show(
            """
            <Object name="List" size="200 400"><LiteScrollRect viewport="#List" contents="#Contents"/><Clip2D/>
              <Object name="Contents" at="top" size="200 1000">
                <Use template="Field" name="First" at="top"/>
                <Use template="Field" name="Second" at="top" pos="0 -600"/>
              </Object>
            </Object>
            """
        );
        Stage.Tap("First");
        // The second field starts at 600, below the window of 400. Typing proves that it has the
        // focus, CanTap that it has been scrolled into view. The next Tab wraps round to the first
        // field and brings the offset back to 0.
        Stage.Press(Key.Tab);
        Stage.Type("a");
        Stage.Run(0.1f);
        Assert.Equal("a", Stage.Find("Second").Get<TextInput>()!.Text);
        Assert.True(Stage.CanTap("Second"));
        Stage.Press(Key.Tab);
        Stage.Run(0.1f);
        Assert.Equal((true, 0), (Stage.CanTap("First"), list.Offset));
    }

    /// <summary>
    /// Turning down counts as going right. In the third case the wheel also leans slightly to the
    /// left, and the larger movement decides.
    /// </summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(0, -1)]
    [InlineData(-0.1f, -1)]
    public void A_list_that_runs_across_goes_on_to_the_right_with_the_wheel(float right, float up)
    {
        var list = Show(
            """
            <Object name="List" size="300 200"><LiteScrollRect viewport="#List" contents="#Row" scrollDirection="Horizontal"/>
              <NonDrawingGraphic/>
              <Object name="Row" at="left" size="900 200"/>
            </Object>
            """
        );
        Stage.Turn("List", notches: up, across: right);
        Assert.True(list.Offset > 0);
    }

    [Theory]
    [InlineData(900, true)]
    [InlineData(300, false)]
    public void The_wheel_over_a_strip_moves_the_page_around_it_or_the_strip_if_all_of_the_page_shows(
        int height,
        bool movesPage
    )
    {
        // The strip has 700 left to scroll in both cases. At 900 the page around it can move and
        // takes the wheel; at 300 all of it fits in 400, so the wheel is left to the strip.
        var strip = Show(
            $"""
            <Object name="Whole" size="200 400"><LiteScrollRect viewport="#Whole" contents="#All"/>
              <Object name="All" at="top" size="200 {height}">
                <Object name="List" at="top" size="200 100"><LiteScrollRect viewport="#List" contents="#Row" scrollDirection="Horizontal"/>
                  <NonDrawingGraphic/>
                  <Object name="Row" at="left" size="900 100"/>
                </Object>
              </Object>
            </Object>
            """
        );
        Stage.Turn("List", notches: -1);
        Assert.Equal(
            (movesPage, !movesPage),
            (Stage.Find("Whole").Get<LiteScrollRect>()!.Offset > 0, strip.Offset > 0)
        );
    }

    [Fact]
    public void A_drag_across_moves_the_list_further_up()
    {
        // A vertical list lies in a horizontal one. The finger starts on the inner list in each
        // drag, and the larger part of its movement decides which of the two follows.
        var list = Show(
            $"""
            <Object name="Pages" size="300 500"><LiteScrollRect viewport="#Pages" contents="#Row" scrollDirection="Horizontal"/>
              <Object name="Row" at="left" size="900 500">{List.Replace(
                "size=\"200 400\"",
                "at=\"left\" pos=\"50 0\" size=\"200 400\""
            )}</Object>
            </Object>
            """
        );
        var pages = Stage.Find("Pages").Get<LiteScrollRect>()!;
        Drag("List", new(-90, 30), lifts: false);
        Assert.InRange(pages.Offset, 60, 100);
        Assert.Equal(0, list.Offset);
        Stage.Lift(finger: 0);
        // The pages may still be moving after the finger has left. They are stopped and put back
        // so that the next drag is measured from 0.
        pages.Stop();
        pages.MoveTo(0);
        Drag("List", new(30, 90), lifts: false);
        Assert.Equal(0, pages.Offset);
        Assert.InRange(list.Offset, 60, 100);
        Stage.Lift(finger: 0);

        // The pages hear of the end of what they follow, whatever another finger does.
        Drag("List", new(-90, 30), lifts: false);
        Stage.Put("List", finger: 1);
        Stage.Move(new(0, 60), finger: 1);
        Stage.Lift(finger: 1);
        Stage.Lift(finger: 0);
        Assert.NotEqual(LiteScrollRect.State.Dragging, pages.CurrentState);
    }

    [Fact]
    public void Only_sizes_that_others_change_are_told()
    {
        var list = Show();
        var told = 0;
        list.OnRectChanged += () => told++;
        // A size set through the list itself raises no event, as the caller knows of it. Sizes set
        // directly on the contents or on the list's own box do, once each.
        list.SetContentSize(2000);
        Stage.Frame(2);
        Assert.Equal(0, told);
        list.Contents!.SetSize(1, 1500);
        Stage.Frame(2);
        list.Box!.SetSize(1, 300);
        Stage.Frame(2);
        Assert.Equal(2, told);
    }

    [Fact]
    public void Dragging_can_be_switched_off_twice_and_on_again()
    {
        var list = Show();
        list.DisableDrag();
        // Switching off isn't counted: a single EnableDrag undoes both calls.
        list.DisableDrag();
        Drag("List", new(0, 100));
        Assert.Equal(0, list.Offset);
        list.EnableDrag();
        Drag("List", new(0, 100));
        Assert.True(list.Offset > 50);
    }

    [Fact]
    public void Contents_that_fit_stay_where_they_are()
    {
        // Contents of 300 in a window of 400 have nowhere to go, so neither finger nor wheel may
        // move them.
        var list = Show(List.Replace("200 1000", "200 300"));
        Drag("List", new(0, 100));
        Stage.Turn("List", -3);
        Assert.Equal(0, list.Offset);
    }

    /// <summary>
    /// Sliding across is forgiven up to some distance between 25 and 45, since the list can't
    /// scroll that way. Along the list 15 is enough to scroll, and the tap is lost.
    /// </summary>
    [Theory]
    [InlineData(15, 3, true)]
    [InlineData(-25, 0, true)]
    [InlineData(45, 0, false)]
    [InlineData(3, 15, false)]
    public void A_tap_that_slides_across_a_little_is_a_tap(float across, float along, bool isTap)
    {
        var list = Show(
            List.Replace(
                "size=\"200 1000\"/>",
                "size=\"200 1000\"><Object name=\"Button\" at=\"top\" size=\"180 90\"><Picture/><BasicButton/></Object></Object>"
            )
        );
        var taps = 0;
        Stage.Find("Button").Get<BasicButton>()!.OnTap.Raised += () => taps++;
        Drag("Button", new(across, along));
        // The list moves only in the last case. A slide of 45 across is neither a tap nor a
        // scroll, so both values stay at nothing.
        Assert.Equal((isTap ? 1 : 0, !isTap && along > across), (taps, list.Offset > 0));
    }
}
