/*
 * Checks the binders that give each entry of a list a child object, without a pool that follows
 * scrolling: the plain layout binder, the one that places children by multipliers, and the
 * recyclable grid. A test puts the binder's markup into the object "Rows", shows entries and reads
 * the children back through Names, Texts or their boxes. Changes come in by page.Show, or by
 * page.Tell, which announces a property again without new entries. Children are named after their
 * template and their place, counted from 1.
 */
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class ChildrenBinderTest : ListTest
{
    private RowsViewModel Show(string binder, string children, params object?[] rows) =>
        Show<RowsViewModel>(
            $"""
            <Template model="RowsViewModel" size="300 400">
              <Object name="Rows" size="300 100">{binder}{children}</Object>
            </Template>
            """,
            rows
        );

    private string[] Names() => [.. Stage.Find("Rows").Children.Select(child => child.Name)];

    /// <summary>
    /// A child without a row view model, such as the frame, is listed by its name, so one array
    /// shows both the entries and the order of what stands among them.
    /// </summary>
    private string[] Texts() =>
        [.. Stage.Find("Rows").Children.Select(child => child.Get<RowViewModel>()?.Text ?? child.Name)];

    [Fact]
    public void Each_entry_gets_a_child()
    {
        var page = Show(
            "<UILayoutViewModelBinder bindEvents='Start' bindProperty='Rows' prefabToSpawn='@Row'/>",
            "<Object name='Preview'/><Object name='Frame'><LayoutElement ignored='true'/></Object>",
            "a",
            "b",
            null,
            "b"
        );
        // The preview has made way for the entries, while the child whose layout is ignored stays.
        // A null gets no child but uses up its number, hence the gap at 3.
        Assert.Equal(["Frame", "Row_01", "Row_02", "Row_04"], Names());
        // The second value is the index from 0, and the null is counted in it.
        Assert.Equal(["b", 3], Row(4).Data);
        page.Show();
        Assert.Equal(["Frame"], Names());
    }

    [Fact]
    public void Children_of_entries_that_stay_stay_too_and_follow_the_order()
    {
        var page = Show(
            """
            <UILayoutViewModelBinder bindEvents="Start" bindProperty="Rows" prefabToSpawn="@Row" reuseObjects="true" keepIgnoredChildrenInFront="true"/>
            """,
            "<Object name='Frame'><LayoutElement ignored='true'/></Object>",
            "a",
            "b",
            "c"
        );
        var c = Row(3);
        // "b" goes, "x" comes, and "c" moves from place 3 to 2. Its child is moved and renamed but
        // not filled again, so its count of uses remains 1.
        page.Show("x", "c", "a");
        // In front means last among the children, since later ones are drawn over earlier ones.
        Assert.Equal(["x", "c", "a", "Frame"], Texts());
        Assert.Equal(["Row_01", "Row_02", "Row_03", "Frame"], Names());
        Assert.Equal((c, 1), (Row(2), c.Uses));
    }

    [Fact]
    public void Children_made_as_the_page_opens_are_not_made_once_more()
    {
        Views.Template(
            "Page",
            """
            <Template model="RowsViewModel" size="300 400">
              <Object name="Rows"><UILayoutViewModelBinder bindProperty="Rows" prefabToSpawn="@Row"/></Object>
            </Template>
            """
        );
        RowViewModel? first = null;
        Stage.Show("Page", page =>
        {
            var rows = page.Get<RowsViewModel>()!;
            rows.Initialize();
            rows.Show("a");
            // Single fails unless the child exists already at this point, before the page has had
            // a frame. Two frames later it must be the same object, not an equal one.
            first = page.Below<RowViewModel>().Single();
        });
        Stage.Frame(2);
        Assert.Same(first, Row(1));
    }

    [Fact]
    public void A_child_that_changes_the_list_is_heard()
    {
        var page = Show(
            "<UILayoutViewModelBinder bindEvents='Start' bindProperty='Rows' prefabToSpawn='@Row' reuseObjects='true' reInitialize='true'/>",
            "",
            "a"
        );
        var row = Row(1);
        row.Filled = () =>
        {
            // The handler removes itself first. With reInitialize the change below fills this row
            // again, which would otherwise call the handler without end.
            row.Filled = null;
            page.Show("a", "b");
        };
        // The entries are the same, but telling of them fills the row again, so the list changes
        // in the middle of the binder's own pass.
        page.Tell(nameof(page.Rows));
        Stage.Frame(2);
        Assert.Equal(["a", "b"], Texts());
    }

    [Fact]
    public void A_child_that_fails_costs_no_other_its_place()
    {
        var page = Show(
            "<UILayoutViewModelBinder bindEvents='Start' bindProperty='Rows' prefabToSpawn='@Row' reuseObjects='true' reInitialize='true'/>",
            "",
            "a",
            "b",
            "c"
        );
        var a = Row(1);
        a.Filled = static () => throw new InvalidOperationException("a fails");
        // The first child throws while it is filled. The two after it must still get theirs, the
        // error must be reported, and the next change must work as usual.
        page.Show("a", "x", "y");
        Assert.Equal(["a", "x", "y"], Texts());
        Assert.NotEmpty(TakeErrors());
        page.Show("p", "q");
        Assert.Equal(["p", "q"], Texts());
    }

    [Fact]
    public void The_view_model_may_say_where_the_children_stand()
    {
        var page = Show(
            """
            <UIPositionLayoutBinder bindEvents="Start" binderProperty="Rows" prefabPositionMultipliers="Places" prefabToSpawn="@Row"/>
            """,
            "",
            "a",
            "b",
            "c"
        );
        // Without multipliers the binder reports one error. Once they are there, telling of Places
        // is enough to set the anchors, with no need to show the rows again.
        Assert.Single(TakeErrors());
        page.Places = [0, 0.5f, 1];
        page.Tell(nameof(page.Places));
        Assert.Equal([0, 0.5f, 1], Stage.Find("Rows").Children.Select(child => child.Box!.AnchorMax.X));
    }

    [Fact]
    public void A_grid_is_as_high_as_it_needs_to_be()
    {
        Views.Template("Tile", "<Template model='RowViewModel' size='100 100'/>");
        const string Grid = """
            <LayoutElement preferredWidth="330"/><SimplePoolHelper itemPrefab="@Tile"/><RecyclableGridLayout objectPool="." spacing="10 10"/>
            <UIRecyclableGridLayoutBinder bindEvents="Start" bindProperty="Rows" passIndexToInitialize="true"/>
            """;
        var page = Show(Grid, "", Numbers(7));
        // Three tiles with two gaps take 320 of the 330 in width; a fourth would need 430. Seven
        // tiles make three lines, and 3 x 100 + 2 x 10 = 320.
        Assert.Equal(320, Stage.Find("Rows").Get<LayoutElement>()!.PreferredHeight);
        // Positions are those of centres, measured from the upper left: the fifth tile is second
        // in the second line, at 110 + 50 both ways.
        Assert.Equal(new(160, -160), Stage.Find("Tile_05").Box!.AnchoredPosition);
        Assert.Equal([7, 6], Stage.Find("Tile_07").Get<RowViewModel>()!.Data);
        page.Show();
        Assert.False(Stage.Has("Tile_01"));
    }

    /// <summary>
    /// Five tiles in a width of 320 make three columns and two lines, with centres at x 50, 160,
    /// 270 and y -50, -160. LowerCenter leaves x at 50, because three columns fill the width. Three
    /// fixed lines need just two columns, 210 wide, so centring leaves 55 on either side and the
    /// first centre is at 105.
    /// </summary>
    [Theory]
    [InlineData("startCorner='LowerRight'", 270, -160)]
    [InlineData("childAlignments='LowerCenter'", 50, -160)]
    [InlineData("childAlignments='UpperRight'", 270, -50)]
    [InlineData("constrains='FixedRowsNumber' constrainCount='3' childAlignments='MiddleCenter'", 105, -50)]
    public void A_grid_may_start_anywhere(string settings, float x, float y)
    {
        Views.Template("Tile", "<Template model='RowViewModel' size='100 100'/>");
        Show(
            $"""
            <LayoutElement preferredWidth="320"/><SimplePoolHelper itemPrefab="@Tile"/>
            <RecyclableGridLayout objectPool="." spacing="10 10" {settings}/>
            <UIRecyclableGridLayoutBinder bindEvents="Start" bindProperty="Rows"/>
            """,
            "",
            Numbers(5)
        );
        Assert.Equal(new(x, y), Stage.Find("Tile_01").Box!.AnchoredPosition);
    }
}
