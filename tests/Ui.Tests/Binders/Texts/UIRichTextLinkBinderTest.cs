/*
 * Checks links inside a label: their style while pressed and released, the functions they call,
 * and the web pages they open. Show builds a label that consists of a single link with the id "a",
 * which the tests then touch on the stage.
 */
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class UIRichTextLinkBinderTest : ViewTest
{
    /// <summary>
    /// Escaped because it is placed inside an attribute of the template; the label receives link
    /// markup around "Our rules".
    /// </summary>
    private const string Text = "&lt;link=&quot;a&quot;&gt;Our rules&lt;/link&gt;";

    private Label Show(string link, string text = Text)
    {
        var model = Show<SampleViewModel>(
            $"""
            <Template model="SampleViewModel" size="100 20"><Label text="{text}"/>
              <UIRichTextLinkBinder><Links><RichTextLinkData linkID="a" {link}/></Links></UIRichTextLinkBinder>
            </Template>
            """
        );
        Stage.Frame();
        return model.Object.Get<Label>()!;
    }

    [Fact]
    public void A_link_calls_the_view_model_and_looks_pressed_meanwhile()
    {
        var label = Show(
            "pressedStyle='LinkPressed' releasedStyle='Link' pressedAction='Say' releasedAction='Say' property='Text'"
        );
        // The released style is applied from the start, inside the link, so the link tag itself
        // remains findable.
        Assert.Equal("""<link="a"><style="Link">Our rules</style></link>""", label.Text);
        Stage.Put("Page", finger: 0);
        Assert.Equal("""<link="a"><style="LinkPressed">Our rules</style></link>""", label.Text);
        Stage.Lift(finger: 0);
        Assert.Equal("""<link="a"><style="Link">Our rules</style></link>""", label.Text);
        // The function gets the value of the property Text, not its name, once for the press and
        // once for the release.
        Assert.Equal(["Say Ann", "Say Ann"], label.Object.Get<SampleViewModel>()!.Called);
    }

    /// <summary>
    /// Here property holds the address itself. A null means that the tap must open no page.
    /// </summary>
    [Theory]
    [InlineData("https://example.org/", "https://example.org/")]
    [InlineData("file:///etc/passwd", null)]
    public void Only_pages_of_the_web_are_opened(string address, string? opened)
    {
        Show($"isHyperlink='true' property='{address}'");
        Stage.Tap("Page");
        Assert.Equal(opened is null ? [] : [opened], Stage.TakePages());
    }
}
