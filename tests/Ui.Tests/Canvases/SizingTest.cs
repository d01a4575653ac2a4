using System.Numerics;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class SizingTest : ViewTest
{
    private SceneObject Show(string template)
    {
        Views.Template("Page", template);
        return Stage.Show("Page");
    }

    [Theory]
    [InlineData("minWidth='80'", 80)]
    [InlineData("maxWidth='30'", 30)]
    [InlineData("minWidth='20' maxWidth='90'", 50)]
    public void Content_fits_within_limits(string limits, float width)
    {
        var page = Show(
            $"<Template><LayoutElement preferredWidth='50'/><AdvancedContentSizeFitter horizontal='Preferred' {limits}/></Template>"
        );
        Assert.Equal(width, page.Box!.Area.Width);
        Stage.Frame(3);
        Assert.True(Stage.IsResting);
    }

    [Fact]
    public void A_box_may_reach_from_one_thing_to_another()
    {
        var page = Show(
            """
            <Template size="300 300"><Object name="A" pos="-50 -10"/><Object name="B" pos="50 30"/>
              <Object name="Box"><AdvancedContentSizeFitter horizontal="Preferred" vertical="Preferred"
                anchorControls="Horizontal Vertical" sizeAnchorBottomLeft="#A" sizeAnchorTopRight="#B"/></Object>
            </Template>
            """
        );
        Stage.Frame(2);
        Assert.Equal(new(100, 40), page.Find("Box")!.Box!.Area.Size);
    }

    [Fact]
    public void A_bubble_grows_with_its_text_up_to_a_limit()
    {
        var page = Show(
            """
            <Template size="300 300"><Object name="Text"><Label text="Hello"/></Object><Object name="Bubble"/>
              <RectTransformResizer targetRect="#Text" objectsToUpdate="#Bubble" widthPadding="20" maxWidth="100" resizeHeight="false"/>
            </Template>
            """
        );
        var (text, bubble) = (page.Find("Text")!.Get<Label>()!, page.Find("Bubble")!.Box!);
        Stage.Run(0.1f);
        Assert.Equal(text.PreferredSize().X + 20, bubble.Area.Width);
        text.Text = "Hello, how are you doing today?";
        page.Get<RectTransformResizer>()!.Resize();
        Assert.Equal((100, 80), (bubble.Area.Width, text.Box!.Area.Width));
    }

    [Fact]
    public void Boxes_follow_the_screen_and_keep_clear_of_its_corners()
    {
        var page = Show(
            """
            <Template at="fill"><Object name="Safe" at="fill"><SafeArea/></Object>
              <Object name="Whole"><ResolutionToRect/></Object>
              <Object name="Cover"><Picture sprite="pictures/disc"/><RectToFullScreenImage viewportRect="#Wide"/></Object>
              <Object name="Wide" size="200 50"/>
            </Template>
            """
        );
        Assert.Equal(new(375, 812), page.Find("Whole")!.Box!.Area.Size);
        Assert.Equal(new(375, 812), page.Find("Safe")!.Box!.Area.Size);
        Assert.Equal(new(200, 200), page.Find("Cover")!.Box!.Area.Size);
        Display.SetSize(750, 1000, fullScreen: false);
        Stage.Frame(2);
        Assert.Equal(new Vector2(375, 500), page.Find("Whole")!.Box!.Area.Size);
    }

    [Theory]
    [InlineData("MainUI", 1)]
    [InlineData("GameBoard", 0.5f)]
    public void A_canvas_counts_in_units_of_the_design(string mode, float scale)
    {
        var page = Show(
            $"""
            <Template box="false"><Object name="Eye" box="false"><Camera viewport="0 0 0.5 1"/></Object>
              <Object name="Screen"><Canvas mode="Camera" camera="#Eye"/><LexaCanvasScalerController scaleMode="{mode}"/></Object>
            </Template>
            """
        );
        Assert.Equal(scale, page.Find("Screen")!.Get<Canvas>()!.Scale);
    }

    [Fact]
    public void Layers_are_numbered_as_the_engine_does()
    {
        Layers.ValidateLayers();
        Assert.Empty(TakeErrors());
    }
}
