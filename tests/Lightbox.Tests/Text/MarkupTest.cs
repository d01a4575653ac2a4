/*
 * Checks how Markup.Read parts tagged text into plain text, changes of style and links. The first
 * test compares a notation that Write makes from the result, with each style in brackets at the
 * place where it begins. The other tests look at the text, styles and links directly.
 */
using System.Text;
using Lightbox;
using Lightbox.Typesetting;

namespace Lexaloo.Tests.Texts;

public class MarkupTest
{
    [Theory]
    [InlineData("plain", "plain")]
    [InlineData("a <b>b <i>c</i></b> d", "a [b]b [b i]c[] d")]
    [InlineData("<color=#EF3F2A>red</color> <size=20>20</size> <SIZE=80%>80</SIZE>", "[#EF3F2A]red[] [20]20[] [16]80")]
    [InlineData("<b>crossed <i>tags</b> close</i> one each", "[b]crossed [b i]tags[i] close[] one each")]
    [InlineData("1 < 2 > 0 <unknown> <color=nothing>x</color>", "1 < 2 > 0 <unknown> <color=nothing>x")]
    [InlineData("one<br>two<indent=15>three</indent>", "one\ntwo[>15]three")]
    [InlineData("see <style=\"Link\">here</style>, <style=\"none\">there</style>", "see [#1E70C3 b]here[], there")]
    [InlineData("an open <b", "an open <b")]
    public void Tags_style_what_they_enclose_and_unknown_ones_are_text(string source, string expected)
    {
        var styles = new StyleSheet(() => "Link <color=#1E70C3><b>\n");

        Assert.Equal(expected, Write(Markup.Read(source, styles)));
    }

    [Theory]
    [InlineData("<b>Bob</b>")]
    [InlineData("<size=900%>")]
    [InlineData("</b><lt> <")]
    public void What_players_wrote_shows_as_they_wrote_it(string name)
    {
        var marked = Markup.Read($"<b>{RichText.Escape(name)}</b> won", new());
        Assert.Equal($"{name} won", marked.Text);
        // Bold starts at 0 and the style after it where the name ends, at 10 for the first name. A
        // tag in the name that took effect would change one of these numbers.
        Assert.Equal((2, name.Length), (marked.Styles.Length, marked.Styles[1].Start));
    }

    [Fact]
    public void Links_tell_their_ids_and_places()
    {
        var marked = Markup.Read(
            "Read <link=\"terms\">the <b>terms</b></link> and <link=\"privacy\">privacy</link>.",
            new()
        );

        Assert.Equal("Read the terms and privacy.", marked.Text);
        // Places count in the text without tags, and the end is exclusive: "Read " has 5
        // characters and "the terms" 9, which gives 5 to 14.
        Assert.Equal([new TextLink("terms", 5, 14), new TextLink("privacy", 19, 26)], marked.Links);
    }

    // Each change of style in brackets.
    private static string Write(MarkedText marked)
    {
        var text = new StringBuilder(marked.Text);
        // Goes from the last change to the first, because an insertion shifts all that follows it
        // and would make later starts wrong.
        foreach (var (start, style) in marked.Styles.Reverse().Where(entry => entry != (0, TextStyle.Plain)))
        {
            string?[] parts =
            [
                style.Color?.ToString(),
                style.Size is null ? null : style.SizeFrom(20).ToString(),
                style.Indent == default ? null : $">{style.Indent.Fixed}",
                style.Bold ? "b" : null,
                style.Italic ? "i" : null,
            ];
            if (start < marked.Text.Length)
                text.Insert(start, $"[{string.Join(' ', parts.OfType<string>())}]");
        }
        return text.ToString();
    }
}
