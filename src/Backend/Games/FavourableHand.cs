using System.Text;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Looks for a game in which a player's first hand is a good one.</summary>
internal static class FavourableHand
{
    private const int CommonWords = 1;
    private const int AllTiles = 7;
    private const int MostTries = 500;
    private const int WordsForBeginners = 12;

    /// <summary>Few games have two hands that are as good as one may be.</summary>
    private const int WordsForBoth = 4;
    private const int LettersForBeginners = 5;

    /// <summary>So many are drawn by both in their first moves.</summary>
    private const int TilesForBeginners = 31;

    /// <summary>Vowels, or consonants.</summary>
    private const int MostOfKindInRow = 3;

    /// <summary>One in some hundred games is so kind. Each try takes part of a millisecond.</summary>
    private const int MostTriesForBeginners = 5000;

    /// <summary>So that games begun with neighbouring seeds stay different ones.</summary>
    private const int SeedsApart = 1_000_003;

    /// <summary>A hand that makes one long common word.</summary>
    /// <returns>The seed of the game and the word; none when chance doesn't want it.</returns>
    public static (long Seed, string Word)? Find(Call call, HqxId[] players, HqxId player, GameDataModel data)
    {
        var seat = Array.IndexOf(players, player);
        for (var tries = 0; tries < MostTries; tries++)
        {
            var seed = call.Chance.Next();
            var game = new StoredGame(0, "", players, seed, data) { Kind = new ClassicGame(), Viewer = player };
            if (FindMoves(call, Deal(call, game), seat).Find(move => move.Word.Length == AllTiles) is { } found)
                return (seed, found.LocalizedWord);
        }
        return null;
    }

    /// <summary>
    /// Nobody begins with vowels or consonants alone. Whoever has never laid a word finds some in his first hand, and good
    /// letters soon after. Another person has it as good.
    /// </summary>
    /// <param name="seed">Stays where it does all that.</param>
    public static long FindFair(Call call, HqxId[] players, GameDataModel data, long seed)
    {
        int[] people = [.. Enumerable.Range(0, players.Length).Where(seat => !Partners.Has(players[seat]))];
        var hasBeginner = Array.Exists(people, seat => !PlayFacts.HasPlayed(call, players[seat]));
        var words = people.Length > 1 ? WordsForBoth : WordsForBeginners;
        return Enumerable
            .Range(0, MostTriesForBeginners)
            .Select(i => new StoredGame(0, "", players, seed + i * SeedsApart, data)
            {
                Kind = new ClassicGame(),
                Viewer = players[0],
            })
            .FirstOrDefault(game =>
            {
                var dealt = Deal(call, game);
                return hasBeginner
                    ? IsBagEven(dealt)
                        && Array.TrueForAll(people, seat => CountWords(FindMoves(call, dealt, seat)) >= words)
                    : Enumerable.Range(0, players.Length).All(seat => IsMixed(dealt.GetTileRackForPlayer(seat)));
            })
            ?.RandomSeed
            ?? seed;
    }

    private static int CountWords(IEnumerable<PossibleMove> moves) =>
        moves
            .Where(static move => move.Word.Length >= LettersForBeginners)
            .DistinctBy(static move => move.LocalizedWord)
            .Count();

    private static GameSimulation Deal(Call call, StoredGame game)
    {
        call.Options.Content.LoadWords(game.Language);
        var simulation = GameSimulation.Create(game);
        simulation.Init();
        simulation.Reset();
        return simulation;
    }

    /// <summary>The order of the tiles is the same whoever draws them. This draws them.</summary>
    private static bool IsBagEven(GameSimulation simulation)
    {
        var (inRow, wasConsonant) = (0, false);
        for (var drawn = 0; drawn < TilesForBeginners; drawn++)
        {
            var next = (int)(simulation.NextRandomValue() % (uint)simulation.RemainingTileCount);
            var isConsonant = IsConsonant(simulation.RemainingTileBag, next);
            (inRow, wasConsonant) = (isConsonant == wasConsonant ? inRow + 1 : 1, isConsonant);
            if (inRow > MostOfKindInRow)
                return false;
            simulation.RemainingTileBag.RemoveTileAtIndex(next);
        }
        return true;
    }

    private static bool IsMixed(LetterBagState hand) =>
        Enumerable.Range(0, hand.Tiles.Count).Select(index => IsConsonant(hand, index)).Distinct().Count() > 1;

    private static bool IsConsonant(LetterBagState bag, int index) =>
        bag.Tiles[index] is { IsBlankTile: false, LetterIndex: var letter }
        && bag.LocLanguage.GetLetterByIndex(letter) is { } known
        // Ä is an A.
        && !bag.LocLanguage.IsLetterVowelByText(known.Text.Normalize(NormalizationForm.FormD)[0]);

    /// <returns>None with a blank: the words have to stand there as they are.</returns>
    private static List<PossibleMove> FindMoves(Call call, GameSimulation simulation, int seat)
    {
        if (simulation.GetTileRackForPlayer(seat).Tiles.Any(static tile => tile.IsBlankTile))
            return [];
        var language = simulation.LocLanguage.LanguageCode;
        var subset = call.Options.Content.LoadOpponentWords(language, CommonWords);
        var moves = new GBBotMoveSelector();
        simulation.GetAllPossibleMoves(moves, seat, LocDictionaryCache.GetSubsetInstance(language, subset));
        return moves.Moves;
    }
}
