using Lightbox;

namespace Lexaloo.Tests.Controls;

public class TextFieldTest : ControlTest
{
    private readonly TextField _field;

    public TextFieldTest()
    {
        _field = ShowField("first");
        Frame();
    }

    private TextField ShowField(string name)
    {
        var field = Show<TextField>(name);
        var text = new SceneObject("text", field.Object);
        text.Box!.SizeDelta = new(80, 30);
        field.Display = text.Add<Label>();
        field.Hint = new SceneObject("hint", field.Object);
        field.Changed.Raised += value => Log.Add($"{name}={value}");
        field.Submitted.Raised += value => Log.Add($"{name} submitted");
        field.Ended.Raised += value => Log.Add($"{name} ended");
        return field;
    }

    [Fact]
    public void What_is_typed_goes_into_the_field_that_was_pressed_last()
    {
        Type("lost");
        Tap(50);
        Type("a<b>");
        Assert.Equal(("a<b>", "a<b>", false), (_field.Text, _field.Display!.Text, _field.Hint!.Active));
        Assert.False(_field.Display.Rich);

        var second = ShowField("second");
        Frame();
        Tap(150);
        Type("c");
        Tap(250);
        Type("lost");
        Assert.Equal(["first=a<b>", "first ended", "second=c", "second ended"], Log);
        Assert.False(second.IsSelected);
    }

    [Fact]
    public void Keys_edit_as_everywhere()
    {
        _field.Select();
        Type("one two👍🏽 three");
        Press(Key.Left, command: true);
        Press(Key.Backspace);
        Press(Key.Backspace);
        Assert.Equal("one twothree", _field.Text);

        Press(Key.Home);
        Press(Key.Right, shift: true, command: true);
        Press(Key.X, command: true);
        Press(Key.End);
        Press(Key.V, command: true);
        Assert.Equal("twothreeone ", _field.Text);

        Press(Key.A, command: true);
        Type("e\u0301a");
        Press(Key.Left);
        Press(Key.Left);
        Press(Key.Delete);
        Assert.Equal(("a", 0), (_field.Text, _field.Caret));

        Press(Key.Enter);
        Type("lost");
        Assert.Equal(["first submitted", "first ended"], Log[^2..]);
    }

    [Theory]
    [InlineData(TextKind.Line, 0, "a1\nb2", "a1b2", "a1b2")]
    [InlineData(TextKind.Lines, 0, "a1\r\nb2", "a1\nb2", "a1\nb2")]
    [InlineData(TextKind.Password, 0, "a1b2", "a1b2", "••••")]
    [InlineData(TextKind.Digits, 0, "a1b2", "12", "12")]
    [InlineData(TextKind.Line, 3, "👍🏽👍🏽👍🏽👍🏽", "👍🏽👍🏽👍🏽", "👍🏽👍🏽👍🏽")]
    public void Each_kind_takes_and_shows_its_own(TextKind kind, int limit, string typed, string text, string shown)
    {
        (_field.Kind, _field.Limit) = (kind, limit);
        _field.Select();
        Type(typed);
        Assert.Equal((text, shown), (_field.Text, _field.Display!.Text));

        Press(Key.A, command: true);
        Press(Key.C, command: true);
        Assert.Equal(kind == TextKind.Password ? "" : text, Clipboard.Text);
    }

    [Fact]
    public void Setting_the_text_tells_of_it_like_any_edit()
    {
        _field.Text = "set";
        _field.Text = "set";
        _field.Text = "";
        Assert.Equal(["first=set", "first="], Log);
        Assert.True(_field.Hint!.Active);
    }

    [Fact]
    public void The_caret_goes_where_the_field_is_pressed_and_stays_in_view()
    {
        _field.Select();
        Type("A long text that is wider than its field");
        var box = _field.Display!.Box!;
        var end = box.AnchoredPosition.X;
        Assert.Equal(80 - _field.Display.PreferredSize().X, end, 0.1f);

        Press(Key.Home);
        Assert.Equal(0, box.AnchoredPosition.X);
        Tap(11);
        Assert.Equal(0, _field.Caret);
        Frame(30);
        Tap(89);
        var pressed = _field.Caret;
        Assert.InRange(pressed, 8, 14);

        _field.Deselect();
        Assert.Equal(0, box.AnchoredPosition.X);
        _field.Select();
        Press(Key.Home);
        Frame(30);
        Tap(89);

        // The second of two quick taps takes the word.
        Tap(89);
        Type("-");
        Assert.Contains(" - ", _field.Text);
    }

    [Fact]
    public void Lines_are_counted_and_walked_through()
    {
        _field.Kind = TextKind.Lines;
        _field.Select();
        Type("one");
        Press(Key.Enter);
        Type("two three four");
        Assert.Equal(3, _field.LineCount);

        Press(Key.Up);
        Press(Key.Up);
        Assert.InRange(_field.Caret, 1, 3);
        Press(Key.Up);
        Assert.Equal(0, _field.Caret);
    }

    [Fact]
    public void Tab_goes_to_the_next_field_that_reacts()
    {
        ShowField("off").Interactable = false;
        var last = ShowField("last");
        Frame();
        _field.Select();
        Press(Key.Tab);
        Assert.True(last.IsSelected);
        Press(Key.Tab);
        Assert.True(_field.IsSelected);

        _field.Object.Active = false;
        Assert.Null(Selection.Object);
    }

    [Fact]
    public void A_box_lower_than_its_line_can_be_written_in()
    {
        _field.Display!.Box!.SizeDelta = new(80, 8);
        _field.Select();
        Type("a");
        Press(Key.Left);
        Assert.Equal(("a", 0), (_field.Text, _field.Caret));
    }

    [Fact]
    public void A_field_that_is_switched_off_while_it_is_written_in_keeps_its_text()
    {
        _field.Select();
        Type("a");
        _field.Interactable = false;
        Type("b");
        Press(Key.Backspace);
        Press(Key.Tab);
        Assert.Equal(("a", true), (_field.Text, _field.IsSelected));
    }
}
