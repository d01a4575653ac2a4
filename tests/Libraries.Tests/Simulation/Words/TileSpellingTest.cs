using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Tests.Simulation.Words;

public class TileSpellingTest
{
    [Theory]
    [InlineData(LocaleCode.FR, "FORÊT été garçon Cœur", "FORET ETE GARCON COEUR")]
    [InlineData(LocaleCode.DE, "Straße Fuß tür Äpfel", "STRASSE FUSS TÜR ÄPFEL")]
    [InlineData(LocaleCode.ES, "canción árbol niño pingüino", "CANCION ARBOL NIÑO PINGUINO")]
    [InlineData(LocaleCode.IT, "città perché più", "CITTA PERCHE PIU")]
    [InlineData(LocaleCode.PT, "coração pão você maça\u0303", "CORAÇAO PAO VOCE MAÇA")]
    [InlineData(LocaleCode.EN, "naïve Garden", "NAIVE GARDEN")]
    public async Task Words_are_found_as_people_write_them(LocaleCode locale, string written, string tiles)
    {
        var dictionary = (await LocDictionaryCache.Prefetch(locale, LocDictionary.FullWordList, Dictionaries.Content))!;
        var language = dictionary.GetLocLanguage();
        var spelled = written.Split(' ').Select(language.Spell).ToArray();
        Assert.Equal(tiles.Split(' '), spelled);
        Assert.All(spelled, word => Assert.True(dictionary.HasIndexedWord(Dictionaries.Word(language, word)), word));
    }

    [Fact]
    public void What_no_tile_has_stays()
    {
        var language = Dictionaries.Language(LocaleCode.EN);
        foreach (var text in new[] { "МИР", "😀", "\uD83D", "\uFFFE", "A-B 12", "½" })
            Assert.Equal(text, language.Spell(text));
    }
}
