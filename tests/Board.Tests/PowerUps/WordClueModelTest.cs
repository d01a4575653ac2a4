/*
 * Bars every word but one from the clues and checks that WordClueModel finds just that one, and
 * nothing once it is barred too. The position comes from a fixed seed, and the class itself stands
 * in for the player's statistics.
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

public sealed class WordClueModelTest : IPlayerStatsManager
{
    /// <summary>
    /// A fixed average, so that the choice of a clue does not hang on past games.
    /// </summary>
    public float? GetLoggedInUserAverageMoveScore() => 15;

    [Fact]
    public async Task Nobody_is_led_to_an_impolite_word()
    {
        var dictionaries = new DictionaryFolder(Path.Combine(Repository.Root, "artifacts/content/dictionaries"));
        await LocDictionaryCache.Prefetch(LocaleCode.EN, LocDictionary.FullWordList, dictionaries);
        HqxId[] players = [new(1), new(2)];
        var game = GameSimulation.Create(new GameRecord(players, players[0]) { RandomSeed = 5 });
        game.Init();
        game.StepToLastMove();
        var moves = new AllMovesCollector();
        game.GetAllPossibleMoves(moves, game.LocalPlayerIndex);
        var polite = moves.Moves[^1].LocalizedWord;
        // Filtered by word and not by move, since the same word may fit in several places.
        var others = moves.Moves.Select(static move => move.LocalizedWord).Where(word => word != polite).ToHashSet();

        var clue = WordClueModel.Find(game, moves, new(90, 35, 1), this, others)!;
        var letters = clue.PieceMoves.Select(piece => game.LocLanguage.GetLetterByIndex(piece.Tile.LetterIndex)!.Text);
        // Both sides are sorted, so the order of the clue's pieces does not matter.
        Assert.Equal(polite.Order(), string.Concat(letters).Order());
        Assert.Null(WordClueModel.Find(game, moves, new(90, 35, 1), this, others.Append(polite).ToHashSet()));
    }
}
