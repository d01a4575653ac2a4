/*
 * Checks how template files become trees of scene objects: elements turn into components,
 * attributes into fields, and Use, base, Set, Add and Remove combine several files. A test writes
 * its files through Views, loads one by its address and inspects the result, mostly through the
 * fields of the Wiring component. The constructor leaves just the temporary folder registered,
 * after the base class has set up the stage. Errors raised on the way are collected with
 * TakeErrors.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Tests.Scenes;

public class TemplateTest : StageTest
{
    private readonly Views _views = new();

    public TemplateTest()
    {
        Content.Locators.Clear();
        Content.Providers.Clear();
        FileContent.AddTo(Stage.Content, [_views.Folder]);
    }

    public override void Dispose()
    {
        _views.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// Load begins under the stage's synchronization context, and the wait happens with none set.
    /// WaitInPlace has to finish the work all the same instead of hanging on a context that is no
    /// longer current.
    /// </summary>
    [Fact]
    public void Whoever_waits_gets_a_template_that_was_asked_for_in_another_context()
    {
        _views.Template("Page", """<Template size="10 10"><Object name="Inner"><Picture/></Object></Template>""");
        var page = Content.Load<SceneObject>("Page");
        var stage = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(null);
        try
        {
            Assert.Equal("Inner", page.WaitInPlace()!.Children[0].Name);
        }
        finally
        {
            // Put back even when the assertion fails, since what runs later on this thread expects
            // the stage's context.
            SynchronizationContext.SetSynchronizationContext(stage);
        }
    }

    /// <summary>
    /// Button belongs to a project that is not there, so its content can't be understood. Its size
    /// of 10 by 20 is still used, and the place keeps the name Extra but gets no children.
    /// </summary>
    [Fact]
    public void A_template_of_a_project_that_is_not_there_leaves_its_place_empty()
    {
        _views.Template("Page", """<Template><Use template="Button" name="Extra" pos="3 4"/></Template>""");
        _views.Template("Button", """<Template project="Gone" size="10 20" model="FromThere"><Nonsense/></Template>""");
        var extra = Content.Load<SceneObject>("Page").WaitInPlace()!.Children[0];
        Assert.Equal(("Extra", new Vector2(10, 20), 0), (extra.Name, extra.Box!.Area.Size, extra.Children.Count));
        // Single also proves that the unknown element and the unknown model in the same file raise
        // no reports of their own.
        Assert.Equal("there is no project Gone", Assert.Single(new TemplateChecker([_views.Folder]).Run()).Text);
    }

    [Fact]
    public void Elements_become_components_and_attributes_their_fields()
    {
        // NUMBER is written in capitals to show that case doesn't matter. Words are split at the
        // space, and the two axes are combined into one flags value, Axes.Both.
        _views.Template(
            "games/Cell",
            """
            <Template size="375 72">
              <Picture sprite="pictures/dot" shape="Sliced" color="#FF0000"/>
              <Wiring text="a b" NUMBER="7" words="one two" axes="Horizontal Vertical" item="." shown="#Avatar"
                  enabled="false">
                <Choices>
                  <Choice state="on" items="#Avatar #Avatar/Inner"/>
                  <Choice state="off"/>
                </Choices>
                <OnTap><Call on="#Avatar" method="Active" value="false"/><Call on="." method="X"/></OnTap>
              </Wiring>
              <Object name="Avatar" at="left" size="48 40" pos="12 3" tag="t" layer="Board" turn="90">
                <Picture/>
                <Object name="Inner" at="fill" margin="1 2 3 4" active="false"/>
              </Object>
            </Template>
            """
        );

        var root = Load("games/Cell");
        var wiring = root.Get<Wiring>()!;
        var avatar = root.Children[0];

        Assert.True(root.IsTemplate);
        Assert.Equal(("Cell", new Vector2(375, 72)), (root.Name, root.Box!.Area.Size));
        var picture = root.Get<Picture>()!;
        // The sprite is the dot that Views writes, whose view box is 2 units wide.
        Assert.Equal((2, PictureShape.Sliced, new(255, 0, 0)), (picture.Sprite!.Size.X, picture.Shape, picture.Color));
        Assert.Equal(("a b", 7, Axes.Both, false), (wiring.Text, wiring.Number, wiring.Axes, wiring.Enabled));
        Assert.Equal(["one", "two"], wiring.Words);
        // The type of the field decides what a reference yields: Item gets the object itself,
        // while Shown gets the Picture on the object that is named.
        Assert.Same(root, wiring.Item);
        Assert.Same(avatar.Get<Picture>(), wiring.Shown);
        Assert.Equal([avatar, avatar.Children[0]], wiring.Choices[0].Items);
        Assert.Equal(["Active", "X"], wiring.OnTap!.Calls.Select(call => call.Method));
        // Wiring sets Neighbour in OnReset, so the children must exist by then. OnReset also sets
        // Text to "reset", and as "a b" was found above, the attributes are applied after it.
        Assert.Same(avatar, wiring.Neighbour);
        Assert.Equal(("t", 8, false), (avatar.Tag, avatar.Layer, avatar.Children[0].Active));
        // Inner names no layer and takes that of its parent.
        Assert.Equal(8, avatar.Children[0].Layer);
        // The position counts from the middle of the parent. Its left edge lies at -187.5, and 12
        // to the right of that is -175.5.
        Assert.Equal(new(12 - 375 / 2f, 3, 0), avatar.Place.LocalPosition);
        // Left, top, right and bottom margin within 48 by 40.
        Assert.Equal(new(44, 34), avatar.Children[0].Box!.Area.Size);
        // OffsetMin holds the left and the bottom margin, the first and the last of the four
        // numbers.
        Assert.Equal(new(1, 4), avatar.Children[0].Box!.OffsetMin);
    }

    /// <summary>
    /// The number in brackets counts from zero, so Motion[1] is the second. The reference '.[1]'
    /// was written in the base, yet in the variant it leads to the variant's own Motion, whose
    /// seconds are 3.
    /// </summary>
    [Fact]
    public void Of_several_components_of_a_kind_a_number_tells_which_is_meant()
    {
        _views.Template(
            "Part",
            "<Template><Motion seconds='1'/><Motion seconds='2'/><Wiring moving='.[1]'/></Template>"
        );
        _views.Template("Big", "<Template base='Part'><Set component='Motion[1]' seconds='3'/></Template>");
        var big = Load("Big");
        Assert.Equal([1, 3], big.GetAll<Motion>().Select(motion => motion.Seconds));
        Assert.Equal(3, big.Get<Wiring>()!.Moving!.Seconds);
    }

    /// <summary>
    /// Badge is taken up in two ways: Row uses it as a child and changes parts of it, and Big is a
    /// variant that is Badge itself with changes.
    /// </summary>
    [Fact]
    public void A_part_is_changed_where_it_is_used_and_a_variant_changes_its_base()
    {
        _views.Template(
            "Badge",
            """
            <Template size="20 20"><Wiring text="badge"/>
              <Object name="Count"><Picture/><Wiring text="count" item="#Extra"/></Object><Object name="Extra"/>
            </Template>
            """
        );
        // A reference is resolved in the file that writes it. "#Side" stands in Row and finds
        // Row's child, although it is set on a part of Badge. "#Row" means the root by the name of
        // its file.
        _views.Template(
            "Row",
            """
            <Template>
              <Use template="Badge" name="Unread" at="top-right" pos="-6 -6">
                <Set path="Count" component="Wiring" number="3" other="#Side"/>
                <Set path="Extra" active="false"/>
              </Use>
              <Object name="Side"><Wiring item="#Row"/></Object>
            </Template>
            """
        );
        // A Set without a path and one with the path "." both mean the root.
        _views.Template(
            "Big",
            """
            <Template base="Badge" size="40 40">
              <Set component="Wiring" text="big"/>
              <Set path="." component="Wiring" number="5"/>
              <Add path="Count"><Object name="New"><Picture/></Object></Add>
              <Remove path="Count" component="Picture"/>
              <Remove path="Extra"/>
            </Template>
            """
        );

        var row = Load("Row");
        Assert.Same(row, row.Find("Side")!.Get<Wiring>()!.Item);
        var unread = row.Children[0];
        var count = unread.Children[0].Get<Wiring>()!;
        Assert.Equal(
            ("Unread", new(-6, -6), new(20, 20)),
            (unread.Name, unread.Box!.AnchoredPosition, unread.Box.Area.Size)
        );
        // The text is still the one from Badge, because Row sets just the number and the other
        // object.
        Assert.Equal(("count", 3, "Side"), (count.Text, count.Number, count.Other!.Name));
        // "#Extra" was written in Badge and leads to the Extra of this very copy.
        Assert.Same(unread.Children[1], count.Item);
        Assert.False(unread.Children[1].Active);

        var big = Load("Big");
        Assert.Equal(
            ("Big", "big", 5, 40),
            (big.Name, big.Get<Wiring>()!.Text, big.Get<Wiring>()!.Number, big.Box!.Area.Width)
        );
        // Extra is gone, and Count remains with New added and its Picture removed.
        Assert.Equal(["Count"], big.Children.Select(child => child.Name));
        Assert.Null(big.Children[0].Get<Picture>());
        Assert.Equal("New", big.Children[0].Children[0].Name);
    }

    /// <summary>
    /// Row holds two objects called Face and two called Eye, one of each from the used Avatar and
    /// one written in Row itself. The test tells which of them a bare name means, and how a longer
    /// path reaches the other.
    /// </summary>
    [Fact]
    public void A_path_means_the_name_of_the_used_file_and_then_the_nearest()
    {
        _views.Template("Avatar", "<Template><Object name='Face'><Object name='Eye'/></Object></Template>");
        _views.Template(
            "Row",
            """
            <Template>
              <Use template="Avatar"/>
              <Object name="Body"><Object name="Face"><Object name="Mouth"/></Object><Object name="Eye"/></Object>
              <Object name="Foot"/>
            </Template>
            """
        );
        // Neither Use gives a name, so the objects are called Avatar and Row after their files.
        // "Avatar/Eye" leaves out the Face that lies between, so a path need not name every level.
        _views.Template(
            "Page",
            """
            <Template>
              <Use template="Row">
                <Set path="Face" tag="own"/>
                <Set path="Eye" tag="own"/>
                <Set path="Avatar/Eye" tag="avatar"/>
                <Add path="Foot"><Object name="Ok"/></Add>
              </Use>
              <Wiring item="#Ok"/>
            </Template>
            """
        );
        var page = Load("Page");
        Assert.Equal("own", page.Find("Body/Face")!.Tag);
        Assert.Equal("own", page.Find("Body/Eye")!.Tag);
        Assert.Equal("avatar", page.Find("Avatar/Eye")!.Tag);
        // Both Faces lie equally deep and Avatar's comes first, yet the path "Face" went to the
        // one written in Row. This one must stay untouched.
        Assert.Equal("", page.Find("Avatar/Face")!.Tag);
        // Ok was added to Foot within the Use, and the page can refer to it like a part of its
        // own.
        Assert.Same(page.Find("Ok"), page.Get<Wiring>()!.Item);
        // The Eye in Body lies one level higher than the Eye in Avatar's Face, so it is the
        // nearest.
        Assert.Equal("Page/Row/Body/Eye", page.Find("Eye")!.Path);
    }

    /// <summary>
    /// Mine builds on Game and Game on Row. Values add up along the chain, and the file nearest to
    /// the end wins where two of them give the same one.
    /// </summary>
    [Fact]
    public void A_variant_may_have_variants_and_its_model_takes_the_place_of_the_one_below()
    {
        _views.Template(
            "Row",
            "<Template model='Wiring' size='9 9'><Picture/><Object name='Face'><Wiring/></Object></Template>"
        );
        _views.Template(
            "Game",
            "<Template base='Row' size='9 20'><Set path='Face' component='Wiring' text='a'/></Template>"
        );
        _views.Template(
            "Mine",
            "<Template base='Game' model='Motion'><Set path='Face' component='Wiring' number='1'/></Template>"
        );
        // Row's model is Wiring and Mine's is Motion, so Motion stands in its place ahead of the
        // Picture. Skip(1) passes over the component that comes before those of the template.
        var mine = Load("Mine");
        Assert.Equal(
            [typeof(Motion), typeof(Picture)],
            mine.GetAll<Component>().Skip(1).Select(part => part.GetType())
        );
        // The height of 20 comes from Game: it overrides Row's 9, and Mine gives no size.
        Assert.Equal(("Mine", 20), (mine.Name, mine.Box!.Area.Height));
        // The text was set by Game and the number by Mine, on the same component.
        Assert.Equal(("a", 1), (mine.Children[0].Get<Wiring>()!.Text, mine.Children[0].Get<Wiring>()!.Number));
    }

    /// <summary>
    /// Neither template can wait for the other to be complete, or the load would never end. So each
    /// has to be known as an object before its references are filled in, and that object must stay
    /// the same.
    /// </summary>
    [Fact]
    public void Templates_may_name_each_other_in_circles_and_stay_the_same_objects()
    {
        _views.Template("First", """<Template><Wiring other="@Second"/></Template>""");
        _views.Template("Second", """<Template><Wiring other="@First"/></Template>""");

        var first = Load("First");
        var second = first.Get<Wiring>()!.Other!;
        Assert.Same(first, second.Get<Wiring>()!.Other);
        Assert.Same(second, Content.Load<SceneObject>("Second").Result);

        // Second lies outside the tree that is cloned, so the copy goes on pointing to the
        // template and not to a copy of it.
        var copy = first.Clone(null);
        Assert.Same(second, copy.Get<Wiring>()!.Other);
    }

    [Fact]
    public void What_is_missing_or_broken_is_reported_and_leaves_its_place_visible()
    {
        // Three mistakes in one file: an unknown element, a template that is missing and a sprite
        // that is missing. Loading goes on past each of them.
        _views.Template(
            "Broken",
            """
            <Template>
              <Nonsense/>
              <Use template="Gone"/>
              <Picture sprite="pictures/gone"/>
            </Template>
            """
        );
        var root = Load("Broken");
        Assert.Same(MissingPicture.Sprite, root.Get<Picture>()!.Sprite);
        // The missing template leaves a child that shows the missing picture, so the gap can be
        // seen on the screen.
        Assert.Same(MissingPicture.Sprite, root.Children[0].Get<Picture>()!.Sprite);
        var errors = string.Join("\n", TakeErrors());
        // Nonsense stands in the second line of the file, and the report names that line.
        Assert.Contains("Broken.xml(2)", errors);
        Assert.Contains("there is no template Gone", errors);
        Assert.Contains("pictures/gone", errors);

        Assert.Null(Content.Load<SceneObject>("Nowhere").WaitInPlace());
        _views.Template("Torn", "<Template>");
        Assert.Null(Content.Load<SceneObject>("Torn").WaitInPlace());
        // One error for the address without a file and one for the unclosed tag. Those of Broken
        // were taken before and don't count here.
        Assert.Equal(2, TakeErrors().Length);
        // A load that failed must not be remembered: once the file is whole, the same address
        // works.
        _views.Template("Torn", "<Template/>");
        Assert.Equal("Torn", Load("Torn").Name);
    }

    /// <summary>
    /// Gives the template itself and not a copy. The result is null when loading fails, and a test
    /// that doesn't expect that stops at its first access.
    /// </summary>
    private static SceneObject Load(string address) => Content.Load<SceneObject>(address).WaitInPlace()!;
}
