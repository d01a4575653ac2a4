using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Words;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class OpponentWordsTest
{
    /// <summary>The strongest practice partner against an opponent of solo games.</summary>
    [Theory]
    [InlineData(LocaleCode.DE)]
    [InlineData(LocaleCode.ES)]
    [InlineData(LocaleCode.PT)]
    public void Computer_opponents_lay_only_words_that_are_theirs(LocaleCode language)
    {
        var strongest = TestContent.Backend.Rows<Partner>().First(static partner => partner.Name == "Ada");
        Bot[] bots = [Partners.MakeBot(strongest, TestContent.Backend, language), new Bot(dictSubset: 1)];
        var theirs = LocDictionaryCache.GetSubsetInstance(language, LocDictionary.OpponentWords)!;
        HqxId[] ids = [new(1), new(2)];
        var data = new GameDataModel { GameLang = new(language) };
        var game = new StoredGame(0, "", ids, 1, data) { Kind = new ClassicGame(), Viewer = ids[0] };
        var simulation = GameSimulation.Create(game);
        simulation.Init();
        simulation.StepToLastMove();

        var words = new List<string>();
        while (bots[simulation.UserWhoseTurnItIs].TryPlayMove(simulation, ids[0], out var move, out _))
            words.AddRange(move!.Words!);

        Assert.True(words.Count > 20);
        Assert.DoesNotContain(words, word => !Has(theirs, word));
    }

    private static bool Has(LocDictionary words, string text)
    {
        var word = new LocWord(words.GetLocLanguage());
        word.InitFromText(text);
        return words.HasIndexedWord(word);
    }
}
