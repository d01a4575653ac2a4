using System.Numerics;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class ScrollBindersTest : ListTest
{
    private const string List =
        "<ScrollPoolDriver/><UIFlatListBinder bindEvents='Start' dataProperty='Rows' cellPrefab='@Row' separatorPrefab='@Line'/>";

    private RowsViewModel ShowRefreshing()
    {
        Views.Write(
            "animators/spin.xml",
            "<AnimatorGraph><Parameter name='isRefreshing'/><State name='still'/></AnimatorGraph>"
        );
        return Show(
            $"""
            {List}<UIPullToRefreshBinder refreshAction="Refresh" isRefreshingProperty="IsRefreshing" loadingIndicator="#Spin"/>
            <Object name="Spin" at="top" size="40 40"><Animator graph="spin"/></Object>
            """,
            Numbers(20)
        );
    }

    private LiteScrollRect Pull(RowsViewModel page)
    {
        Stage.Put("Page", finger: 0);
        Stage.Move(new Vector2(0, -150) * page.Object.Above<Canvas>()!.Root.Scale, finger: 0);
        return page.Object.Get<LiteScrollRect>()!;
    }

    [Fact]
    public void A_list_pulled_far_enough_is_refreshed_and_keeps_room_for_that()
    {
        var page = ShowRefreshing();
        var list = Pull(page);
        Assert.Equal(1, page.Refreshes);
        Assert.Equal(-list.Offset, Stage.Find("Spin").Box!.Area.Height, 0.01f);
        Stage.Lift(finger: 0);
        Stage.Run(2);
        Assert.Equal(-50, list.Offset);
        Assert.True(Stage.Find("Spin").Get<Animator>()!.GetBool("isRefreshing"));

        page.EndRefresh();
        Stage.Run(0.5f);
        Assert.Equal(-50, list.Offset);
        Stage.Run(2);
        Assert.Equal(0, list.Offset);
        Pull(page);
        Assert.Equal(2, page.Refreshes);
    }

    [Fact]
    public void A_refresh_may_be_over_at_once()
    {
        var page = ShowRefreshing();
        page.RefreshesAtOnce = true;
        for (var time = 1; time <= 2; time++)
        {
            var list = Pull(page);
            Stage.Lift(finger: 0);
            Stage.Run(2);
            Assert.Equal((time, 0), (page.Refreshes, list.Offset));
        }
    }

    [Theory]
    [InlineData(3, 180)]
    [InlineData(39, 790)]
    [InlineData(-1, 0)]
    public void The_view_model_says_what_is_to_be_seen(int target, float offset)
    {
        var page = Show(
            $"""{List}<UIScrollToIndexBinder scrollToIndexProperty="Target" onScrollComplete="Tap"><ScrollToParams viewPosition="0"/></UIScrollToIndexBinder>""",
            Numbers(20)
        );
        page.Target = target;
        page.Tell(nameof(page.Target));
        Stage.Run(1);
        Assert.Equal(offset, page.Object.Get<LiteScrollRect>()!.Offset);
        Assert.Equal(target < 0 ? 0 : 1, page.Taps);
    }
}
