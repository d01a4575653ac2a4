using System.Numerics;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class CarouselTest : ListTest
{
    private Carousel Show(string settings, string driver = "", string rows = "")
    {
        Views.Template("Mark", "<Template size='8 8'/>");
        Views.Template(
            "Row",
            "<Template model='RowViewModel' size='200 50'><HorizontalStretchSizeProvider/></Template>"
        );
        return Show<RowsViewModel>(
            $"""
            <Template model="RowsViewModel" size="200 100"><Clip2D/>
              <LiteScrollRect viewport="." contents="#Contents" scrollDirection="Horizontal"/>{driver}
              <Carousel scrollbar="#Marks" {settings}/>
              <Object name="Contents" at="stretch-left" size="600 0">{rows}</Object>
              <Object name="Marks" size="10 8"><PaginatedScrollbar pagesContent="." pagePrefab="@Mark" autoAdjustSize="true"/></Object>
            </Template>
            """,
            Numbers(5)
        )
            .Object.Get<Carousel>()!;
    }

    private Carousel ShowChildren(string settings = "") =>
        Show(
            settings,
            rows: string.Concat(
                Enumerable.Range(0, 3).Select(page => $"<Object at='left' pos='{page * 200} 0' size='200 100'/>")
            )
        );

    private void Drag(float way)
    {
        Stage.Put("Page", finger: 0);
        Stage.Move(new Vector2(way, 0) * Stage.Find("Page").Above<Canvas>()!.Root.Scale, finger: 0);
        Stage.Lift(finger: 0);
    }

    [Fact]
    public void It_comes_to_rest_on_a_page()
    {
        var carousel = ShowChildren("velocityThreshold='100'");
        var list = carousel.ScrollRect!;
        var turned = 0;
        carousel.OnPageChangeComplete.Raised += () => turned++;
        Assert.Equal(0, carousel.CurrentPage.Value);
        Drag(-60);
        Stage.Run(1.5f);
        Assert.Equal((0, 0), (carousel.CurrentPage.Value, list.Offset));
        Drag(-140);
        Stage.Run(1.5f);
        Assert.Equal((1, 200, 2), (carousel.CurrentPage.Value, MathF.Round(list.Offset), turned));
        carousel.VelocityThreshold = 0;
        Drag(-60);
        Stage.Run(1.5f);
        Drag(-60);
        Stage.Run(1.5f);
        Assert.Equal((2, 400), (carousel.CurrentPage.Value, MathF.Round(list.Offset)));
    }

    [Fact]
    public void The_wheel_leads_from_page_to_page()
    {
        var carousel = ShowChildren();
        Assert.Equal((1, 200), After(notches: -1));
        Assert.Equal((2, 400), After(notches: -1));
        Assert.Equal((2, 400), After(notches: -1));
        Assert.Equal((0, 0), After(notches: 9));

        // The second notch comes while the first still leads on.
        Stage.Turn("Page", -1);
        Stage.Run(0.3f);
        Assert.Equal((2, 400), After(notches: -1));

        (int, float) After(int notches)
        {
            for (var i = 0; i < Math.Abs(notches); i++)
                Stage.Turn("Page", Math.Sign(notches));
            Stage.Run(1.5f);
            return (carousel.CurrentPage.Value, MathF.Round(carousel.ScrollRect!.Offset));
        }
    }

    [Fact]
    public void Two_fingers_lead_to_the_next_page_though_they_slide_back_as_they_are_lifted()
    {
        var carousel = ShowChildren();
        for (var step = 0; step < 5; step++)
            Stage.Turn("Page", notches: 0, across: 0.2f);
        Stage.Turn("Page", notches: 0.1f);
        Stage.Run(1.5f);
        Assert.Equal(1, carousel.CurrentPage.Value);
    }

    [Fact]
    public void It_turns_its_pages_by_itself()
    {
        var carousel = ShowChildren("autoPlay='true' autoPlayTimeoutSeconds='2'");
        var pages = new List<int>();
        for (var turn = 0; turn < 3; turn++)
        {
            Stage.Run(2.7f);
            pages.Add(carousel.CurrentPage.Value);
        }
        Assert.Equal([1, 2, 0], pages);
        carousel.AutoPlay = false;
        Stage.Run(5);
        Assert.Equal(0, carousel.CurrentPage.Value);
    }

    [Fact]
    public void None_turns_away_under_a_finger()
    {
        var carousel = ShowChildren("autoPlay='true' autoPlayTimeoutSeconds='2'");
        Stage.UsesTouch = true;
        Stage.Run(1.5f);
        Stage.Put("Page", finger: 0);
        Stage.Run(3);
        Assert.Equal(0, carousel.CurrentPage.Value);
        Stage.Lift(finger: 0);
        Stage.Run(2.5f);
        Assert.Equal(1, carousel.CurrentPage.Value);
    }

    [Fact]
    public void Marks_show_which_page_of_an_endless_list_it_is()
    {
        const string List = """
            <ScrollLoopPoolDriver/><UIFlatListBinder bindEvents="Start" dataProperty="Rows" cellPrefab="@Row"/>
            """;
        var carousel = Show("", List);
        var marks = Stage.Find("Marks");
        Assert.Equal((5, 50), (marks.Children.Count, marks.Box!.Area.Width));
        carousel.ScrollToPage(7);
        Stage.Run(1.5f);
        Assert.Equal((7, 0.5f), (carousel.CurrentPage.Value, marks.Get<Scrollbar>()!.Value));
        // There is always a page before the first one.
        for (var turn = 0; turn < 4; turn++)
        {
            Drag(80);
            Stage.Run(1.5f);
        }
        Assert.Equal((8, 0.75f), (carousel.CurrentPage.Value, marks.Get<Scrollbar>()!.Value));
        carousel.Object.Get<RowsViewModel>()!.Show("only");
        Assert.False(marks.Active);
    }

    [Fact]
    public void Pages_that_are_not_seen_are_smaller()
    {
        var carousel = ShowChildren("scaleType='ScaleComponents'");
        carousel.ScrollToPage(1);
        Stage.Run(1.5f);
        Assert.Equal([0.9f, 1, 0.9f], Stage.Find("Contents").Children.Select(page => page.Place.LocalScale.X));
    }
}
