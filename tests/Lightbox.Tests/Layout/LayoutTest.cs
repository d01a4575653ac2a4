using System.Numerics;
using Lightbox;

namespace Lexaloo.Tests.Scenes;

public class LayoutTest : StageTest
{
    private readonly SceneObject _top;

    public LayoutTest()
    {
        _top = new SceneObject("top");
        _top.Box!.SizeDelta = new(300, 200);
    }

    [Fact]
    public void A_row_places_its_children_from_the_left_and_aligns_what_is_left_over()
    {
        var row = _top.Add<Row>();
        (row.Spacing, row.Padding) = (10, new(5, 6, 7, 8));
        Child(50, 40);
        Child(60, 20);
        Child(70, 30).Active = false;
        Child(80, 30).Add<LayoutElement>().Ignored = true;
        Frame();
        Assert.Equal("5 6 50 40, 65 6 60 20", Places(2));

        row.Align = Align.BottomRight;
        Frame();
        Assert.Equal("173 152 50 40, 233 172 60 20", Places(2));
    }

    [Theory]
    [InlineData(300, "0 0 50 20, 50 0 150 20, 200 0 100 20")]
    [InlineData(120, "0 0 50 20, 50 0 50 20, 100 0 20 20")]
    [InlineData(90, "0 0 50 20, 50 0 32 20, 82 0 8 20")]
    public void Room_is_shared_by_flexibility_and_what_lacks_is_taken_down_to_the_minimum(float width, string places)
    {
        _top.Add<Row>();
        Child(50, 20);
        var greedy = Child(0, 20).Add<LayoutElement>();
        (greedy.MinWidth, greedy.PreferredWidth, greedy.FlexibleWidth) = (20, 50, 100);
        var modest = Child(0, 20).Add<LayoutElement>();
        (modest.MinWidth, modest.PreferredWidth, modest.FlexibleWidth) = (0, 20, 80);
        _top.Box!.SetSize(0, width);
        Frame();
        Assert.Equal(places, Places(3));
    }

    [Fact]
    public void What_a_narrow_row_made_smaller_grows_back_to_the_size_that_it_was_given()
    {
        _top.Add<Row>().Resize = Axes.Horizontal;
        var child = Child(57, 20);
        Frame();
        _top.Box!.SetSize(0, 16);
        Frame();
        Assert.Equal("0 0 16 20", Places(1));
        _top.Box.SetSize(0, 300);
        Frame();
        Assert.Equal("0 0 57 20", Places(1));

        _top.Box.SetSize(0, 16);
        Frame();
        child.Box!.SetSize(0, 16);
        var copy = child.Clone(_top);
        _top.Box.SetSize(0, 300);
        Frame();
        Assert.Equal("0 0 16 20, 16 0 16 20", Places(2));
    }

    [Fact]
    public void A_column_fills_its_width_and_fits_its_height_to_texts_that_depend_on_it()
    {
        var column = _top.Add<Column>();
        (column.Spacing, column.Fill) = (10, Axes.Horizontal);
        column.Resize = Axes.Vertical;
        _top.Add<SizeFitter>().Vertical = Fit.Preferred;
        Child(10, 10).Add<Text>().Length = 600;
        Child(10, 10).Add<Text>().Length = 300;
        Frame();
        Assert.Equal("0 0 300 20, 0 30 300 10", Places(2));
        Assert.Equal(40, _top.Box!.Area.Height);

        _top.Box.SetSize(0, 100);
        Frame();
        Assert.Equal("0 0 100 60, 0 70 100 30", Places(2));
        Assert.Equal(100, _top.Box.Area.Height);
    }

    [Fact]
    public void Nested_groups_settle_in_one_frame_also_after_a_deep_change()
    {
        _top.Add<Column>().Spacing = 10;
        var inner = Child(100, 5);
        inner.Add<Row>();
        inner.Add<SizeFitter>().Vertical = Fit.Preferred;
        var leaf = new SceneObject("leaf", inner);
        leaf.Box!.SizeDelta = new(10, 40);
        Child(100, 20);
        Frame();
        Assert.Equal("0 0 100 40, 0 50 100 20", Places(2));

        leaf.Box.SizeDelta = new(10, 70);
        Frame();
        Assert.Equal("0 0 100 70, 0 80 100 20", Places(2));

        leaf.Box.SizeDelta = new(10, 90);
        LayoutPass.Now(_top.Box!);
        Assert.Equal("0 0 100 90, 0 100 100 20", Places(2));
    }

    [Fact]
    public void Sizes_that_depend_on_each_other_are_there_in_one_frame_however_deep()
    {
        var inner = _top;
        for (var depth = 0; depth < 20; depth++)
        {
            inner.Add<Column>();
            inner.Add<SizeFitter>().Vertical = Fit.Preferred;
            inner = new SceneObject("inner", inner);
        }
        foreach (var height in new[] { 33f, 44f })
        {
            inner.Box!.SizeDelta = new(10, height);
            Frame();
            Assert.Equal(height, _top.Box!.Area.Height);
        }
    }

    [Fact]
    public void A_grid_breaks_its_lines_where_the_width_ends()
    {
        var grid = _top.Add<Grid>();
        (grid.CellSize, grid.Spacing) = (new(90, 30), new(15, 5));
        for (var i = 0; i < 4; i++)
            Child(1, 1);
        Frame();
        Assert.Equal("0 0 90 30, 105 0 90 30, 210 0 90 30, 0 35 90 30", Places(4));
        Assert.Equal(65, grid.Measure(1).Preferred);

        grid.Columns = 2;
        Frame();
        Assert.Equal("0 0 90 30, 105 0 90 30, 0 35 90 30, 105 35 90 30", Places(4));

        (grid.Columns, grid.Align, grid.AlignsLastLine) = (3, Align.Top, true);
        Frame();
        Assert.Equal("0 0 90 30, 105 0 90 30, 210 0 90 30, 105 35 90 30", Places(4));

        (grid.Spacing, grid.Columns, grid.FillsLines) = (new(20, 5), 2, true);
        Frame();
        Assert.Equal("0 0 140 30, 160 0 140 30, 0 35 140 30, 160 35 140 30", Places(4));
    }

    [Theory]
    [InlineData(AspectMode.WidthControlsHeight, 100, 50)]
    [InlineData(AspectMode.HeightControlsWidth, 60, 30)]
    [InlineData(AspectMode.FitInParent, 300, 150)]
    [InlineData(AspectMode.CoverParent, 400, 200)]
    public void A_box_keeps_its_proportion(AspectMode mode, float width, float height)
    {
        var fitter = Child(100, 30).Add<AspectFitter>();
        (fitter.Ratio, fitter.Mode) = (2, mode);
        Frame();
        Assert.Equal(new Vector2(width, height), fitter.Box!.Area.Size);
    }

    [Fact]
    public void Sizes_are_known_when_a_component_starts_also_for_what_starting_ones_bring()
    {
        var sizes = new List<float>();
        _top.Add<Row>().Fill = Axes.Horizontal;
        Child(1, 1).Add<Diary>().During = callback =>
        {
            if (callback != "started")
                return;
            sizes.Add(_top.Children[0].Box!.Area.Width);
            Child(1, 1).Add<Diary>().During = inner =>
            {
                if (inner == "started")
                    sizes.Add(_top.Children[1].Box!.Area.Width);
            };
        };
        Frame();
        Assert.Equal([300, 150], sizes);
    }

    [Fact]
    public void A_component_is_told_once_a_frame_that_its_box_changed()
    {
        var told = new SceneObject("child", _top).Add<SizeWatcher>();
        (told.Box!.AnchorMin, told.Box.AnchorMax) = (Vector2.Zero, Vector2.One);
        Frame();
        told.Count = 0;
        _top.Box!.SizeDelta = new(310, 200);
        _top.Box.SizeDelta = new(320, 200);
        Frame(2);
        Assert.Equal(1, told.Count);
        _top.Box.AnchoredPosition = new(5, 5);
        Frame();
        Assert.Equal(1, told.Count);

        // What is off hears of it later.
        told.Object.Active = false;
        _top.Box.SizeDelta = new(400, 200);
        Frame();
        Assert.Equal(1, told.Count);
        told.Object.Active = true;
        Frame(2);
        Assert.Equal(2, told.Count);
    }

    [Fact]
    public void Boxes_follow_the_screen_to_another_size()
    {
        var screen = new SceneObject("screen");
        screen.Add<Canvas>();
        var told = new SceneObject("child", screen).Add<SizeWatcher>();
        (told.Box!.AnchorMin, told.Box.AnchorMax, told.Box.SizeDelta) = (Vector2.Zero, Vector2.One, Vector2.Zero);
        Frame(2);
        told.Count = 0;

        Display.SetSize(600, 400, fullScreen: false);
        Frame();

        Assert.Equal((1, new(600, 400)), (told.Count, told.Box.Area.Size));
        Assert.Equal(new(300, 200, 0), Stage.Composition.Views[0].ToScreen.Translation);
    }

    private SceneObject Child(float width, float height)
    {
        var child = new SceneObject("child", _top);
        child.Box!.SizeDelta = new(width, height);
        return child;
    }

    // Left, top, width and height within the parent.
    private string Places(int count) =>
        string.Join(
            ", ",
            _top.Children.Take(count)
                .Select(child =>
                {
                    var (corner, size) = (child.Box!.OffsetMin, child.Box.Area.Size);
                    return $"{corner.X:0} {-corner.Y - size.Y:0} {size.X:0} {size.Y:0}";
                })
        );

    // Ten units high for each line that its length needs.
    private sealed class Text : Component, IMeasured
    {
        public float Length;

        public Measure Measure(int axis) =>
            new(Preferred: axis == 0 ? Length : MathF.Ceiling(Length / Box!.Area.Width) * 10);
    }

    private sealed class SizeWatcher : Component
    {
        public int Count;

        protected override void OnBoxChanged() => Count++;
    }
}
