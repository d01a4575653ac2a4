using Lexaloo.ContentTool;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Tests.ContentTool;

public class WordGraphsTest : ContentToolTest
{
    [Fact]
    public void The_same_words_always_make_the_same_file()
    {
        var file = Make("CAT\nCATS\nHOUSE\n");

        Assert.Equal(file, Make("HOUSE\nCAT\nCATS\n"));
        WordGraphSerializer.DeserializeWordGraphBinary(file, out var graph, out var alphabet);
        Assert.Equal(["CAT", "CATS", "HOUSE"], WordGraphUtils.GetAllWords(graph, alphabet, 15));
    }

    [Theory]
    [InlineData("CAT\nNAÏVE\n", 2, "lacks the 'Ï' of NAÏVE")]
    [InlineData("CAT\nCAT S\n", 2, "lacks the ' ' of CAT S")]
    [InlineData("CAT\n\nCATS\n", 2, "empty")]
    [InlineData("", 1, "The list is empty")]
    public void A_word_that_cannot_be_played_is_an_error_with_its_line(string words, int line, string problem)
    {
        var error = Assert.Single(Errors(() => Make(words)));

        Assert.Contains($"en.txt.gz({line}): error CONTENT: ", error);
        Assert.Contains(problem, error);
    }

    [Fact]
    public void A_list_that_is_cut_off_is_an_error_with_its_name()
    {
        Make("CAT\n");
        var list = Write("words/en.txt.gz", Compress("CAT\nCATS\nHOUSE\n")[..^16]);

        Assert.Contains(list, Assert.Single(Errors(() => WordGraphs.Make(Source, Made))));
    }

    [Fact]
    public void An_alphabet_with_an_unknown_member_is_an_error_with_its_name()
    {
        var alphabet = Write("alphabets/alphabet_en.json", """{ "colour": 1 }"""u8);

        Assert.Contains(alphabet, Assert.Single(Errors(() => Alphabets.Make(Source, Made))));
    }

    [Theory]
    [InlineData("xx", "alphabet_xx.json(1): error CONTENT: The game knows no language 'xx'.")]
    [InlineData("nl", "nl.txt.gz(1): error CONTENT: The words need an alphabet")]
    public void A_new_language_is_told_what_it_lacks(string code, string problem)
    {
        if (code == "xx")
            Write("alphabets/alphabet_xx.json", "{}"u8);
        Write($"words/{code}.txt.gz", Compress("CAT\n"));

        Assert.Contains(problem, Assert.Single(Errors(() => WordGraphs.Make(Source, Made))));
    }

    private byte[] Make(string words)
    {
        var alphabet = Path.Combine(Repository.Root, "content/alphabets/alphabet_en.json");
        Write("alphabets/alphabet_en.json", File.ReadAllBytes(alphabet));
        Write("words/en.txt.gz", Compress(words));
        WordGraphs.Make(Source, Made);
        return ReadMade("dictionaries/wordgraph_en");
    }
}
