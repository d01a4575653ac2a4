/*
 * Checks the tooltip itself: where it finds room, where its arrow and hand point, and what closes
 * it. The constructor shows a page with Target in the middle and Other at the left, and adds the
 * veil. Show then clones a tooltip below Target and takes it through Initialize, SetViewProperties
 * and StartShowAnimation, in that order. Tests let the app run until the animation is over and
 * compare rectangles from AreaOf, or close the tooltip and look at _notes, where its hide callback
 * writes.
 */
using System.Numerics;
using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class TooltipTest : ViewTest
{
    /// <summary>
    /// Gets one "hidden" for each call of the hide callback, so a test sees both a missing call and
    /// a doubled one.
    /// </summary>
    private readonly List<string> _notes = [];

    public TooltipTest()
    {
        App.Get<ActiveTooltipManager>();
        Views.Template(
            "Page",
            """
            <Template at="fill">
              <Canvas mode="Overlay"/>
              <CanvasRaycaster/>
              <Object name="Other" at="left" size="50 50"><Picture/></Object>
              <Object name="Target" at="center" size="40 40"><Picture/></Object>
            </Template>
            """
        );
        Stage.Show("Page");
        // The veil has no parent and so doesn't go when the page or Target is destroyed.
        Content.Load<SceneObject>("ui/TooltipVeil").WaitInPlace()!.Clone(null);
        Stage.Frame();
    }

    private BackButtonStack BackKey => App.Get<BackButtonManager>().BackButtonStack;

    protected override void AddManagers(ManagerTable table) => table.AddAllBelowFeatures();

    /// <summary>
    /// The last two rows put the target near the top or bottom edge, where the wanted side has no
    /// room and the other is taken. They also move it sideways: centred on x = -150, a tooltip 270
    /// wide would begin at -285, beyond the edge, so the box has to shift while its arrow stays on
    /// the target.
    /// </summary>
    [Theory]
    [InlineData(0, 0, TooltipVerticalPosition.Above, "above")]
    [InlineData(0, 0, TooltipVerticalPosition.Below, "below")]
    [InlineData(0, 0, TooltipVerticalPosition.Center, "around")]
    [InlineData(-150, 300, TooltipVerticalPosition.Above, "below")]
    [InlineData(150, -300, TooltipVerticalPosition.Below, "above")]
    public void It_stays_on_the_screen_and_points_at_what_it_explains(
        float x,
        float y,
        TooltipVerticalPosition wanted,
        string expected
    )
    {
        var target = Stage.Find("Target").Box!;
        target.AnchoredPosition = new Vector2(x, y);
        var tooltip = Show(new() { VerticalPosition = wanted });
        App.Run(1);
        var (area, screen) = (AreaOf(tooltip.Object), AreaOf(Stage.Find("Page")));
        var about = AreaOf(target.Object);
        // Within moves or cuts an area to fit the screen, so an area that comes back unchanged was
        // wholly on it.
        Assert.Equal(area, area.Within(screen));
        // Y is the lower edge and Top the upper one. What is neither wholly above nor wholly below
        // counts as "around", and no arrow is checked for it.
        Assert.Equal(
            expected,
            area.Y >= about.Top ? "above"
                : area.Top <= about.Y ? "below"
                : "around"
        );
        if (expected != "around")
            Assert.Equal(about.Center.X, AreaOf(Stage.Find("Arrow")).Center.X, tolerance: 1.0);
    }

    /// <summary>With a veil nobody can tap it anyway.</summary>
    [Theory]
    [InlineData(0, 80, BlockerVariant.Transparent, "below")]
    [InlineData(0, 80, BlockerVariant.Dark, "above")]
    [InlineData(0, -80, BlockerVariant.Transparent, "above")]
    public void It_leaves_the_main_button_free_where_the_player_may_go_on(
        float x,
        float y,
        BlockerVariant veil,
        string expected
    )
    {
        // The button lies 80 above or below the target, just where a tooltip on that side would
        // stand. Under the dark veil the tooltip keeps its usual side, above, and covers the
        // button; under the transparent one it changes sides.
        var button = Content.Load<SceneObject>("common/Button").WaitInPlace()!.Clone(Stage.Find("Page"));
        button.Box!.AnchoredPosition = new Vector2(x, y);
        var tooltip = Show(new(), veil: veil);
        App.Run(1);
        var area = AreaOf(tooltip.Object);
        Assert.Equal(expected, area.Y > AreaOf(Stage.Find("Target")).Top ? "above" : "below");
        Assert.Equal(veil == BlockerVariant.Dark, area.Overlaps(AreaOf(button)));
    }

    /// <summary>Beyond it an arrow would point at the button.</summary>
    [Theory]
    [InlineData(-130, 60, true)]
    [InlineData(0, 300, false)]
    public void Where_only_one_side_has_room_it_goes_beside_or_beyond_a_main_button(float x, float width, bool hasArrow)
    {
        // So near the bottom there is room above the target only, and the button is in the way
        // there. One that is 60 wide at x = -130 leaves room for the tooltip at its side. One that
        // is 300 wide in the middle doesn't, so the tooltip goes above it and loses its arrow.
        Stage.Find("Target").Box!.AnchoredPosition = new Vector2(0, -300);
        var button = Content.Load<SceneObject>("common/Button").WaitInPlace()!.Clone(Stage.Find("Page"));
        (button.Box!.AnchoredPosition, button.Box.SizeDelta) = (new Vector2(x, -230), new Vector2(width, 52));
        var farther = Stage.Find("Other");
        farther.Add<FreeOfHints>();
        var tooltip = Show(new(), veil: BlockerVariant.Transparent);
        App.Run(1);
        Assert.False(AreaOf(tooltip.Object).Overlaps(AreaOf(button)));
        // Other carries the FreeOfHints mark as well but lies higher up: the tooltip must stay
        // below it and not leap over both.
        Assert.True(AreaOf(tooltip.Object).Top < AreaOf(farther).Y);
        Assert.Equal(hasArrow, Stage.Has("Arrow"));
    }

    [Fact]
    public void It_takes_no_room_from_the_row_that_it_explains()
    {
        // The row fits its width to its children, and the tooltip becomes one of them. If it
        // counted, the target would grow from 0 to 270.
        var target = Stage.Find("Target");
        target.Add<Row>().Resize = Axes.Both;
        target.Add<SizeFitter>().Horizontal = Fit.Preferred;
        var free = Show(new()).Object;
        App.Run(1);
        Assert.Equal((0, 270), (AreaOf(target).Width, AreaOf(free).Width));
    }

    [Fact]
    public void It_finds_its_place_again_when_what_it_explains_moves()
    {
        var target = Stage.Find("Target").Box!;
        // The page that it is on still slides in.
        target.AnchoredPosition = new Vector2(500, 0);
        // Shown while the target is off the page, the tooltip can't keep its first place: box and
        // arrow have to be worked out anew when the target comes to x = 150.
        var tooltip = Show(new());
        App.Run(0.2);
        target.AnchoredPosition = new Vector2(150, 0);
        App.Run(1);
        var area = AreaOf(tooltip.Object);
        Assert.Equal(area, area.Within(AreaOf(Stage.Find("Page"))));
        Assert.Equal(AreaOf(target.Object).Center.X, AreaOf(Stage.Find("Arrow")).Center.X, tolerance: 1.0);
    }

    /// <summary>
    /// At x = -165 the box has to shift away from the edge, so a hand placed by the box instead of
    /// the target would miss.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-165)]
    public void Its_hand_stands_at_what_it_explains_wherever_it_found_room(float x)
    {
        var target = Stage.Find("Target").Box!;
        target.AnchoredPosition = new Vector2(x, 0);
        Show(new() { ShowPointer = true, PointerStartDelay = 0.1f });
        App.Run(1);
        var hand = Stage.Find("Hand").Place.Position;
        var about = AreaOf(target.Object).Center;
        Assert.Equal((about.X, about.Y), (hand.X, hand.Y));
    }

    [Fact]
    public void It_has_its_own_width_and_points_at_what_it_explains_in_a_window_that_was_narrower()
    {
        var target = Stage.Find("Target").Box!;
        target.AnchoredPosition = new Vector2(90, 0);
        var tooltip = Show(new() { ShowPointer = true, PointerStartDelay = 0 }).Object;
        // At 250 the window is narrower than the tooltip's own 270, so the tooltip must shrink to
        // fit. At 1000 it has to get its 270 back and not keep the smaller width, and arrow and
        // hand must follow the target.
        foreach (var width in (int[])[250, 1000])
        {
            Display.SetSize(width, Display.Height, fullScreen: false);
            App.Run(1);
            Assert.Equal(AreaOf(tooltip), AreaOf(tooltip).Within(AreaOf(Stage.Find("Page"))));
        }
        Assert.Equal(270, AreaOf(tooltip).Width);
        var about = AreaOf(target.Object).Center.X;
        Assert.Equal(about, AreaOf(Stage.Find("Arrow")).Center.X, tolerance: 1.0);
        Assert.Equal(about, Stage.Find("Hand").Place.Position.X, tolerance: 1.0);
    }

    [Fact]
    public void A_tap_beside_it_or_the_back_key_closes_it_if_it_wants_that()
    {
        var tooltip = Show(new());
        App.Run(1);
        Assert.True(App.Get<ActiveTooltipManager>().HasSceneAnActiveTooltip());
        Stage.Tap("Dim");
        App.Run(1);
        Assert.False(tooltip.Object.IsActive);

        // Closing switches the tooltip off but doesn't destroy it, so it can be shown again
        // without a new Initialize. This time the back key meets it before it has fully appeared.
        tooltip.Object.Active = true;
        tooltip.StartShowAnimation(BlockerVariant.Dark);
        // It still appears.
        App.Run(0.1);
        BackKey.OnBackButton();
        App.Run(1);
        Assert.Equal(["hidden", "hidden"], _notes);
        Assert.False(Stage.Has("Dim"));

        // Neither the back key nor a tap on the veil may close this one. It is still there after
        // about two seconds, and the five that follow take it past its own time limit.
        var stubborn = Show(new(), new() { DismissOnTapOutside = false, AutoDismissSeconds = 5 });
        App.Run(1);
        BackKey.OnBackButton();
        Stage.Tap("Dim");
        App.Run(1);
        Assert.True(stubborn.IsEnabled);
        App.Run(5);
        Assert.False(stubborn.Object.IsActive);
    }

    [Fact]
    public void Without_a_veil_to_see_the_touch_that_closes_it_does_its_work_too()
    {
        var tooltip = Show(new(), veil: BlockerVariant.Transparent);
        App.Run(1);
        // Stage.Tap throws when something covers its target, so this also shows that the
        // transparent veil lets the touch through to Other.
        Stage.Tap("Other");
        App.Run(1);
        Assert.False(tooltip.Object.IsActive);

        // The tooltip's own button isn't outside it: a tap there must not count as the one that
        // dismisses.
        var withButton = Show(new() { CtaMethod = static () => { } }, veil: BlockerVariant.Transparent);
        App.Run(1);
        Stage.Tap("Cta");
        App.Run(1);
        Assert.True(withButton.IsEnabled);
    }

    [Fact]
    public void A_click_that_is_over_within_a_frame_opens_it_and_leaves_it_there()
    {
        TooltipViewModel? tooltip = null;
        var opener = Stage.Find("Other");
        // The tooltip opens in the middle of the very tap that would close it as a tap outside.
        // That tap must not be counted against it.
        opener.Add<Button>().Clicked.Raised += () => tooltip = Show(new(), veil: BlockerVariant.Transparent);
        Assert.True(Touches.TryTap(opener));
        App.Run(1);
        Assert.True(tooltip?.IsEnabled);
    }

    [Fact]
    public void It_can_be_sent_away_while_it_comes_and_go_with_its_screen()
    {
        var tooltip = Show(new());
        // Hiding starts before a single frame of the appearance has run, and the callback still
        // comes exactly once.
        tooltip.StartHideAnimation();
        App.Run(1);
        Assert.Equal(["hidden"], _notes);

        // The parent is Target, so the tooltip dies with it without being hidden first. The veil
        // must go all the same, and the manager must have nothing left for the back key, hence the
        // false.
        Show(new()).Object.Parent!.Destroy();
        App.Run(1);
        Assert.False(Stage.Has("Dim"));
        Assert.False(App.Get<ActiveTooltipManager>().OnBackButton());
    }

    [Fact]
    public void What_it_is_about_stands_before_the_veil_until_it_has_gone()
    {
        var target = Stage.Find("Target");
        var highlight = target.Add<ComponentHighlight>();
        highlight.CreateHighlight();
        Show(new());
        App.Run(1);
        // The dark veil covers Other, so the tap throws, while the highlight keeps Target in
        // front. Once the highlight is destroyed Target is covered too, and no Canvas may be left
        // on it.
        Assert.Throws<InvalidOperationException>(() => Stage.Tap("Other"));
        Stage.Tap("Target");
        highlight.Destroy();
        App.Run(0.1);
        Assert.Throws<InvalidOperationException>(() => Stage.Tap("Target"));
        Assert.Null(target.Get<Canvas>());
    }

    [Fact]
    public void Nobody_hears_of_a_hint_that_the_end_of_the_game_has_caught_on_its_way_out()
    {
        var tooltip = Show(new());
        App.Run(1);
        tooltip.StartHideAnimation();
        // The model root goes while the tooltip fades and before its object is destroyed; from
        // then on the callback must stay silent.
        ModelRoot.Instance!.Dispose();
        tooltip.Object.Destroy();
        Assert.Empty(_notes);
    }

    /// <summary>
    /// Two opposite corners are enough for an upright rectangle. They are in one space for the
    /// whole scene, so objects with different parents can be compared.
    /// </summary>
    private static Area AreaOf(SceneObject item)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        item.Box!.Corners(corners);
        return Area.Between(new Vector2(corners[0].X, corners[0].Y), new Vector2(corners[2].X, corners[2].Y));
    }

    /// <summary>
    /// Without functions a tap outside closes the tooltip; a caller that passes its own has to ask
    /// for that itself. HideCallback is replaced in either case, so a callback set by the caller is
    /// lost.
    /// </summary>
    private TooltipViewModel Show(
        CosmeticTooltipSettings look,
        FunctionalTooltipSettings? functions = null,
        BlockerVariant veil = BlockerVariant.Dark
    )
    {
        var template = Content.Load<SceneObject>("ui/Tooltip").WaitInPlace()!;
        var tooltip = template.Clone(Stage.Find("Target")).Get<TooltipViewModel>()!;
        tooltip.Initialize();
        tooltip.SetViewProperties(
            (functions ?? new() { DismissOnTapOutside = true }) with
            {
                HideCallback = () => _notes.Add("hidden"),
            },
            look,
            new() { Description = ("Main", "dialog_error_body") }
        );
        tooltip.StartShowAnimation(veil);
        return tooltip;
    }
}
