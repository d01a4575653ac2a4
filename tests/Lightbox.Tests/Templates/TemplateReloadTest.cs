/*
 * Checks that saving a template file again carries its changes into the objects that were made
 * from it. The constructor points content at a temporary folder, writes the templates Row and
 * Page, and shows Page on a stage. A test then rewrites a file through Save, which waits for the
 * reload and passes a frame, so that the assertions can follow at once. Objects found before a
 * save are compared with the page after it, because the reload has to keep them.
 */
using Lightbox;
using Lightbox.Templates;

namespace Lexaloo.Tests.Scenes;

public sealed class TemplateReloadTest : IDisposable
{
    private readonly Views _views = new();
    private readonly TestStage _stage = new(Device.Phone375);

    public TemplateReloadTest()
    {
        // Emptied after the stage is made and before the folder is added, so that addresses lead
        // to what AddTo registers and not to what was there before.
        Content.Locators.Clear();
        Content.Providers.Clear();
        FileContent.AddTo(_stage.Stage.Content, [_views.Folder]);
        _views.Template("Row", "<Template size='100 20'><Picture/><Wiring text='a' shown='.'/></Template>");
        _views.Template(
            "Page",
            """
            <Template size="300 200">
              <Use template="Row" name="First"/>
              <Use template="Row" name="Second"><Set component="Wiring" text="own"/></Use>
              <Object name="Last" size="30 30"><Label text="old"/></Object>
            </Template>
            """
        );
        Page = _stage.Show("Page");
    }

    private SceneObject Page { get; }

    public void Dispose()
    {
        _stage.Dispose();
        _views.Dispose();
    }

    [Fact]
    public void Only_what_the_file_changes_changes_in_what_was_made_of_it()
    {
        var first = Page.Find("First")!;
        // Neither the colour nor the position stands in Row's file, so the reload must leave both
        // as they were set here.
        first.Get<Picture>()!.Color = Color.Black;
        first.Box!.AnchoredPosition = new(5, 5);

        Save("Row", "<Template size='100 40'><Picture fill='0.5'/><Wiring text='b' shown='.'/></Template>");

        Assert.Equal((40, 0.5f), (first.Box.SizeDelta.Y, first.Get<Picture>()!.Fill));
        Assert.Equal((Color.Black, new(5, 5)), (first.Get<Picture>()!.Color, first.Box.AnchoredPosition));
        // Page sets its own text for Second, so the new text of Row reaches First and stops there.
        Assert.Equal(("b", "own"), (first.Get<Wiring>()!.Text, Page.Find("Second")!.Get<Wiring>()!.Text));
        Assert.Equal("b", _stage.Show("Row").Get<Wiring>()!.Text);
        Assert.Equal(1, first.Get<Wiring>()!.Edits);
    }

    [Fact]
    public void Parts_come_go_and_move_and_point_to_what_lies_beside_them()
    {
        var last = Page.Find("Last")!;
        // The file says "old" before and after the save, so there is no change to carry over and
        // the typed text stays.
        last.Get<Label>()!.Text = "typed";
        // Last moves from the third place to the first, First goes, and New comes. Last names New
        // before New is declared, so references have to be resolved once the whole tree stands.
        Save(
            "Page",
            """
            <Template size="300 200">
              <Object name="Last" size="30 30"><Label text="old"/><Wiring other="#New"/></Object>
              <Use template="Row" name="Second"><Set component="Wiring" text="own"/></Use>
              <Object name="New"><Picture/><Wiring item="#Last"/></Object>
            </Template>
            """
        );

        Assert.Equal(["Last", "Second", "New"], Page.Children.Select(child => child.Name));
        Assert.Same(last, Page.Children[0]);
        Assert.Equal("typed", last.Get<Label>()!.Text);
        Assert.Same(last, Page.Find("New")!.Get<Wiring>()!.Item);
        Assert.Same(Page.Find("New"), last.Get<Wiring>()!.Other);

        Save("Page", "<Template size='300 200'><Object name='New'><Picture color='#FF0000'/></Object></Template>");
        Assert.Equal(new Color(255, 0, 0), Page.Children.Single().Get<Picture>()!.Color);
        Assert.Null(Page.Find("New")!.Get<Wiring>());
    }

    [Fact]
    public void A_file_with_mistakes_changes_nothing()
    {
        // The first text breaks off within a tag and is no XML; the second is XML but names an
        // unknown component. The height stays 20, not 40, in both cases.
        Save("Row", "<Template size='100 40'><Picture/><Wirin");
        Save("Row", "<Template size='100 40'><Picture/><Wirin/></Template>");
        Assert.Equal(20, Page.Find("First")!.Box!.SizeDelta.Y);
        Assert.NotNull(Page.Find("First")!.Get<Wiring>());
        // Taking the errors is also needed because the stage throws on Dispose while errors are
        // left.
        Assert.NotEmpty(_stage.TakeErrors());
    }

    private void Save(string address, string text)
    {
        _views.Template(address, text);
        var content = _stage.Stage.Content;
        // Waits until the reload is done. Single demands that exactly one TemplateStore is
        // registered.
        content.WaitFor(content.Providers.OfType<TemplateStore>().Single().Reload(address, _stage.Stage));
        _stage.Frame();
    }
}
