using System.Text;
using Lexaloo.ContentTool;

namespace Lexaloo.Tests.ContentTool;

public sealed class BadWordsTest : ContentToolTest
{
    public BadWordsTest()
    {
        foreach (var language in new[] { "de", "en", "es", "fr", "it", "pt" })
        {
            Write($"node_modules/naughty-words/{language}.json", """["bad"]""");
            Write($"insults/{language}.txt", "");
            Write($"harmless/{language}.txt", "bad");
        }
        Write("node_modules/naughty-words/de.json", """["bad", "two words", "fine"]""");
    }

    [Fact]
    public void Harmless_is_also_what_is_bad_only_in_another_language()
    {
        Write("harmless/de.txt", "fine");
        Write("harmless/fr.txt", "bad\nmy two words");
        BadWords.Make(Source, Made);
        Assert.Equal("bad\ntwo words", Encoding.UTF8.GetString(ReadMade("bad-words/de.txt")));
        Assert.Equal("bad\nmy two words", Encoding.UTF8.GetString(ReadMade("harmless-words/fr.txt")));
    }

    [Fact]
    public void A_harmless_word_that_no_list_has_is_an_error()
    {
        Write("harmless/de.txt", "fine\nfino");
        var error = Assert.Single(Errors(() => BadWords.Make(Source, Made)));
        Assert.Contains("de.txt(2): error CONTENT: There is no bad word in fino.", error);
    }
}
