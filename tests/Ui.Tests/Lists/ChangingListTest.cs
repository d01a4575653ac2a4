/*
 * Checks what a flat list does when its entries are replaced during a touch, a glide, a coast or
 * the opening of its page. A test shows a page, keeps a cell or an offset, calls Show on the view
 * model with the new rows and lets the stage's clock run before it looks again. Row(n) finds
 * whatever cell bears that number now, whereas a stored RowViewModel stays with one cell, and
 * comparing the two tells whether a cell moved along with its entry.
 */
using System.Numerics;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

/// <summary>Lists that change while the player uses them.</summary>
public sealed class ChangingListTest : ListTest
{
    private const string List =
        "<ScrollPoolDriver/><UIFlatListBinder bindEvents='Start' dataProperty='Rows' cellPrefab='@Row'/>";

    /// <summary>
    /// The new rows count from 1 on each call, so With(2, …) gives "new 1", "new 2" and then the
    /// old ones. A loop over rising numbers therefore adds one entry per step, and "new 1" stays at
    /// the very top.
    /// </summary>
    private static object?[] With(int more, object?[] rows) => [.. Numbers(more).Select(row => $"new {row}"), .. rows];

    [Theory]
    [InlineData(0)]
    [InlineData(275)]
    public void The_row_under_a_finger_gets_the_tap(float offset)
    {
        // Row 8 covers 350 to 400, so it is in sight both at offset 0, as the last row, and at
        // 275. After ten changes its entry stands in place 18, yet the held cell must still show
        // "8".
        var page = Show(List, Numbers(40));
        page.Object.Get<LiteScrollRect>()!.MoveTo(offset);
        var row = Row(8);
        Stage.Put("Row_08/Action", finger: 0);
        for (var more = 1; more <= 10; more++)
        {
            page.Show(With(more, Numbers(40)));
            Stage.Run(0.1f);
        }
        Assert.Equal("8", row.Text);
        Stage.Lift(finger: 0);
        // Inactive cells are searched too, so the tap is found wherever the cell went, and a
        // second tap on another cell would fail the comparison.
        Assert.Equal(["8"], page.Object.Below<RowViewModel>(inactive: true).SelectMany(one => one.Tapped));
        page.Object.Get<LiteScrollRect>()!.MoveTo(0);
        Assert.Equal("new 1", Stage.Text("Row_01"));
    }

    [Fact]
    public void A_row_that_has_gone_meanwhile_gives_its_tap_to_no_other()
    {
        var page = Show(List, "a", "b", "c");
        // The finger rests on "b" while "c" takes over the name Row_02. A list that looked up the
        // target by place at lifting would tap "c".
        Stage.Put("Row_02/Action", finger: 0);
        page.Show("a", "c");
        Stage.Lift(finger: 0);
        Assert.Equal(["b"], page.Object.Below<RowViewModel>(inactive: true).SelectMany(one => one.Tapped));
        Assert.Equal("c", Stage.Text("Row_02"));
    }

    [Fact]
    public void What_stays_keeps_its_cell()
    {
        var page = Show(List, "a", "b", "c");
        var (first, last) = (Row(1), Row(3));
        // "a" moves from place 1 to 2 and "c" stays in 3, because "new" comes as "b" goes. Both
        // must keep the very same cells.
        page.Show("new", "a", "c");
        Assert.Equal((first, last), (Row(2), Row(3)));
    }

    /// <param name="wait">The seconds since an entry has come above all others.</param>
    [Theory]
    [InlineData(0.1f, false)]
    [InlineData(0.4f, false)]
    [InlineData(0.6f, true)]
    public void Rows_glide_and_take_no_tap_before_they_have_stood(float wait, bool counts)
    {
        var page = Show(List, "a", "b", "c");
        var row = Row(1);
        var former = row.Box!.AnchoredPosition.Y;
        // The action runs between two taps on the same spot. The first hits "b"; by the second,
        // "a" has slid under it, and that tap counts only in the case of 0.6 seconds.
        Stage.DoubleTap("Row_02/Action", () =>
        {
            Stage.Run(1);
            page.Show("new", "a", "b", "c");
            Stage.Run(0.1f);
            // Y falls as a row goes down. After 0.1 seconds the row must be on its way: neither at
            // its old place nor already the full 50 lower.
            Assert.InRange(row.Box.AnchoredPosition.Y, former - 49, former - 1);
            // The 0.1 seconds that have passed are part of the wait, so the second tap comes
            // exactly that long after the change.
            Stage.Run(wait - 0.1f);
        });
        Assert.Equal(
            counts ? ["a", "b"] : ["b"],
            page.Object.Below<RowViewModel>().SelectMany(static one => one.Tapped).Order()
        );
        Stage.Run(0.2f);
        Assert.Equal(former - 50, row.Box.AnchoredPosition.Y);
    }

    /// <summary>What lay over the list is still going, and nobody has seen the rows elsewhere.</summary>
    [Fact]
    public void Rows_that_change_while_the_list_comes_are_there_at_once_and_take_taps()
    {
        var page = Show(List, "a", "b", "c");
        Stage.Run(1);
        page.Object.Active = false;
        Stage.Run(1);
        page.Object.Active = true;
        Stage.Run(0.1f);
        page.Show("new", "a", "b", "c");
        // This is the same 0.1 seconds after which a tap is still refused when the rows have been
        // in view all along.
        Stage.Run(0.1f);
        Assert.True(Stage.CanTap("Row_02/Action"));
    }

    /// <summary>It doesn't fly over the others, but lies below those that make room for it.</summary>
    [Fact]
    public void A_row_that_overtakes_others_is_in_its_new_place_at_once()
    {
        var page = Show(List, "a", "b", "c", "d");
        Stage.Run(1);
        var (last, place) = (Row(4), Row(1).Box!.AnchoredPosition);
        // No time passes before the check, so a row that glided would still be at its old place.
        page.Show("d", "a", "b", "c");
        Assert.Equal((place, 0), (last.Box!.AnchoredPosition, last.Object.Order));
    }

    [Fact]
    public void In_a_talk_the_newest_row_comes_up_below_the_others()
    {
        var page = Show(List.Replace("<ScrollPoolDriver", "<ScrollPoolDriver followsEnd='true'"), "a", "b");
        Stage.Run(1);
        var place = Row(2).Box!.AnchoredPosition.Y;
        page.Show("a", "b", "c");
        // The first check comes before any frame has passed. The new row must be one row height
        // below its neighbour from the start and throughout the movement, so the two move as one.
        for (var frames = 0; frames < 15; frames++, Stage.Frame())
            Assert.Equal(50, Row(2).Box!.AnchoredPosition.Y - Row(3).Box!.AnchoredPosition.Y, 0.01f);
        // With followsEnd the newest row ends where the last one stood, and the older rows have
        // moved up by 50.
        Assert.Equal(place, Row(3).Box!.AnchoredPosition.Y, 0.01f);
    }

    [Fact]
    public void It_goes_where_it_is_told_once_the_finger_has_left()
    {
        var page = Show(List, Numbers(40));
        var list = page.Object.Get<ScrollPoolDriver>()!;
        Stage.Put("Row_02/Action", finger: 0);
        page.Show(With(10, Numbers(40)));
        // While the finger is down the order is only kept: the offset stays 0. Lifting carries it
        // out, and index 20 at the top means 20 x 50 = 1000. That is Row_21, as names count from
        // 1, and it shows "11" behind the ten new rows.
        list.ScrollToItemIndex(20, scrollToParams: new() { ViewPosition = 0, Duration = 0 });
        Assert.Equal(0, list.ScrollRect!.Offset);
        Stage.Lift(finger: 0);
        Assert.Equal(1000, list.ScrollRect.Offset);
        Assert.Equal("11", Stage.Text("Row_21"));
    }

    [Fact]
    public void It_coasts_on()
    {
        var page = Show(List, Numbers(200));
        var list = page.Object.Get<LiteScrollRect>()!;
        Stage.Put("Row_06", finger: 0);
        Stage.Move(new Vector2(0, 200), finger: 0);
        Stage.Lift(finger: 0);
        for (var change = 0; change < 10; change++)
        {
            var offset = list.Offset;
            // The entries are equal but come in a new array, so the list is told of a change in
            // the midst of coasting. The offset must still grow in each of the ten frames.
            page.Show(Numbers(200));
            Stage.Frame();
            Assert.True(list.Offset > offset);
        }
    }

    [Fact]
    public void It_is_filled_once_as_it_opens()
    {
        Views.Template(
            "Fitted",
            $"""
            <Template model="RowsViewModel" at="fill"><Clip2D/><LiteScrollRect viewport="." contents="#Contents"/>{List}
              <Object name="Contents" at="stretch-top"/>
            </Template>
            """
        );
        // The rows are set while the page is being opened, before a frame has run. The later start
        // of the binder and the fitting of the page to its surroundings must not fill the cells a
        // second time.
        Stage.Show("Fitted", page =>
        {
            page.Get<RowsViewModel>()!.Initialize();
            page.Get<RowsViewModel>()!.Show("a", "b");
        });
        Stage.Frame(3);
        Assert.Equal((1, 1), (Row(1).Uses, Row(2).Uses));
    }
}
