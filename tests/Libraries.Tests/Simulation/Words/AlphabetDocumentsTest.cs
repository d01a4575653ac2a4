using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Tests.Simulation.Words;

public class AlphabetDocumentsTest
{
    [Fact]
    public void British_and_American_bags_hold_the_same_tiles_under_other_numbers()
    {
        var american = Dictionaries.Language(LocaleCode.EN);
        var british = Dictionaries.Language(LocaleCode.GB);

        Assert.Equal(104, british.GetMaxTileBagIndex(SimulationType.Classic));
        for (var id = 0; id < 104; id++)
        {
            var letter = british.GetLetterByTileBagIndex(id, SimulationType.Classic)!;
            var same = american.GetLetterByTileBagIndex(MoveUtils.ConvertGBToUSIndex(id), SimulationType.Classic)!;
            Assert.Equal(
                (same.Text, same.Points, same.WordIndex),
                (letter.Text, letter.Points, MoveUtils.ConvertGBToUSLetter(letter.WordIndex))
            );
        }
    }

    [Theory]
    [MemberData(nameof(Dictionaries.Locales), MemberType = typeof(Dictionaries))]
    public void Every_letter_has_a_tile_in_every_bag_and_only_the_blank_is_worth_nothing(LocaleCode locale)
    {
        var language = Dictionaries.Language(locale);

        for (var i = 0; i < language.GetNumLetters(); i++)
        {
            var letter = language.GetLetterByTileBagOrder(i);
            Assert.Equal(i == 0, letter.Points == 0);
            Assert.All(Enum.GetValues<SimulationType>().Except([SimulationType.MockWordWheel]), type =>
                Assert.True(letter.GetCount(type) > 0)
            );
        }
    }
}
