/*
 * Checks where the caret of a text field goes, how the text scrolls to keep it in view and what
 * fingers and keys select, in texts that run right and texts that run left. The text's box is 80
 * wide in the middle of 100, so its left edge is at x 10 on the stage, and a place in the layout
 * becomes a place to tap by adding 10 and the scroll. Drawn places and character indexes are
 * checked separately, since they grow in opposite directions in Arabic.
 */
using System.Numerics;
using Lightbox;
using Lightbox.Typesetting;

namespace Lexaloo.Tests.Controls;

/// <summary>A field in a list, with room for 80 units of text.</summary>
public class TextCaretTest : ControlTest
{
    private const string German = "Überraschung für dich und alle anderen";
    private const string Arabic = "مرحبا كيف حالك اليوم يا صديقي العزيز";

    private readonly ScrollView _list;
    private readonly TextField _field;
    private readonly Label _text;

    public TextCaretTest()
    {
        // Free movement without inertia leaves the content just where a drag put it, so its place
        // can be compared exactly.
        _list = Show<ScrollView>("list");
        (_list.Movement, _list.Inertia) = (ScrollMovement.Free, false);
        _list.Content = new SceneObject("content", _list.Object).Box!;
        _field = new SceneObject("field", _list.Content.Object).Add<TextField>();
        _text = new SceneObject("text", _field.Object).Add<Label>();
        _text.Box!.SizeDelta = new(80, 30);
        _field.Display = _text;
        Frame(2);
    }

    /// <summary>Where the caret is drawn, from the left edge of the text's box.</summary>
    private float CaretPlace => _text.Layout.Locate(new(_field.Caret)).X + _text.Scroll.X;

    [Theory]
    [InlineData(German, Align.Left)]
    [InlineData(German, Align.Center)]
    [InlineData(German, Align.Right)]
    [InlineData(Arabic, Align.Left)]
    [InlineData(Arabic, Align.Center)]
    [InlineData(Arabic, Align.Right)]
    public void A_long_text_shows_its_beginning_and_the_caret_goes_where_it_is_pressed(string text, Align align)
    {
        _text.Align = align;
        _field.Text = text;
        Frame();
        // German starts at the left edge of the box, x 10, Arabic at the right, x 90; a text wider
        // than its box shows this start whatever its alignment.
        var start = text == German ? 10 : 90;
        Assert.Equal(start - 10, CaretPlaceOf(0), 0.1f);

        var scroll = _text.Scroll;
        Tap(start + (text == German ? 20 : -20));
        Assert.InRange(_field.Caret, 1, 5);
        Assert.Equal(scroll, _text.Scroll);
        Press(Key.End);
        Assert.Equal(text == German ? 80 : 0, CaretPlace, 0.1f);
    }

    [Fact]
    public void The_caret_stays_in_view_when_the_field_gets_another_size()
    {
        _field.Kind = TextKind.Lines;
        _field.Select();
        Type("one\ntwo\nthree\nfour");
        Assert.True(_text.Scroll.Y < -20);
        _text.Box!.SizeDelta = new(80, 120);
        Frame();
        Assert.Equal(0, _text.Scroll.Y);
        _text.Box.SizeDelta = new(80, 20);
        Frame();
        // Bottom counts downwards from the top of the text and a negative scroll lifts the lines,
        // so the sum is the place in the box.
        var line = _text.Layout.Lines[^1];
        Assert.InRange(line.Bottom + _text.Scroll.Y, 0, 20.01f);
    }

    [Theory]
    [InlineData("abcdef", Key.Left, 2)]
    [InlineData("abcdef", Key.Right, 4)]
    [InlineData("مرحبا", Key.Left, 4)]
    [InlineData("مرحبا", Key.Right, 2)]
    public void An_arrow_leaves_a_selection_at_its_edge_and_goes_where_it_points(string text, Key key, int caret)
    {
        _field.Text = text;
        _field.Select();
        Press(Key.Home);
        // Forward is the way the text is read. The caret goes to 2 and selects up to 4, so in
        // Arabic Left, being forward, leaves the selection at 4.
        var forward = text[0] == 'a' ? Key.Right : Key.Left;
        Press(forward);
        Press(forward);
        Press(forward, shift: true);
        Press(forward, shift: true);
        Press(key);
        Assert.Equal(caret, _field.Caret);
        Frame();
        var before = CaretPlace;
        Press(key);
        Assert.True(key == Key.Left ? CaretPlace < before : CaretPlace > before);
    }

    [Fact]
    public void A_press_between_an_emoji_and_a_text_that_runs_left_tears_nothing_apart()
    {
        const string Text = "مر👍🏽مر";
        for (var x = 10; x < 90; x += 2)
        {
            _field.Text = Text;
            Tap(x);
            // Lets the time for a double tap pass, or the next tap could take a word instead of
            // placing the caret.
            Frame(30);
            Type("-");
            Assert.Contains("👍🏽", _field.Text);
            Assert.Equal(Text.Length + 1, _field.Text.Length);
        }
    }

    [Fact]
    public void A_finger_that_goes_down_on_a_field_can_move_the_list()
    {
        _field.Text = German;
        Drag(new(50, 50), new(50, 80));
        Assert.Equal((false, 30), (_field.IsSelected, _list.Content!.AnchoredPosition.Y));
        _list.Content.AnchoredPosition = default;

        Tap(20);
        // Once the field is selected, a sideways drag selects text and the list stays; the drag
        // further below, which goes mostly down, moves the list again.
        Drag(new(20, 50), new(60, 52));
        Assert.Equal(default, _list.Content.AnchoredPosition);
        Press(Key.Backspace);
        Assert.InRange(_field.Text.Length, German.Length - 14, German.Length - 8);

        Drag(new(50, 50), new(52, 20));
        Assert.Equal(-30, _list.Content.AnchoredPosition.Y);
        Assert.True(_field.IsSelected);
    }

    [Fact]
    public void A_changed_kind_shows_at_once()
    {
        _field.Text = "secret";
        _field.Kind = TextKind.Password;
        Assert.Equal("••••••", _text.Text);
        _field.Kind = TextKind.Line;
        Assert.Equal("secret", _text.Text);
    }

    /// <summary>
    /// A number is taken whole even when its point is hit, as at 7, but the point that ends a
    /// sentence, as after now, stays.
    /// </summary>
    [Theory]
    [InlineData("I don’t know", 3, "I  know")]
    [InlineData("I don’t know", 6, "I  know")]
    [InlineData("costs 3.50 now.", 7, "costs  now.")]
    [InlineData("now. So", 1, ". So")]
    [InlineData("e\u0301te\u0301 ici", 1, " ici")]
    [InlineData("ที่นี่ ok", 2, " ok")]
    [InlineData("a 👍🏽 b", 2, "a  b")]
    public void Two_clicks_take_a_word_with_its_marks(string text, int at, string left)
    {
        _field.Text = text;
        _field.Select();
        Frame();
        var x = 10 + _text.Layout.Locate(new(at)).X + _text.Scroll.X;
        Tap(x);
        Tap(x);
        Press(Key.Backspace);
        Assert.Equal(left, _field.Text);
    }

    [Fact]
    public void Home_and_end_go_by_lines_and_shift_selects_up_to_a_press()
    {
        _field.Kind = TextKind.Lines;
        _text.Box!.SizeDelta = new(80, 90);
        _field.Text = "日本語日本語日本語日本語 ok";
        _field.Select();
        Press(Key.Home, command: true);
        Press(Key.End);
        var end = _field.Caret;
        Assert.Equal(_text.Layout.Lines[1].Line.Start, end);
        Assert.Equal(_text.Layout.Lines[0].Top, _text.Layout.Locate(new(end, IsAtLineEnd: true)).Line.Top);
        Press(Key.Home);
        Assert.Equal(0, _field.Caret);
        Press(Key.Down);
        Press(Key.End);
        Press(Key.Home);
        Assert.Equal(end, _field.Caret);

        // Pressed without a release, so that Shift is still held during the tap, which selects
        // from the second line's start back to 0.
        Stage.Keys.Press(new(Key.Shift, Shift: true));
        Tap(10, 90);
        Type("-");
        Assert.Equal("-" + "日本語日本語日本語日本語 ok"[end..], _field.Text);
    }

    [Fact]
    public void Selected_blanks_and_line_ends_can_be_seen()
    {
        _field.Kind = TextKind.Lines;
        _field.Text = "a  \n\nb";
        // Characters 1 to 4 are two blanks and two line ends, which lie on the first line and on
        // the empty one.
        var areas = _text.Layout.Cover(1, 5).ToArray();
        Assert.Equal(2, areas.Select(area => area.Y).Distinct().Count());
        Assert.True(areas.Sum(area => area.Width) > 8);
    }

    private float CaretPlaceOf(int character) => _text.Layout.Locate(new(character)).X + _text.Scroll.X;

    /// <summary>
    /// The finger goes the same way twice and only the second half counts: 50 to 80 goes on to 110
    /// and moves the list by 30.
    /// </summary>
    private void Drag(Vector2 from, Vector2 to)
    {
        Press(from.X, from.Y);
        Frame();
        Move(to.X, to.Y);
        Frame();
        // The way that begins a drag doesn't move the content.
        Move(to.X * 2 - from.X, to.Y * 2 - from.Y);
        Frame();
        Release(to.X * 2 - from.X, to.Y * 2 - from.Y);
        Frame(30);
    }
}
