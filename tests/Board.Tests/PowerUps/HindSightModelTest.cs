/*
 * Plays eight seeded games, a bot moving for both sides, and checks after each turn of the local
 * player which words HindSightModel leaves to show. Play collects the possible moves before and
 * after the turn, hands the earlier ones to the model and returns how many it showed, which the
 * test adds up.
 */
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Record.Plain;
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Tests.Board;

public sealed class HindSightModelTest
{
    [Fact]
    public async Task Nothing_shows_that_can_still_be_played_or_is_impolite()
    {
        var dictionaries = new DictionaryFolder(Path.Combine(Repository.Root, "artifacts/content/dictionaries"));
        await LocDictionaryCache.Prefetch(LocaleCode.EN, LocDictionary.FullWordList, dictionaries);
        var shown = 0;
        for (var seed = 1; seed <= 8; seed++)
            shown += Play(seed);
        // The checks in Play pass on an empty list too, so this total proves that there was
        // something to check.
        Assert.True(shown > 100);
    }

    /// <returns>How many words were shown.</returns>
    private static int Play(int seed)
    {
        HqxId[] players = [new(1), new(2)];
        var record = new GameRecord(players, players[0]) { RandomSeed = seed };
        var game = GameSimulation.Create(record);
        game.Init();
        game.StepToLastMove();
        var (random, shown) = (new Random(seed), 0);
        while (!game.IsGameOverState)
        {
            // Collected before the bot plays, since its move changes the board and the rack.
            var before = new AllMovesCollector();
            game.GetAllPossibleMoves(before, game.LocalPlayerIndex);
            // Read before PlayTurn, which can pass the turn on.
            var isOwn = game.IsLocalPlayersTurn;
            var bot = new Bot();
            bot.AddRule(new ScoreWithinPercentileRule(20, 60));
            record.Moves.Add(bot.PlayTurn(game, players[game.UserWhoseTurnItIs], random));
            if (!isOwn)
                continue;
            var model = new HindSightModel(game);
            // Declares the first collected word impolite, so that there is one to leave out;
            // without moves the set is empty.
            HashSet<string> impolite = [.. before.Moves.Take(1).Select(static move => move.LocalizedWord)];
            model.Calculate(before.Moves, maxMovesToShow: 5, impolite);
            var after = new AllMovesCollector();
            game.GetAllPossibleMoves(after, game.LocalPlayerIndex);
            var playable = after.Moves.Select(Describe).ToHashSet();
            Assert.DoesNotContain(model.FilteredMoves, move => playable.Contains(Describe(move)));
            Assert.DoesNotContain(model.FilteredMoves, move => impolite.Contains(move.LocalizedWord));
            shown += model.FilteredMoves.Count;
        }
        return shown;
    }

    /// <summary>
    /// Tuples compare by value, so moves from two collectors match when place, direction and word
    /// do.
    /// </summary>
    private static (int, int, bool, string) Describe(PossibleMove move) =>
        (move.PaddedRow, move.PaddedCol, move.Down, move.LocalizedWord);
}
