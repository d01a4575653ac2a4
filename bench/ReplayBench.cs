using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Record.Plain;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Bench;

/// <summary>Opens a game of 40 moves as the board screen does: from its record, with everything dealt and scored anew.</summary>
public static class ReplayBench
{
    private const int Moves = 40;
    private static readonly int WarmUp = Measure.Times(5000);

    public static void Run()
    {
        foreach (var language in (LocaleCode[])[LocaleCode.EN, LocaleCode.GB])
            _ = LocDictionaryCache
                .Prefetch(language, LocDictionary.FullWordList, new DictionaryFolder(GameContent.Dictionaries))
                .Result;

        var english = Play(LocaleCode.EN, new(1), new(2));
        var british = Play(LocaleCode.GB, new(1), new(2));
        // So much code takes a while until all of it is compiled at its best.
        for (var i = 0; i < WarmUp; i++)
            Replay(english);
        Measure.Case("replay: 40 moves", () => Replay(english));
        Measure.Case("replay: 40 moves with British tiles", () => Replay(british));
    }

    /// <summary>40 moves of two computer players.</summary>
    public static GameRecord Play(LocaleCode language, HqxId one, HqxId other, long seed = 1)
    {
        HqxId[] players = [one, other];
        var record = new GameRecord(players, one) { Language = language, RandomSeed = seed };
        var game = Replay(record);
        var random = new Random(1);
        // Short words, so that the game lasts.
        var bot = new Bot();
        bot.AddRule(new WordLengthRule(-1));
        while (record.Moves.Count < Moves)
            record.Moves.Add(bot.PlayTurn(game, players[game.UserWhoseTurnItIs], random));
        return record;
    }

    private static GameSimulation Replay(GameRecord record)
    {
        var simulation = GameSimulation.Create(record);
        simulation.Init();
        simulation.StepToLastMove();
        return simulation;
    }
}
