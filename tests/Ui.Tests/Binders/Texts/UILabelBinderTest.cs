/*
 * Checks how a label binder writes values into a label or text field, alone or through a format,
 * together with colours and the escaping of markup. Each test shows one text part with one binder
 * and reads back what the part displays.
 */
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class UILabelBinderTest : ViewTest
{
    private SampleViewModel Show(string binder, string text = "<Label text='old'/>") =>
        Show<SampleViewModel>(
            $"<Template model='SampleViewModel' size='200 40'>{text}<UILabelBinder {binder}/></Template>"
        );

    [Theory]
    [InlineData("bindProperties='Text'", "Ann")]
    [InlineData("bindProperties='Names[1]'", "b")]
    [InlineData("bindProperties='Count Score' stringFormat='{0} / {1:000}'", "3 / 007")]
    [InlineData("", "old")]
    public void Values_show_alone_or_in_a_format(string binder, string text)
    {
        Show(binder);
        Assert.Equal(text, Stage.Text("Page"));
    }

    [Fact]
    public void It_follows_the_view_model_and_its_colours()
    {
        var model = Show("bindProperties='Text' bindColorTint='Tint' bindOutlineColorTint='Tint'");
        (model.Text, model.Tint) = ("Ben", new(0, 0, 255));
        // Only Tint is announced, yet the text must change too: one notification renews all that
        // the binder shows.
        model.Tell("Tint");
        var label = model.Object.Get<Label>()!;
        Assert.Equal(("Ben", model.Tint, model.Tint), (label.Text, label.Color, label.Outline));
        // As in a cell that goes on to an entry without a text.
        model.Text = null!;
        model.Tell("Text");
        Assert.Equal("", label.Text);
    }

    /// <summary>
    /// Markup is escaped by writing "&lt;" as "&lt;lt&gt;", but only for a rich label without
    /// isMarkup. A plain label or a text field shows the characters as they are, so escaping there
    /// would become visible.
    /// </summary>
    [Theory]
    [InlineData("<Label/>", "", "<lt>b>Ann<lt>/b>")]
    [InlineData("<Label/>", "isMarkup='true'", "<b>Ann</b>")]
    [InlineData("<Label rich='false'/>", "", "<b>Ann</b>")]
    [InlineData("<TextField/>", "", "<b>Ann</b>")]
    public void What_players_write_is_no_markup(string target, string setting, string text)
    {
        var model = Show($"bindProperties='Text' {setting}", target);
        model.Text = "<b>Ann</b>";
        model.Tell("Text");
        // The page has either a text field or a label, so the text falls back to the stage when no
        // field is found.
        Assert.Equal(text, model.Object.Get<TextField>()?.Text ?? Stage.Text("Page"));
    }
}
