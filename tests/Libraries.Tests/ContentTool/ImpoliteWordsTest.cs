using System.Text;
using Lexaloo.ContentTool;

namespace Lexaloo.Tests.ContentTool;

public sealed class ImpoliteWordsTest : ContentToolTest
{
    [Fact]
    public void All_forms_of_a_named_word_are_among_them()
    {
        Make("LYNCH*\n*MORD\nKILL");
        var words = Encoding.UTF8.GetString(ReadMade("dictionaries/impolite_de.txt")).Split('\n');
        Assert.Equal(["KILL", "LYNCH", "LYNCHTE", "MORD", "RUFMORD", "BAD"], words);
    }

    [Fact]
    public void A_line_that_names_no_word_is_an_error()
    {
        var error = Assert.Single(Errors(() => Make("MORD\nLINCH*")));
        Assert.Contains("de.txt(2): error CONTENT: No word is like LINCH*.", error);
    }

    private void Make(string list)
    {
        Write("words/de.txt.gz", Compress("KILL\nKILLER\nLYNCH\nLYNCHTE\nMORD\nMORDE\nRUFMORD\n"));
        Write("node_modules/naughty-words/de.json", """["bad", "two words", "fine"]""");
        Write("insults/de.txt", "worse*");
        Write("harmless/de.txt", "fine");
        Write("impolite/de.txt", list);
        ImpoliteWords.Make(Source, Made);
    }
}
