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
    private static readonly HqxId One = new(1);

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
        var simulation = Begin(language);

        var words = new List<string>();
        while (bots[simulation.UserWhoseTurnItIs].TryPlayMove(simulation, One, out var move, out _))
            words.AddRange(move!.Words!);

        Assert.True(words.Count > 20);
        Assert.DoesNotContain(words, word => !Has(theirs, word));
    }

    [Theory]
    [InlineData(LocaleCode.DE)]
    [InlineData(LocaleCode.FR)]
    [InlineData(LocaleCode.IT)]
    public void Easy_partners_lay_words_that_most_people_know(LocaleCode language)
    {
        var common = TestContent.Backend.CommonWordsOf(language);
        var easy = TestContent.Backend.Rows<Partner>().First(static partner => partner.Name == "Hoot");
        var bot = Partners.MakeBot(easy, TestContent.Backend, language);
        var simulation = Begin(language);

        var words = new List<string>();
        for (; bot.FindMove(simulation) is { } move; bot.ApplyMove(move, simulation, One, out _))
        {
            words.Add(move.LocalizedWord);
            var others = bot.FindPossibleMoves(simulation);
            // There may be room for none of them, or only for many points.
            if (!common.Contains(move.LocalizedWord))
                Assert.DoesNotContain(others, other =>
                    other.Score <= move.Score && common.Contains(other.LocalizedWord)
                );
            if (move.Score >= 25)
                Assert.DoesNotContain(others, static other => other.Score <= 12);
        }

        Assert.True(words.Count > 20);
        Assert.True(words.Count(common.Contains) >= 15);
    }

    private static GameSimulation Begin(LocaleCode language)
    {
        var data = new GameDataModel { GameLang = new(language) };
        var game = new StoredGame(0, "", [One, new(2)], 1, data) { Kind = new ClassicGame(), Viewer = One };
        var simulation = GameSimulation.Create(game);
        simulation.Init();
        simulation.StepToLastMove();
        return simulation;
    }

    private static bool Has(LocDictionary words, string text)
    {
        var word = new LocWord(words.GetLocLanguage());
        word.InitFromText(text);
        return words.HasIndexedWord(word);
    }
}
