using Lexaloo.Simulation;
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Finds a game in which a player's first hand makes one long common word.</summary>
internal static class FavourableHand
{
    private const int CommonWords = 1;
    private const int MostTries = 500;

    /// <returns>The seed of the game and the word; none when chance doesn't want it.</returns>
    public static (long Seed, string Word)? Find(
        Call call,
        IReadOnlyList<HqxId> players,
        HqxId player,
        GameDataModel data
    )
    {
        for (var tries = 0; tries < MostTries; tries++)
        {
            var seed = call.Chance.Next();
            var game = new StoredGame(0, "", players, seed, data) { Kind = new ClassicGame(), Viewer = player };
            call.Options.Content.LoadWords(game.Language, CommonWords);
            var simulation = GameSimulation.Create(game);
            simulation.Init();
            simulation.Reset();
            // Its word has to stand there as it is.
            if (simulation.GetLocalPlayerTileRack().Tiles.Any(tile => tile.IsBlankTile))
                continue;
            var language = simulation.LocLanguage.LanguageCode;
            var moves = new GBBotMoveSelector();
            simulation.GetAllPossibleMoves(
                moves,
                simulation.LocalPlayerIndex,
                LocDictionaryCache.GetSubsetInstance(language, CommonWords)
            );
            if (moves.Moves.Find(move => move.Word.Length == simulation.RackSize) is { } found)
                return (seed, found.LocalizedWord);
        }
        return null;
    }
}
