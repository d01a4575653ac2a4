using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Words;
using Newtonsoft.Json;

namespace Lexaloo.Tests.Simulation.Words;

public class LocLanguageTest
{
    private const string Blank = """{ "text": " ", "lowercase": " ", "count_classic": 2 }""";
    private const string B = """{ "text": "B", "lowercase": "b", "index": 2, "points": 4, "count_classic": 2 }""";
    private const string A =
        """{ "text": "A", "lowercase": "a", "index": 1, "points": 1, "count_classic": 9, "count_fast": 5 }""";

    [Fact]
    public void A_full_bag_holds_the_letters_in_the_order_of_the_document()
    {
        var language = Read(Document(Blank, B, A));

        Assert.Equal("  BBAAAAAAAAA", Bag(language, SimulationType.Classic));
        Assert.Equal("AAAAA", Bag(language, SimulationType.FastPlay));
        Assert.Equal(0, language.GetMaxTileBagIndex(SimulationType.MockWordWheel));
        Assert.Null(language.GetLetterByTileBagIndex(13, SimulationType.Classic));
        Assert.Equal(
            "AB",
            $"{language.GetLetterByAlphabeticalOrder(1).Text}{language.GetLetterByAlphabeticalOrder(2).Text}"
        );
    }

    [Fact]
    public void Words_are_read_in_either_case_and_only_from_known_letters()
    {
        var language = Read(Document(Blank, B, A));

        Assert.Equal([2, 1], Dictionaries.Word(language, "Ba").Indexes);
        Assert.Equal("BA", Dictionaries.Word(language, "Ba").Text);
        Assert.Null(Dictionaries.Word(language, "BAD").Indexes);
        Assert.Equal("", Dictionaries.Word(language, "BAD").Text);
    }

    [Theory]
    [InlineData('E', true)]
    [InlineData('u', true)]
    [InlineData('y', false)]
    public void Five_letters_are_vowels(char letter, bool isVowel) =>
        Assert.Equal(isVowel, Read(Document(Blank, A)).IsLetterVowelByText(letter));

    [Fact]
    public void Members_that_are_new_to_this_version_are_skipped() =>
        Assert.Equal(2, Read(Document(Blank, A.Replace("}", ", \"colour\": \"red\" }"))).GetNumLetters());

    [Theory]
    [InlineData("")]
    [InlineData("{")]
    [InlineData("[]")]
    [InlineData("""{ "alphabetVersion": "new" }""")]
    [InlineData("{ }")]
    [InlineData("""{ "playLetters": [ null, null ] }""")]
    [InlineData("""{ "playLetters": [ { "text": " ", "lowercase": " " }, { "index": 1 } ] }""")]
    [InlineData("""{ "playLetters": [ { "text": "A", "lowercase": "a" }, { "text": "B", "lowercase": "b" } ] }""")]
    [InlineData("""{ "playLetters": [ { "text": "A", "lowercase": "a", "index": 300 } , null ] }""")]
    [InlineData("""{ "playLetters": [ { "text": "A", "lowercase": "a", "count_fast": 2000000000 }, null ] }""")]
    [InlineData("""{ "alphabetVersion": 99999999999999999999 }""")]
    public void Documents_that_no_game_could_use_are_refused(string document) =>
        Assert.True(Record.Exception(() => Read(document)) is InvalidDataException or JsonException);

    [Fact]
    public void A_document_cut_off_anywhere_is_refused()
    {
        var document = Document(Blank, B, A).TrimEnd();
        for (var length = 0; length < document.Length; length++)
            Assert.Throws<JsonReaderException>(() => Read(document[..length]));
    }

    private static LocLanguage Read(string document)
    {
        var language = new LocLanguage(LocaleCode.EN, logger: null);
        language.SetupFromLanguageData(AlphabetReader.Read(document, logger: null));
        return language;
    }

    private static string Document(params string[] letters) =>
        $$"""{ "languageName": "en", "sortByIndex": true, "playLetters": [ {{string.Join(',', letters)}} ] }""";

    private static string Bag(LocLanguage language, SimulationType type) =>
        string.Concat(
            Enumerable
                .Range(0, language.GetMaxTileBagIndex(type))
                .Select(id => language.GetLetterByTileBagIndex(id, type)!.Text)
        );
}
