using System.Numerics;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

/// <summary>Lists that change while the player uses them.</summary>
public sealed class ChangingListTest : ListTest
{
    private const string List =
        "<ScrollPoolDriver/><UIFlatListBinder bindEvents='Start' dataProperty='Rows' cellPrefab='@Row'/>";

    private static object?[] With(int more, object?[] rows) => [.. Numbers(more).Select(row => $"new {row}"), .. rows];

    [Theory]
    [InlineData(0)]
    [InlineData(275)]
    public void The_row_under_a_finger_gets_the_tap(float offset)
    {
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
        Assert.Equal(["8"], page.Object.Below<RowViewModel>(inactive: true).SelectMany(one => one.Tapped));
        page.Object.Get<LiteScrollRect>()!.MoveTo(0);
        Assert.Equal("new 1", Stage.Text("Row_01"));
    }

    [Fact]
    public void A_row_that_has_gone_meanwhile_gives_its_tap_to_no_other()
    {
        var page = Show(List, "a", "b", "c");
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
        page.Show("new", "a", "c");
        Assert.Equal((first, last), (Row(2), Row(3)));
    }

    [Fact]
    public void It_goes_where_it_is_told_once_the_finger_has_left()
    {
        var page = Show(List, Numbers(40));
        var list = page.Object.Get<ScrollPoolDriver>()!;
        Stage.Put("Row_02/Action", finger: 0);
        page.Show(With(10, Numbers(40)));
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
        Stage.Show("Fitted", page =>
        {
            page.Get<RowsViewModel>()!.Initialize();
            page.Get<RowsViewModel>()!.Show("a", "b");
        });
        Stage.Frame(3);
        Assert.Equal((1, 1), (Row(1).Uses, Row(2).Uses));
    }
}
