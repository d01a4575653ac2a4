using Lexaloo.Common.Devices;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class KeyboardContentTest : ViewTest
{
    private sealed class Keyboard : ISoftKeyboard
    {
        public int Height { get; set; }

        public bool IsVisible => Height > 0;

        public int VisibleHeight => Display.Height - Height;

        public int InputHeight => 40;
    }

    private readonly Keyboard _keyboard = new();

    public override void Dispose()
    {
        KeyboardUtils.SoftKeyboard = null;
        base.Dispose();
    }

    [Theory]
    [InlineData("KeyboardContentScroller", 340 - 120)]
    [InlineData("KeyboardContentOffset", 340)]
    public void Content_moves_up_while_the_keyboard_lies_over_the_field(string kind, float offset)
    {
        var page = Show(kind);
        KeyboardUtils.SoftKeyboard = _keyboard;
        Stage.Tap("Low");
        Assert.Equal(0, OffsetOf(page));

        _keyboard.Height = 300;
        Stage.Frame(2);
        Assert.Equal(offset, OffsetOf(page), 0.5f);

        page.Find("High")!.Get<TextInput>()!.Select();
        Stage.Frame(2);
        Assert.Equal(0, OffsetOf(page));

        page.Find("Low")!.Get<TextInput>()!.Select();
        Stage.Frame(2);
        _keyboard.Height = 0;
        Stage.Frame(2);
        Assert.Equal(0, OffsetOf(page));
        Assert.Null(Selection.Object);
    }

    [Fact]
    public void Without_an_on_screen_keyboard_fields_are_only_selected()
    {
        var page = Show("KeyboardContentScroller");
        Stage.Tap("Low");
        Stage.Frame(3);

        Assert.Equal(page.Find("Low"), Selection.Object);
        Assert.Equal(0, OffsetOf(page));
    }

    private SceneObject Show(string kind)
    {
        Views.Template(
            "Page",
            $"""
            <Template at="fill"><Object name="Content" at="fill">
                <Object name="High" at="top" size="200 40"><NonDrawingGraphic/><TextField/></Object>
                <Object name="Low" at="bottom" size="200 40" pos="0 120"><NonDrawingGraphic/><TextField/></Object>
              </Object><{kind} content="#Content"/>
            </Template>
            """
        );
        return Stage.Show("Page");
    }

    private static float OffsetOf(SceneObject page)
    {
        return page.Find("Content")!.Box!.AnchoredPosition.Y;
    }
}
