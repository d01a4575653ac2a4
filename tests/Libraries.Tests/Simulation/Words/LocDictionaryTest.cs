using Brisko.Core.QLogger;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Tests.Simulation.Words;

public class LocDictionaryTest
{
    [Fact]
    public void Short_words_are_counted()
    {
        var dictionary = Dictionaries.Of(LocaleCode.EN, "AT", "CAT", "CATS");

        Assert.Equal((1, 1), (dictionary.TwoLetterWordCount, dictionary.ThreeLetterWordCount));
    }

    [Fact]
    public async Task British_words_are_found_in_the_English_graph()
    {
        var dictionary = await LocDictionaryCache.Prefetch(LocaleCode.GB, 0, Dictionaries.Content);

        Assert.Same(dictionary, LocDictionaryCache.GetInstance(LocaleCode.GB));
        var language = dictionary!.GetLocLanguage();
        Assert.True(dictionary.HasIndexedWord(Dictionaries.Word(language, "HOUSE")));
        Assert.False(dictionary.HasIndexedWord(Dictionaries.Word(language, "HOUSS")));

        var node = 0;
        foreach (var letter in Dictionaries.Word(language, "HOUSE").Indexes!)
        {
            var child = dictionary.GetChildPointer(node);
            while (!dictionary.GetNextChild(child, out var found) && found != letter)
                child++;
            node = dictionary.FindChildPointer(node, letter);
            Assert.Equal(child, node);
        }
        Assert.True(dictionary.IsEndOfWord(node));
    }

    [Fact]
    public async Task A_subset_is_cached_apart_from_the_whole_list()
    {
        var subset = await LocDictionaryCache.Prefetch(LocaleCode.EN, 2, Dictionaries.Content);

        Assert.Same(subset, LocDictionaryCache.GetSubsetInstance(LocaleCode.EN, 2));
        Assert.Equal(2, subset!.GetSubset());
        Assert.NotSame(subset, LocDictionaryCache.GetInstance(LocaleCode.EN));
    }

    [Theory]
    [InlineData(LocaleCode.PT, 0, "JOGADOR", true)]
    [InlineData(LocaleCode.PT, 0, "DESIGNAREMO", false)]
    [InlineData(LocaleCode.EN, 0, "COSSIES", true)]
    [InlineData(LocaleCode.EN, 1, "COSSIES", false)]
    [InlineData(LocaleCode.EN, 3, "HOUSE", true)]
    [InlineData(LocaleCode.DE, 0, "HAUSTÜR", true)]
    [InlineData(LocaleCode.DE, 0, "HITLER", false)]
    [InlineData(LocaleCode.ES, 0, "CHAMPIÑON", true)]
    [InlineData(LocaleCode.DE, LocDictionary.OpponentWords, "HAUS", true)]
    [InlineData(LocaleCode.DE, LocDictionary.OpponentWords, "AALKÖRBE", false)]
    [InlineData(LocaleCode.PT, 0, "ADESO", true)]
    [InlineData(LocaleCode.PT, LocDictionary.OpponentWords, "ADESO", false)]
    [InlineData(LocaleCode.PT, LocDictionary.OpponentWords, "JOGADOR", true)]
    [InlineData(LocaleCode.FR, LocDictionary.OpponentWords, "ABLERET", false)]
    [InlineData(LocaleCode.IT, LocDictionary.OpponentWords, "ABOMASO", false)]
    [InlineData(LocaleCode.ES, LocDictionary.OpponentWords, "DADO", true)]
    [InlineData(LocaleCode.ES, LocDictionary.OpponentWords, "MIERDA", false)]
    public async Task Everybody_s_words_are_known_and_opponents_play_no_others(
        LocaleCode language,
        int subset,
        string word,
        bool isKnown
    )
    {
        var words = (await LocDictionaryCache.Prefetch(language, subset, Dictionaries.Content))!;

        Assert.Equal(isKnown, words.HasIndexedWord(Dictionaries.Word(words.GetLocLanguage(), word)));
    }

    [Theory]
    [InlineData(
        LocaleCode.DE,
        "HERUMHUREN KAFFER SCHLITZAUGE TITTEN",
        "BROSCHUREN METHODEN MORDENTE SCHUHWICHSE TISCHLAMPE"
    )]
    [InlineData(LocaleCode.EN, "CISSY DUMBASSES FUCKWIT SPIK", "COOL SPIKE SPITE")]
    [InlineData(LocaleCode.ES, "CULITO FOLLAME", "FOLLETO FOLLAJE VIOLENCIA VIOLIN")]
    [InlineData(LocaleCode.IT, "FOTTUTA SCOPATA STRONZATI", "SCOPERTA SCOPRIRE")]
    [InlineData(LocaleCode.PT, "MERDINHA NAZISTAS", "BICHINHO PICADINHO")]
    public void The_game_leaves_coarse_words_to_people_but_no_decent_ones(
        LocaleCode language,
        string coarse,
        string decent
    )
    {
        var impolite = Dictionaries.Content.ImpoliteWordsOf(language);

        Assert.Empty(coarse.Split(' ').Except(impolite));
        Assert.Empty(decent.Split(' ').Intersect(impolite));
    }

    [Fact]
    public async Task A_dictionary_that_cannot_be_loaded_is_reported_and_tried_again()
    {
        var content = new BrokenContent();

        Assert.Null(await LocDictionaryCache.Prefetch(LocaleCode.FR, 1, content));
        Assert.Null(await LocDictionaryCache.Prefetch(LocaleCode.FR, 1, content));

        Assert.Equal(["alphabet_fr", "wordgraph_fr_subset_1", "alphabet_fr", "wordgraph_fr_subset_1"], content.Asked);
        Assert.Equal("ERROR", content.Breadcrumbs[0]);
    }

    [Fact]
    public async Task The_error_of_a_broken_file_names_it()
    {
        var loader = new LocDictionaryLoaderJson(LocaleCode.FR, 0, new BrokenContent());

        var error = await Assert.ThrowsAsync<InvalidDataException>(loader.LoadAsync);

        Assert.StartsWith("alphabet_fr: ", error.Message);
    }

    private sealed class BrokenContent : IDictionaryContent
    {
        public List<string> Asked { get; } = [];
        public List<string> Breadcrumbs { get; } = [];
        public bool IsAvailable => true;
        public LoggerFactoryBase? LoggerFactory => null;

        public Task<byte[]> LoadTextAsset(string name)
        {
            Asked.Add(name);
            return Task.FromResult("{ \"playLetters\": [ { \"text\": "u8.ToArray());
        }

        public void LeaveBreadcrumb(string title, string details) => Breadcrumbs.Add(title);
    }
}
