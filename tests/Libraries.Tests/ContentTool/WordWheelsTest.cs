using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Words;
using Lexaloo.Tests.Simulation;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.ContentTool;

public sealed class WordWheelsTest
{
    private const int WheelsOfAYear = 300;

    /// <summary>Films have made these as common as words.</summary>
    private static readonly HashSet<string> Names =
    [
        .. "CARTER CRAIG ERIC JAMES JANE LISA MARIA MARTIN PAUL PEDRO PETE SIMON SOFIA STEVEN TEXAS".Split(' '),
    ];

    [Theory]
    [InlineData(LocaleCode.DE, 0)]
    [InlineData(LocaleCode.EN, 3)]
    [InlineData(LocaleCode.ES, 0)]
    [InlineData(LocaleCode.FR, 0)]
    [InlineData(LocaleCode.IT, 0)]
    [InlineData(LocaleCode.PT, 0)]
    public async Task Wheels_want_words_that_most_people_know_and_no_names(LocaleCode language, int subset)
    {
        var known = (await LocDictionaryCache.Prefetch(language, subset, Dictionaries.Content))!;
        var impolite = Dictionaries.Content.ImpoliteWordsOf(language);
        var file = Path.Combine(Repository.Root, $"artifacts/content/word-wheel/{language.GetLanguageName()}.json");
        var wheels = JArray.Parse(File.ReadAllText(file));

        var wrong =
            from word in wheels.SelectMany(static wheel => wheel["Words"]!).Select(static word => (string)word["Word"]!)
            where
                Names.Contains(word)
                || impolite.Contains(word)
                || !known.HasIndexedWord(Dictionaries.Word(known.GetLocLanguage(), word))
            select word;

        Assert.Equal(WheelsOfAYear, wheels.Count);
        Assert.Empty(wrong);
    }
}
