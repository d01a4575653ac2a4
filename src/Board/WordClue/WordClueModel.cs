using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Board;

/// <summary>A word that the player can play, about as good as he plays himself.</summary>
/// <param name="MaxScoreFound">Of all words that he can play.</param>
public sealed record WordClueModel(IReadOnlyList<TileMove> PieceMoves, int Score, int MinScoreFound, int MaxScoreFound)
{
    public bool IsWordClueMove(IReadOnlyList<TileMove> played) =>
        played.Count == PieceMoves.Count
        && PieceMoves.All(piece =>
            played.Any(one =>
                one.Coord == piece.Coord
                && one.Tile.TileBagIndex == piece.Tile.TileBagIndex
                && one.Tile.LetterIndex == piece.Tile.LetterIndex
            )
        );

    /// <param name="moves">The best one first. Their weights are overwritten.</param>
    /// <param name="playerStats">Tells how good the player is.</param>
    /// <param name="impolite">Words that nobody is led to.</param>
    /// <returns>None where there is no word to play.</returns>
    public static WordClueModel? Find(
        GameSimulation simulation,
        AllMovesCollector moves,
        WordClueBotConfig config,
        IPlayerStatsManager playerStats,
        IReadOnlySet<string> impolite
    )
    {
        var bot = new WordClueBot(config, playerStats);
        bot.InitializeRules();
        var left = moves;
        while (left.Moves.Count > 0)
        {
            foreach (var move in left.Moves)
                move.Weight = 0;
            if (bot.SelectMove(simulation, new GBBotMoveSelector(left)) is not { } chosen)
                break;
            if (!impolite.Contains(chosen.LocalizedWord))
                return new(chosen.TileMoves, chosen.Score, moves.Moves[^1].Score, moves.Moves[0].Score);
            left = new AllMovesCollector([.. left.Moves.Where(move => move.LocalizedWord != chosen.LocalizedWord)]);
        }
        return null;
    }
}
