using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

public sealed class ScrollPoolDriverTest : ListTest
{
    private const string Binder =
        "<UIFlatListBinder bindEvents='Start' dataProperty='Rows' cellPrefab='@Row' passTotalLengthIntoInitialize='false'/>";

    private ScrollPoolDriver List(string settings, int count, string more = "") =>
        Show($"<ScrollPoolDriver {settings}/>{more}{Binder}", Numbers(count)).Object.Get<ScrollPoolDriver>()!;

    private static ScrollToParams At(float viewPosition, float duration = 0) =>
        new() { ViewPosition = viewPosition, Duration = duration };

    [Fact]
    public void Several_may_stand_in_a_line()
    {
        Views.Template("Row", "<Template model='RowViewModel' size='50 40'/>");
        var list = List("itemsPerLine='3' spacing='10' itemPlacementBehavior='AdaptivePadding'", 7);
        Assert.Equal((15, 150), (list.SidePadding, list.TotalContentSize));
        Assert.Equal([15, 75, 135, 15], list.GetPageLocations().Take(4).Select(area => area.X));
        Assert.Equal([-40, -40, -40, -90], list.GetPageLocations().Take(4).Select(area => area.Y));
        Assert.Equal(new(100, -20), Row(2).Box!.AnchoredPosition);
    }

    [Fact]
    public void It_goes_to_an_entry_and_tells_when_it_is_there()
    {
        var list = List("afterPadding='30' includeAfterPaddingDuringScroll='true'", 100);
        var told = 0;
        list.ScrollToItemIndex(20, () => told++, At(0));
        Assert.Equal((1000, 1), (list.ScrollRect!.Offset, told));
        list.ScrollToItemIndex(20, () => told++, At(0.5f));
        Assert.Equal((825, 2), (list.ScrollRect.Offset, told));
        list.ScrollToItemIndex(500, () => told++, At(1, duration: 0.5f));
        Assert.Equal(2, told);
        Stage.Run(0.6f);
        Assert.Equal((4630, 3), (list.ScrollRect.Offset, told));
        // Nothing has to move, and there is nothing any more.
        list.ScrollToItemIndex(500, () => told++, At(1));
        list.Object.Get<RowsViewModel>()!.Show();
        list.ScrollToItemIndex(3, () => told++);
        Assert.Equal(5, told);
    }

    [Fact]
    public void Whoever_is_interrupted_on_the_way_is_told_too()
    {
        var list = List("", 100);
        var told = new List<string>();
        list.ScrollToItemIndex(90, () => told.Add("first"));
        Stage.Run(0.2f);
        list.ScrollToItemIndex(3, () => told.Add("second"));
        Assert.Equal(["first"], told);
        Stage.Run(1);
        Assert.Equal(["first", "second"], told);
    }

    [Fact]
    public void It_tells_what_is_seen()
    {
        var list = List("sendVisibilityEvents='true' visibilityThreshold='1' bufferSize='60'", 100);
        var seen = new List<string>();
        list.OnCellVisibilityChanged.Raised += change => seen.Add($"{change.Index} {change.IsVisible}");
        list.ScrollRect!.MoveTo(60);
        Assert.Equal(["1 False", "7 True", "8 True"], seen);
    }

    [Fact]
    public void Cells_are_smaller_far_from_the_middle()
    {
        List("scaleDownFromCenter='true'", 9);
        Assert.Equal(0.961f, Row(1).Place.LocalScale.X, 0.01f);
        Assert.Equal(1, Row(4).Place.LocalScale.X, 0.01f);
    }

    [Fact]
    public void Whoever_reads_the_newest_of_a_talk_does_so_in_a_lower_window_too()
    {
        var list = List("followsEnd='true'", 100);
        list.Object.Box!.SizeDelta = new(200, 150);
        Stage.Frame();
        Assert.Equal(5000 - 150, list.ScrollRect!.Offset);
        // Who reads what is older stays there.
        list.ScrollRect.MoveTo(1000);
        list.Object.Box.SizeDelta = new(200, 100);
        Stage.Frame();
        Assert.Equal(1000, list.ScrollRect.Offset);
    }

    [Fact]
    public void Cells_fit_a_window_that_was_widened_while_the_list_was_hidden()
    {
        var page = Show<RowsViewModel>(
            $"""
            <Template model="RowsViewModel" size="200 400"><Clip2D/><LiteScrollRect viewport="." contents="#Contents"/>
              <ScrollPoolDriver/>{Binder}
              <Object name="Contents" at="stretch-top"><MiddleColumn widest="150"/></Object>
            </Template>
            """,
            Numbers(100)
        ).Object;
        Assert.Equal(150, Row(1).Box!.Area.Width);
        page.Active = false;
        page.Box!.SizeDelta = new(300, 400);
        Stage.Frame();
        page.Active = true;
        Stage.Frame();
        Assert.Equal((150, 150), (Stage.Find("Contents").Box!.Area.Width, Row(1).Box!.Area.Width));
    }

    [Fact]
    public void Those_behind_a_removed_one_move_up()
    {
        Views.Template(
            "Row",
            """
            <Template model="RowViewModel" size="200 50"><SimpleCellTweenController>
              <HideCellTweenOptions transition="SlideOutRight" duration="0.3"/><ReadjustmentOptions transition="SlideLeft" duration="0.2"/>
            </SimpleCellTweenController></Template>
            """
        );
        var list = List(
            "",
            20,
            "<SimpleScrollPoolTweenController><RemoveOptions delayBetweenItems='0.1'/></SimpleScrollPoolTweenController>"
        );
        Stage.Run(10);
        var ends = new List<int>();
        list.RemoveItemByIndex(1, () => ends.Add(1));
        Stage.Run(0.4f);
        Assert.True(Row(2).Box!.AnchoredPosition.X >= 300);
        list.RemoveItemByIndex(2, () => ends.Add(2));
        Assert.Empty(ends);
        Stage.Run(2.5f);
        Assert.Equal([1, 2], ends);
        Assert.Equal(new(100, -75), Row(4).Box!.AnchoredPosition);
        // The one that came into sight.
        Assert.Equal(new(100, -375), Row(10).Box!.AnchoredPosition);
        list.RemoveItemByIndex(2, () => ends.Add(3));
        Assert.Equal(["Item with index 2 already removed"], TakeErrors());
        Assert.Equal(3, ends.Count);
    }

    [Fact]
    public void A_list_may_have_no_end()
    {
        var page = Show($"<ScrollLoopPoolDriver/>{Binder}", Numbers(10));
        var list = page.Object.Get<ScrollPoolDriver>()!;
        Assert.Equal((30, 1500), (list.Length, list.TotalContentSize));
        list.ScrollRect!.MoveTo(1003);
        Assert.Equal(503, list.ScrollRect.Offset);
        list.ScrollRect.MoveTo(497);
        Assert.Equal(997, list.ScrollRect.Offset);
        Assert.Equal("10", Stage.Text("Row_10"));
        Assert.Equal([10, 9], Row(10).Data);
    }

    [Fact]
    public void What_is_shorter_than_the_window_may_stand_in_its_middle()
    {
        Views.Template("Row", "<Template model='RowViewModel' size='40 40'/>");
        Views.Template(
            "Page",
            $"""
            <Template model="RowsViewModel" size="200 50"><Clip2D/>
              <LiteScrollRect viewport="." contents="#Contents" scrollDirection="Horizontal"/>
              <ScrollPoolDriver spacing="10" centerContentForUndersizedWidth="true"/>{Binder}
              <Object name="Contents" at="stretch-left"/>
            </Template>
            """
        );
        var page = Stage.Show("Page", page => page.Get<RowsViewModel>()!.Initialize(1, 2)).Get<RowsViewModel>()!;
        Assert.Equal(new(70, -25), Row(1).Box!.AnchoredPosition);
        page.Show(1, 2, 3, 4, 5);
        Assert.Equal(new(20, -25), Row(1).Box!.AnchoredPosition);
    }
}
