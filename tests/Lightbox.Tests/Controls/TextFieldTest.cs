/*
 * Drives text fields by taps, keys, composed text and the clipboard and compares text, caret,
 * selection and the events raised. ShowField writes a field's events to Log under its name, so an
 * assertion on the whole log also shows their order and that no others came. Fields stand 100
 * apart in the order they are shown, so 50 taps the first and 150 the second, while an x beyond
 * the last taps none and ends the writing.
 */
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
        // Nothing is selected yet, so this goes nowhere; neither does what is typed after the tap
        // at 250, where no field stands.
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
        // Goes back by a word, to before three; the first Backspace then takes the blank and the
        // second the whole emoji, which is four chars.
        Press(Key.Left, command: true);
        Press(Key.Backspace);
        Press(Key.Backspace);
        Assert.Equal("one twothree", _field.Text);

        Press(Key.Home);
        // Shift and command select the word with the blank after it, so that cutting and pasting
        // moves both behind the rest.
        Press(Key.Right, shift: true, command: true);
        Press(Key.X, command: true);
        Press(Key.End);
        Press(Key.V, command: true);
        Assert.Equal("twothreeone ", _field.Text);

        Press(Key.A, command: true);
        Type("e\u0301a");
        // Two steps lead from behind the last letter to 0, since e and its accent are passed, and
        // then deleted, as one.
        Press(Key.Left);
        Press(Key.Left);
        Press(Key.Delete);
        Assert.Equal(("a", 0), (_field.Text, _field.Caret));

        Press(Key.Enter);
        Type("lost");
        Assert.Equal(["first submitted", "first ended"], Log[^2..]);
    }

    [Fact]
    public void What_is_composed_shows_where_it_will_stand_and_isnt_written_yet()
    {
        _field.Select();
        Type("私はです");
        Press(Key.Left);
        Press(Key.Left);
        var before = Stage.Keys.FindCaret!()!.Value.X;
        Log.Clear();

        Stage.Keys.Compose(new("とうき", 3));
        Frame(2);
        Assert.Equal(("私はです", "私はとうきです"), (_field.Text, _field.Display!.Text));
        Assert.True(Stage.Keys.FindCaret()!.Value.X > before);
        // The system goes through it by these keys.
        Press(Key.Backspace);
        Press(Key.Enter);
        Assert.Equal((true, "私はとうきです"), (_field.IsSelected, _field.Display.Text));
        Assert.Empty(Log);

        // Typed text takes the place of what is composed, at the caret between the second and
        // third character.
        Type("東京");
        Assert.Equal(("私は東京です", "私は東京です"), (_field.Text, _field.Display.Text));

        var isDropped = false;
        Stage.Keys.DropComposed = () => isDropped = true;
        Stage.Keys.Compose(new("に", 1));
        Frame();
        // A press elsewhere drops the composed text: DropComposed is called and nothing of it is
        // written.
        Tap(250);
        Assert.Equal((true, "私は東京です"), (isDropped, _field.Display.Text));
    }

    [Fact]
    public void A_click_into_the_text_leaves_what_was_composed_behind_it()
    {
        _field.Select();
        Type("bba");
        var isDropped = false;
        Stage.Keys.DropComposed = () => isDropped = true;
        Stage.Keys.Compose(new("´", 1));
        Frame();
        // The text begins at 10, so this is 2 units into it, nearest to the place before the first
        // character.
        Tap(12);
        Assert.Equal((true, "bba", 0), (isDropped, _field.Display!.Text, _field.Caret));
    }

    /// <summary>
    /// A single line turns an inner line end into a blank and lets the last one go, while Lines
    /// makes one \n of \r\n. The limit counts what is seen as one character: three emoji fill it
    /// though they are 12 chars.
    /// </summary>
    [Theory]
    [InlineData(TextKind.Line, 0, "a1\nb2\n", "a1 b2", "a1 b2")]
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
        // The text is wider than 80, so the scroll is negative and puts its end, with the caret,
        // at the right edge.
        Assert.Equal(80 - _field.Display!.PreferredSize().X, _field.Display.Scroll.X, 0.1f);

        Press(Key.Home);
        Assert.Equal(0, _field.Display.Scroll.X);
        Tap(11);
        Assert.Equal(0, _field.Caret);
        // Long enough that the next tap isn't the second of two quick ones.
        Frame(30);
        Tap(89);
        var pressed = _field.Caret;
        Assert.InRange(pressed, 8, 14);

        _field.Deselect();
        Frame();
        Assert.Equal(0, _field.Display.Scroll.X);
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
        // Enter makes two lines; the third comes from wrapping at 80 units.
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
        last.Text = "old";
        Frame();
        _field.Select();
        Press(Key.Tab);
        Assert.True(last.IsSelected);
        // What stands there gives way, as in every form.
        Type("new");
        Assert.Equal("new", last.Text);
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
        // Being switched off doesn't take the selection away; typing, Backspace and Tab just have
        // no effect.
        _field.Interactable = false;
        Type("b");
        Press(Key.Backspace);
        Press(Key.Tab);
        Assert.Equal(("a", true), (_field.Text, _field.IsSelected));
    }

    [Fact]
    public void A_field_that_was_selected_while_it_slept_takes_what_is_typed()
    {
        _field.Began.Raised += value => Log.Add($"began {value}");
        _field.Object.Active = false;
        _field.Select();
        _field.Object.Active = true;
        Type("a");
        Assert.Equal(["began ", "first=a"], Log);
    }

    [Fact]
    public void A_text_that_is_corrected_while_it_is_written_keeps_the_caret()
    {
        // Setting the text here raises Changed again, and this ends because the second time the
        // text is the same. After the b the caret is at 3, and c! brings it to 4, not 5, as the !
        // is taken out before it.
        _field.Changed.Raised += text => _field.Text = text.ToUpperInvariant().Replace("!", "");
        _field.Select();
        Type("anna");
        Press(Key.Left);
        Press(Key.Left);
        Type("b");
        Type("c!");
        Assert.Equal(("ANBCNA", 4), (_field.Text, _field.Caret));
        Press(Key.End);
        _field.Text = "LONGER THAN BEFORE";
        Type("d");
        Assert.EndsWith("BEFORED", _field.Text);
    }

    [Fact]
    public void Tab_stays_before_what_covers_other_fields()
    {
        ShowField("covered");
        var last = ShowField("last");
        var veil = Show<Picture>("veil");
        // Shown fourth, the veil would stand at 300; at 100 it covers the second field, which Tab
        // must pass over.
        veil.Box!.AnchoredPosition = new(100, 0);
        Frame();
        _field.Select();
        Press(Key.Tab);
        Assert.True(last.IsSelected);
    }

    [Fact]
    public void Enter_submits_only_what_can_be_written_and_leaves_the_field_unless_it_is_selected_again()
    {
        _field.Select();
        _field.Interactable = false;
        Press(Key.Enter);
        Assert.Empty(Log);

        _field.Interactable = true;
        _field.Submitted.Raised += _ => _field.Text = "";
        // Selecting again during the submit keeps the field from ending, so no ended is logged and
        // b still arrives.
        _field.Submitted.Raised += _ => _field.Select();
        Type("a");
        Press(Key.Enter);
        Type("b");
        Assert.Equal(["first=a", "first submitted", "first=", "first=b"], Log);
    }

    [Fact]
    public void A_search_goes_on_with_the_next_word()
    {
        _field.Searches = true;
        _field.Select();
        Type("dune");
        Press(Key.Enter);
        // Enter has left the field selected, and the word it holds gives way to the next one.
        Type("cat");
        Assert.Equal(["first=dune", "first submitted", "first=cat"], Log);
    }

    [Fact]
    public void Digits_of_a_code_follow_one_another_wherever_the_field_is_pressed()
    {
        _field.Kind = TextKind.Digits;
        _field.Select();
        Type("123");
        // Digits are written at the end: neither this tap near the start nor Home below moves the
        // caret away from it, so 4, 5 and 6 follow 3.
        Tap(11);
        Type("4");
        Press(Key.Home);
        Press(Key.Right, shift: true);
        Type("56");
        Assert.Equal("123456", _field.Text);
        Press(Key.Left);
        Press(Key.Backspace);
        Assert.Equal("12345", _field.Text);

        _field.Limit = 6;
        Clipboard.Text = "654 321";
        // The paste replaces the five digits; added to them, only one more would fit into the
        // limit of 6.
        Press(Key.V, command: true);
        Assert.Equal("654321", _field.Text);
    }

    [Theory]
    [InlineData(SubmitKey.None, "\n\n\n", 0)]
    [InlineData(SubmitKey.Enter, "\n", 2)]
    [InlineData(SubmitKey.CommandEnter, "\n\n", 1)]
    public void A_field_of_several_lines_says_which_key_submits(SubmitKey submits, string text, int submitted)
    {
        (_field.Kind, _field.Submits) = (TextKind.Lines, submits);
        // Each of the three presses either writes a line end or submits, so the two counts add up
        // to 3. A submit leaves the field, which is why it is selected anew each time.
        foreach (var (shift, command) in new[] { (false, false), (true, false), (false, true) })
        {
            _field.Select();
            Press(Key.Enter, shift, command);
        }
        Assert.Equal((text, submitted), (_field.Text, Log.Count(entry => entry == "first submitted")));
    }

    [Fact]
    public void What_was_written_can_be_taken_back_and_done_again()
    {
        _field.Text = "Re: ";
        _field.Select();
        foreach (var letter in "one two")
            Type($"{letter}");
        Press(Key.Backspace);
        Press(Key.Backspace);
        var steps = new List<string> { _field.Text };
        // Undo goes by groups: both Backspaces are one step, the word two another, and one with
        // its blank a third. The fourth undo changes nothing, since a text set by code is where
        // the history starts; setting it again below leaves nothing to take back.
        for (var i = 0; i < 4; i++)
        {
            Press(Key.Z, command: true);
            steps.Add(_field.Text);
        }
        Press(Key.Z, shift: true, command: true);
        Press(Key.Y, command: true);
        steps.Add(_field.Text);
        Assert.Equal(["Re: one t", "Re: one two", "Re: one ", "Re: ", "Re: ", "Re: one two"], steps);

        _field.Text = "";
        Press(Key.Z, command: true);
        Assert.Equal("", _field.Text);
    }
}
