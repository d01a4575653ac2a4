using Lexaloo.People;

namespace Lexaloo.Tests.News;

public sealed class NewsDefinitionsTest
{
    /// <summary>Of five senses of the dictionary, and two of the page.</summary>
    [Theory]
    [InlineData(null, false, "xy")]
    [InlineData(3, false, "xy")]
    [InlineData(4, false, "axy")]
    [InlineData(4, true, "xya")]
    [InlineData(-4, false, "dexy")]
    [InlineData(9, false, "abcdexy")]
    public void A_page_adds_to_the_dictionary_and_leaves_out_what_it_wants(int? prune, bool first, string expected)
    {
        var known = new Dictionary<string, List<string>>
        {
            ["noun"] = [.. "abcde".Select(sense => $"{sense}")],
            ["verb"] = ["v"],
        };
        var found = NewsDefinitions.Customise(
            known,
            new()
            {
                AllDefinitions =
                [
                    new()
                    {
                        PartOfSpeech = "noun",
                        Definitions = ["x", "y"],
                        PruneDefs = prune,
                        MakeFirst = first,
                    },
                    new() { PartOfSpeech = "verb" },
                ],
            }
        );
        Assert.Equal(expected, string.Concat(Assert.Single(found).Value));
        Assert.Equal(5, known["noun"].Count);
    }
}
