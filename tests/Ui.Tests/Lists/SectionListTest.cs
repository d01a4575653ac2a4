using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

public sealed class SectionListTest : ListTest
{
    public SectionListTest()
    {
        Views.Template("Head", "<Template model='RowViewModel' size='200 30'/>");
        Views.Template(
            "More",
            """
            <Template model="CollapsibleSectionButtonViewModel" size="200 40">
              <Label/><UILabelBinder bindEvents="Start" bindProperties="CollapsibleSectionState AdditionalCount" stringFormat="{0} {1}"/>
              <NonDrawingGraphic/><BasicButton/><UIFunctionBinder bindFunctions="OnTap"/>
            </Template>
            """
        );
    }

    private UISectionListBinder Show(string settings, params ISection?[] sections) =>
        Show<SectionsViewModel>(
            $"""
            <Template model="SectionsViewModel" size="200 400"><Clip2D/><LiteScrollRect viewport="." contents="#Contents"/>
              <ScrollPoolDriver/>
              <UISectionListBinder bindEvents="Start" sectionsProperty="Sections" {settings}><PrefabDefinitions>
                <Kind cellType="A" headerPrefab="@Head" cellPrefab="@Row" cellSeparatorPrefab="@Line" collapsibleSectionButtonPrefab="@More"/>
                <Kind cellType="B" headerPrefab="@Head"/>
                <Kind cellType="C" cellPrefab="@Row"/>
              </PrefabDefinitions></UISectionListBinder>
              <Object name="Contents" at="stretch-top"/>
            </Template>
            """,
            [.. sections]
        )
            .Object.Get<UISectionListBinder>()!;

    [Fact]
    public void Each_section_has_a_header_and_its_items()
    {
        var list = Show(
            "",
            new SectionsViewModel.Items("A", 3),
            null,
            new SectionsViewModel.Plain("?"),
            new SectionsViewModel.Plain("B")
        );
        Assert.Equal(
            ["Head", "Row", "Line", "Row", "Line", "Row", "Head"],
            Enumerable.Range(0, list.RenderedListLength).Select(index => list.GetPrefabAtIndex(index)!.Name)
        );
        Assert.Equal([-1, 0, 0, 1, 1, 2, -1], Enumerable.Range(0, 7).Select(list.GetSubDataIndex));
        Assert.Equal((5, 6), (list.GetConcreteItemIndex(0, 2), list.GetConcreteItemIndex(1)));
        Assert.Equal(("A 1", 1, 0), (Row(2).Data[0], Row(2).Data[1], Row(2).Data[3]));
        Assert.Equal(1, Stage.Find("Head_02").Get<RowViewModel>()!.Data[1]);
    }

    [Fact]
    public void The_section_may_come_without_its_index()
    {
        Show(
            "passSectionIndexIntoInitialize='false' passSectionDataToItemizedInitialize='true'",
            new SectionsViewModel.Plain("C"),
            new SectionsViewModel.Items("A", 1)
        );
        Assert.Equal([1, 3], new[] { Row(1).Data.Length, Row(2).Data.Length });
    }

    [Fact]
    public void A_collapsed_section_shows_more_when_asked()
    {
        var model = new CollapsibleModel(3, CollapsibleSectionState.Collapsed);
        var list = Show(
            "",
            new SectionsViewModel.Items("A", 10, model),
            new SectionsViewModel.Items("A", 3, new(3, default))
        );
        Assert.Equal("Collapsed 7", Stage.Text("More_01"));
        Assert.False(Stage.Has("More_02"));
        Stage.Tap("More_01");
        Assert.Equal(27, list.RenderedListLength);
        list.ScrollPoolDriver!.ScrollToItemIndex(20);
        Stage.Run(1);
        Assert.Equal("Expanded 7", Stage.Text("More_01"));

        Stage.Tap("More_01");
        Assert.Equal("Collapsed 7", Stage.Text("More_01"));
        Stage.Run(1);
        Assert.Equal(0, list.ScrollPoolDriver.ScrollRect!.Offset);
    }

    [Fact]
    public void One_entry_stays_in_sight()
    {
        var page = Show(
            """
            <ScrollPoolDriver sidePadding="12"/>
            <UIFlatListBinder bindEvents="Start" dataProperty="Rows" cellPrefab="@Row"/>
            <UIStickyCellBinder indexProperty="Pinned"/>
            """,
            Numbers(40)
        );
        Assert.False(Stage.Has("StickyCell"));
        page.Pinned = 20;
        page.Tell(nameof(page.Pinned));
        Assert.Equal("21", Stage.Text("StickyCell"));
        Assert.Equal(0, Stage.Find("StickyCell").Box!.AnchorMin.Y);
        var list = page.Object.Get<ScrollPoolDriver>()!;
        Assert.Equal(list.ViewRegion!.Area.Width - 24, Stage.Find("StickyCell").Box!.Area.Width);
        list.ScrollRect!.MoveTo(800);
        Assert.False(Stage.Has("StickyCell"));
        list.ScrollRect.MoveTo(1020);
        Assert.Equal(1, Stage.Find("StickyCell").Box!.AnchorMin.Y);
        page.Pinned = null;
        page.Tell(nameof(page.Pinned));
        Assert.False(Stage.Has("StickyCell"));
    }
}
