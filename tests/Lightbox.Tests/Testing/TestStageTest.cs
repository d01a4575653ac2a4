/*
 * Checks TestStage, with which tests show screens, find things by name or text, touch them and
 * read errors. The constructor registers a temporary folder and the built content with its fonts,
 * and writes the template Page that most tests show. The click and drag handlers on that page
 * write to the list Handler.Told, from which the tests read what arrived.
 */
using Lightbox;

namespace Lexaloo.Tests.Scenes;

public sealed class TestStageTest : IDisposable
{
    private readonly Views _views = new();
    private readonly TestStage _stage = new(Device.Phone375);

    public TestStageTest()
    {
        // The list is static and outlives a test, so entries of an earlier one have to go.
        Handler.Told.Clear();
        Content.Locators.Clear();
        Content.Providers.Clear();
        var files = FileContent.AddTo(
            _stage.Stage.Content,
            [_views.Folder, Path.Combine(Repository.Root, "artifacts/content")]
        );
        // The page has labels, so fonts must be found in the folders too.
        files.Add(new(typeof(FontAsset), "font", [".ttf"]));
        Content.Providers.Add(new FontFolder());
        _views.Template(
            "Page",
            """
            <Template size="300 200">
              <Picture color="#112233"/>
              <Object name="Play" at="bottom-left" size="100 50"><Picture/><ClickHandler/>
                <Object name="Word" at="fill"><Label text="Let's go"/></Object>
              </Object>
              <Object name="Tile" at="top-right" size="20 20"><Picture/><DragHandler/></Object>
              <Object name="Hidden" active="false"><Picture/></Object>
            </Template>
            """
        );
    }

    public void Dispose()
    {
        _stage.Dispose();
        _views.Dispose();
    }

    [Fact]
    public void A_screen_is_set_up_before_it_starts_and_driven_by_names_and_texts()
    {
        // The label is changed in the callback, before the page starts. Text then finds it by the
        // name of Play, though it belongs to the child Word.
        var page = _stage.Show("Page", page => page.Find("Word")!.Get<Label>()!.Text = "Play on");
        Assert.Equal("Play on", _stage.Text("Play"));

        _stage.Tap("Play");
        // The text belongs to Word, which has no handler, so the click goes up to Play. It follows
        // closely on the first tap and counts as the second click.
        _stage.Tap(text: "Play on");
        _stage.Drag("Page/Tile", to: "Play", at: new(5, 5));

        // Just the beginning and the end are compared, since the moves between them depend on how
        // many steps a drag takes.
        Assert.Equal("Play.click1 Play.click2 Tile.potential Tile.begin", string.Join(' ', Handler.Told.Take(4)));
        Assert.Equal("Tile.end", Handler.Told[^1]);
        Assert.False(_stage.Has("Hidden"));
        Assert.Same(page.Children[0], _stage.Find("Play"));
    }

    /// <summary>
    /// The dialog is not shown through the stage but cloned without a parent, with a camera and a
    /// canvas of its own. A frame passes after the clone and after Destroy before the stage is
    /// asked again.
    /// </summary>
    [Fact]
    public void A_dialog_is_there_by_its_name_until_it_has_gone()
    {
        _views.Template(
            "Dialog",
            """
            <Template box="false">
              <Object name="Camera" box="false"><Camera/></Object>
              <Object name="Screen"><Canvas mode="Camera" camera="#Camera"/><Picture/></Object>
            </Template>
            """
        );
        Assert.False(_stage.Has("Dialog"));
        var dialog = Content.Load<SceneObject>("Dialog").WaitInPlace()!.Clone(null);
        _stage.Frame();
        Assert.True(_stage.Has("Dialog"));
        dialog.Destroy();
        _stage.Frame();
        Assert.False(_stage.Has("Dialog"));
    }

    /// <summary>
    /// "Row" matches a name with a number after it, so Row_01 is found first. "Row/Play" goes on to
    /// Row_02, because Row_01 has no Play. Row_Last ends in a word and not in a number, so
    /// "Row/End" finds nothing.
    /// </summary>
    [Fact]
    public void Rows_of_a_list_are_found_with_and_without_their_number()
    {
        _views.Template(
            "List",
            """
            <Template>
              <Object name="Row_01"><Object name="Late"/></Object>
              <Object name="Row_02"><Object name="Play"/></Object>
              <Object name="Row_Last"><Object name="End"/></Object>
            </Template>
            """
        );
        var list = _stage.Show("List");
        Assert.Same(list.Children[0], _stage.Find("Row"));
        Assert.Same(list.Children[1].Children[0], _stage.Find("Row/Play"));
        Assert.Equal(
            (true, false, false),
            (_stage.Has("Row_02/Play"), _stage.Has("Row_01/Play"), _stage.Has("Row/End"))
        );
    }

    [Fact]
    public void Fingers_hold_tap_twice_pinch_and_rest_beside_each_other()
    {
        _stage.Show("Page");
        _stage.DoubleTap("Page/Word");
        Assert.Equal(["Play.click1", "Play.click2"], Handler.Told);

        _stage.Hold("Tile", seconds: 0.5f);
        _stage.Turn("Tile", notches: -2);
        _stage.Put("Play", finger: 0);
        _stage.Put("Tile", finger: 1);
        Assert.Equal([0, 1], _stage.Stage.Pointers.Touches.Select(touch => touch.Finger));
        // Finger 1 must stay down and keep its number when finger 0 is lifted.
        _stage.Lift(finger: 0);
        _stage.Move(new(0, -100), finger: 1);
        Assert.Equal([1], _stage.Stage.Pointers.Touches.Select(touch => touch.Finger));
        // Both fingers have to be up before the pinch, as the widths are recorded only while
        // exactly two touches exist.
        _stage.Lift(finger: 1);

        var widths = new List<float>();
        _stage.Stage.Drawing += () =>
        {
            if (_stage.Stage.Pointers.Touches is [var left, var right])
                widths.Add(right.Position.X - left.Position.X);
        };
        // The fingers start 40 apart, and a factor of 2 ends at 80.
        _stage.Pinch("Play", factor: 2);
        Assert.Equal((40, 80), (widths[0], widths[^1]));
    }

    /// <summary>
    /// An address needs a scheme, and that of a file is refused. TakePages lists the one that was
    /// accepted, with its space escaped.
    /// </summary>
    [Fact]
    public void Only_pages_of_the_web_are_opened()
    {
        Assert.True(Host.OpenAddress("https://example.org/a b"));
        Assert.False(Host.OpenAddress("file:///etc/passwd"));
        Assert.False(Host.OpenAddress("example.org"));
        Assert.Equal(["https://example.org/a%20b"], _stage.TakePages());
    }

    [Fact]
    public void What_a_player_could_not_touch_fails_with_the_name_of_what_lies_over_it()
    {
        _stage.Show("Page");
        // The same template is shown twice, and the later one lies on top. Its new name lets the
        // message tell the two apart.
        _stage.Show("Page").Name = "Cover";

        var error = Assert.Throws<InvalidOperationException>(() => _stage.Tap("Page/Play"));
        Assert.StartsWith("Screen/Page/Play can't be touched: Screen/Cover/Play/Word lies over it.", error.Message);
        // After the reason, the message lists what is shown, and the covered button must be in
        // that list.
        Assert.Contains("Screen/Page/Play", error.Message.Split("Shown is:")[1]);
    }

    [Fact]
    public void A_tap_has_missed_when_another_screen_comes_as_the_finger_is_lifted()
    {
        _views.Template(
            "Other",
            """<Template><Canvas sortingOrder="5"/><CanvasRaycaster/><Object name="Ground" at="fill"><Picture/></Object></Template>"""
        );
        // Loaded beforehand, so that the clone below appears at once and within the frame that is
        // meant.
        var other = Content.Load<SceneObject>("Other").WaitInPlace()!;
        _stage.Show("Page");
        // The same tap succeeds while nothing comes between, which shows that the later miss is
        // due to the other screen.
        Assert.True(_stage.Tap("Play"));
        var frames = 0;
        _stage.Passing += _ =>
        {
            // The second frame of the next tap falls between pressing and lifting. The finger goes
            // down on Play and comes up over Ground, so no click arrives. Comparing with == makes
            // just one clone.
            if (++frames == 2)
                other.Clone(null);
        };
        Assert.False(_stage.Tap("Play"));
        // The one click is that of the first tap.
        Assert.Single(Handler.Told, static told => told.StartsWith("Play.click", StringComparison.Ordinal));
    }

    [Fact]
    public void A_description_has_a_line_for_each_visible_thing()
    {
        _stage.Show("Page");
        // The numbers are the left and bottom edges, rounded. The page is 300 wide on a screen of
        // 375, so it starts at 37.5, shown as 38. Tile ends at 337.5 and is 20 wide, which gives
        // 318, and its bottom is 306 + 200 - 20 = 486. Hidden is inactive and has no line.
        Assert.Equal(
            """
            Screen/Page  38,306 300x200  #112233
            Screen/Page/Play  38,306 100x50  #FFFFFF [touchable]
            Screen/Page/Play/Word  38,306 100x50  "Let's go"
            Screen/Page/Tile  318,486 20x20  #FFFFFF

            """,
            _stage.Describe()
        );
    }

    /// <summary>
    /// A text doesn't count as read when it lies beyond the screen, when its group is transparent,
    /// or when it is clipped away. In the last case the note reaches 50 up from its middle, and the
    /// word sits 150 up. Within the clip it is read, even beside a picture that can't be touched.
    /// </summary>
    [Theory]
    [InlineData("", "", true)]
    [InlineData("""pos="900 0" """, "", false)]
    [InlineData("", """<Group alpha="0"/>""", false)]
    [InlineData("", """<Clip2D/><Picture touchable="false"/>""", true)]
    [InlineData("""pos="0 150" """, "<Clip2D/>", false)]
    public void A_text_is_there_when_it_can_be_read(string place, string parts, bool isRead)
    {
        _views.Template(
            "Note",
            $"""
            <Template size="200 100">{parts}<Object name="Word" at="center" size="90 20" {place}><Label text="Hello"/></Object></Template>
            """
        );
        _stage.Show("Note");
        Assert.Equal(isRead, _stage.HasText("Hello"));
    }

    /// <summary>
    /// The sorting order puts the other screen above the page. The last two digits of the longer
    /// colour are its opacity, about half, so the text shows through.
    /// </summary>
    [Theory]
    [InlineData("#FFFFFF", false)]
    [InlineData("#FFFFFF80", true)]
    public void Another_screen_hides_a_text_and_a_veil_does_not(string color, bool isRead)
    {
        _views.Template(
            "Other",
            $"""
            <Template><Canvas sortingOrder="5"/><Object name="Ground" at="fill"><Picture color="{color}"/></Object></Template>
            """
        );
        _stage.Show("Page");
        _stage.Show("Other");
        Assert.Equal(isRead, _stage.HasText("Let's go"));
    }

    [Fact]
    public void Time_waits_for_what_lies_beyond_the_stage_and_a_tap_does_not()
    {
        _stage.Show("Page");
        // Held for good: a tap that waited for this would never return.
        _stage.IsHeld = static () => true;
        _stage.Tap("Play");
        Assert.Equal("Play.click1", Handler.Told.Single());

        var (begin, asked) = (Clock.RealNow, 0);
        // Answers that it is held four times out of five, so each step of time is asked for five
        // times. One second has 60 steps, which makes 300 questions, while the clock moves on by
        // one second and no more.
        _stage.IsHeld = () => ++asked % 5 != 0;
        _stage.Run(1);
        Assert.Equal(1, Clock.RealNow - begin, tolerance: 0.001);
        Assert.Equal(60 * 5, asked);
    }

    [Fact]
    public void Errors_that_nobody_takes_fail_the_test()
    {
        var stage = new TestStage(Device.Tablet768);
        HostLog.Error("on purpose");
        Assert.Contains("on purpose", Assert.Throws<InvalidOperationException>(stage.Dispose).Message);
        // Both stages listen.
        _stage.TakeErrors();
    }

    [Fact]
    public void An_error_tells_why_a_step_failed_and_does_not_hide_that()
    {
        // The logged error may be the reason why nothing was found, so the message puts it between
        // the failure and the list of what is shown. Being told there counts as taken, and nothing
        // is left for Dispose to report.
        HostLog.Error("on purpose");
        var problem = Assert.Throws<InvalidOperationException>(() => _stage.Find("Gone")).Message;
        Assert.StartsWith("No Gone is shown.\nLogged was:\non purpose\nShown is:", problem);
        Assert.Empty(_stage.TakeErrors());
    }
}
