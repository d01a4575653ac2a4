using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Tests.Simulation.Words;

public class WordGraphTest
{
    private static readonly LocLanguage English = Dictionaries.Language(LocaleCode.EN);

    [Theory]
    [InlineData("AT", true)]
    [InlineData("CATS", true)]
    [InlineData("", false)]
    [InlineData("A", false)]
    [InlineData("T", false)]
    [InlineData("ATT", false)]
    [InlineData("CATSS", false)]
    public void Only_whole_words_are_found(string word, bool found)
    {
        var graph = Dictionaries.Graph(English, "CATS", "AT", "CAT", "AT");

        Assert.Equal(found, graph.HasIndexedWord(Dictionaries.Word(English, word).Indexes));
    }

    [Fact]
    public void Words_are_listed_before_their_extensions_up_to_one_letter_more_than_the_limit()
    {
        var graph = Dictionaries.Graph(English, "CATTY", "CATS", "CAT", "AT", "CATTLE");

        var words = WordGraphUtils.GetAllWords(graph, Alphabet.Of(English), maxLength: 3);

        Assert.Equal(["AT", "CAT", "CATS"], words);
    }

    [Fact]
    public void Equal_lists_of_siblings_are_stored_once()
    {
        var one = Dictionaries.Graph(English, "BAKING", "BAKED");
        var four = Dictionaries.Graph(
            English,
            ["BAKING", "BAKED", "RAKING", "RAKED", "WAKING", "WAKED", "BIKING", "BIKED"]
        );

        // Two more first letters, and a second vowel in a list of its own.
        Assert.Equal(one.Nodes.Length + 2 + 2, four.Nodes.Length);
    }

    // Each node is its first child and its letter; the last of its siblings has 2 added.
    [Theory]
    [InlineData("a letter twice among siblings", "0400 0441 0441 0242")]
    [InlineData("children beyond", "0400 1042 0243")]
    [InlineData("in the middle of a list", "0400 0242 0043")]
    [InlineData("begins beyond", "1000 0242 0243")]
    public void Nodes_that_no_walk_could_follow_are_refused(string reason, string nodes)
    {
        var bytes = nodes.Split(' ').SelectMany(node => Convert.FromHexString("0000" + node)).ToArray();

        Assert.Contains(reason, Assert.Throws<InvalidDataException>(() => new WordGraph(bytes)).Message);
    }

    [Theory]
    [InlineData(new byte[] { 0, 0, 0x07, 0x41 }, 1, true, true, 0x41)]
    [InlineData(new byte[] { 0x12, 0x34, 0x54, 5 }, 0x48D15, false, false, 5)]
    public void A_node_is_four_bytes(byte[] bytes, int firstChild, bool isEndOfWord, bool isEndOfList, byte letter)
    {
        var node = new GraphNode(System.Buffers.Binary.BinaryPrimitives.ReadUInt32BigEndian(bytes));

        Assert.Equal(
            (firstChild, isEndOfWord, isEndOfList, letter),
            (node.FirstChild, node.IsEndOfWord, node.IsEndOfList, node.Letter)
        );
    }
}
