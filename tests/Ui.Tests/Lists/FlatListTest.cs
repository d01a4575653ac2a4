/*
 * Checks what a flat list makes of its entries: how many cells exist, how high they are, what they
 * are filled with and which template they come from. The binder turns entries into rendered items,
 * adding separators and leaving out nulls, and the ScrollPoolDriver works out their places and
 * keeps cells for those in sight. Indices passed to either count from 0, while the names of cells
 * count from 1. Some tests register a template under a name that the base class has used already,
 * which must happen before the page is shown.
 */
using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

public sealed class FlatListTest : ListTest
{
    private static string List(string settings = "") =>
        $"""<ScrollPoolDriver/><UIFlatListBinder bindEvents="Start" dataProperty="Rows" cellPrefab="@Row" {settings}/>""";

    [Fact]
    public void Only_as_many_cells_are_made_as_can_be_seen()
    {
        var page = Show(List(), Numbers(1000));
        var list = page.Object.Get<ScrollPoolDriver>()!;
        // Eight rows of 50 fill the window of 400, hence indices 0 to 7, while the size covers all
        // 1000.
        Assert.Equal((0, 7, 50_000), (list.MinIndex, list.MaxIndex, list.TotalContentSize));
        Assert.Equal("1", Stage.Text("Row_01"));
        Stage.Tap("Row_03/Action");
        Assert.Equal(1, Row(3).Taps);

        Stage.Turn("Page", -100);
        Assert.True(list.MinIndex > 20);
        list.ScrollToItemIndex(999, scrollToParams: new() { Duration = 0 });
        // The last row can't come to the top, as nothing follows it. The list stops at its end,
        // where the last eight rows fill the window.
        Assert.Equal((992, 999), (list.MinIndex, list.MaxIndex));
        Assert.Equal("1000", Stage.Text("Row_1000"));
        // The lower bound is what the window needs; the upper one allows for some spare cells but
        // not for one per entry passed on the way.
        Assert.InRange(page.Object.Below<RowViewModel>().Count(), 8, 20);
    }

    [Fact]
    public void Cells_may_be_as_high_as_their_state()
    {
        // This takes the place of the base class's "Row". "tall" has a height of its own, 80, and
        // "flat" falls back to the default of 30, which makes 110.
        Views.Template(
            "Row",
            """
            <Template model="RowViewModel" size="200 50">
              <StateBasedElementHeightProvider defaultHeight="30">
                <Configurations><HeightConfiguration type="tall" height="80"/></Configurations>
              </StateBasedElementHeightProvider>
            </Template>
            """
        );
        var list = Show(List(), "tall", "flat").Object.Get<ScrollPoolDriver>()!;
        Assert.Equal(110, list.TotalContentSize);
    }

    [Fact]
    public void Separators_stand_between_entries_and_belong_to_the_one_before()
    {
        var page = Show(List("separatorPrefab='@Line'"), "a", null, "b", "c");
        var list = page.Object.Get<UIFlatListBinder>()!;
        // The null is dropped, leaving three entries. With two lines between them that makes five
        // items: a, line, b, line, c. The third entry is therefore item 4.
        Assert.Equal((3, 5, 4), (list.OriginalDataLength, list.RenderedListLength, list.GetConcreteItemIndex(2)));
        Assert.Equal([0, 0, 1, 1, 2], Enumerable.Range(0, 5).Select(list.GetCellDataOriginalIndex));
        Assert.Equal("Line", list.GetPrefabAtIndex(1)!.Name);
        // Item 2 is "b", below a row of 50 and a line of 10. Y is its lower edge: -(60 + 50) =
        // -110.
        Assert.Equal(new(0, -110, 200, 50), list.ScrollPoolDriver!.GetItemRect(2));
        Assert.Null(list.GetPrefabAtIndex(7));
        Assert.Equal(["Missing index 7 requested by scroller"], TakeErrors());
    }

    /// <summary>
    /// A cell gets its entry, its index from 0 and the number of entries. Leaving out the index
    /// leaves out the number as well.
    /// </summary>
    [Theory]
    [InlineData("", "b 1 2")]
    [InlineData("passTotalLengthIntoInitialize='false'", "b 1")]
    [InlineData("passIndexIntoInitialize='false'", "b")]
    public void Cells_get_their_entry_and_where_it_stands(string settings, string expected)
    {
        Show(List(settings), "a", "b");
        Assert.Equal(expected, string.Join(' ', Row(2).Data));
    }

    [Fact]
    public void A_cell_may_ask_its_list_to_take_it_out()
    {
        var page = Show(List("passIndexIntoInitialize='false' passCellMetaDataIntoInitialize='true'"), "a", "b", "c");
        // With the index switched off, the metadata comes straight after the entry.
        var (driver, index) = Assert.IsType<CellMetaData>(Row(2).Data[1]);
        // The driver doesn't own the entries. It takes a callback in which the view model shows
        // the rows that remain.
        driver.RemoveItemByIndex(index, () => page.Show("a", "c"));
        Assert.Equal("c", Stage.Text("Row_02"));
        Assert.False(Stage.Has("Row_03"));
    }

    [Fact]
    public void A_change_fills_each_cell_once()
    {
        var page = Show(List(), "a", "b");
        page.Show("a", "b", "c");
        Stage.Frame(3);
        // "a" has been filled twice, at the start and for the change, and "c" once. The three
        // frames before give a surplus filling the time to show up.
        Assert.Equal((2, 1), (Row(1).Uses, Row(3).Uses));
        Assert.Equal("c", Stage.Text("Row_03"));
    }

    [Fact]
    public void A_list_that_changes_while_it_is_shown_follows()
    {
        var page = Show(List(), "a", "b");
        var row = Row(1);
        row.Filled = () =>
        {
            // Filling happens again for the new rows, so the handler must be gone before it
            // changes them.
            row.Filled = null;
            page.Show("a", "b", "c");
        };
        page.Tell(nameof(page.Rows));
        Stage.Frame(2);
        Assert.Equal(("a", "b", "c"), (Stage.Text("Row_01"), Stage.Text("Row_02"), Stage.Text("Row_03")));
    }

    [Fact]
    public void An_entry_chooses_its_template()
    {
        Views.Template("Word", "<Template model='RowViewModel' size='200 80'/>");
        Views.Template(
            "Any",
            """
            <Template base="Row">
              <Add><RowKinds defaultToSelf="false"><Prefabs><Pair value="true" prefab="@Word"/><Pair value="false" prefab="@Row"/></Prefabs></RowKinds></Add>
            </Template>
            """
        );
        // The binder is given "Any", which only chooses. Numbers become "Row" at 50 and the string
        // becomes "Word" at 80, and the cell bears the name of the chosen template.
        var page = Show(List().Replace("@Row", "@Any"), 1, "word", 2);
        Assert.Equal([50, 80, 50], page.Object.Get<ScrollPoolDriver>()!.GetPageLocations().Select(area => area.Height));
        Assert.True(Stage.Has("Word_02"));
    }

    /// <summary>Words have a template of their own.</summary>
    public sealed class RowKinds : PrefabResolverBase<bool, ViewModelBase>
    {
        /// <summary>
        /// The result is matched with the values of the pairs in the markup. Null isn't a string
        /// and so counts as false.
        /// </summary>
        protected override bool GetSwitchDataFromObject(object? data) => data is string;
    }
}
