using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Board;

/// <summary>What the player did in a game. Of several longest words it's the first.</summary>
public readonly record struct GamePlayerStats(
    string LongestWord,
    int PointsForLongestWord,
    int TotalTilesUsed,
    int BonusTilesUsed,
    int PointsForTilesLeft
)
{
    public static GamePlayerStats Of(GameSimulation simulation)
    {
        var stats = new GamePlayerStats("", 0, 0, 0, simulation.GetStrandedTilePoints(simulation.LocalPlayerIndex));
        foreach (
            var move in simulation.MoveHistories.Where(move =>
                move.PlayerIndex == simulation.LocalPlayerIndex && move is { MoveType: MoveType.Play, Score: > 0 }
            )
        )
        {
            var word = move.MainWordMade ?? "";
            if (word.Length > stats.LongestWord.Length)
                stats = stats with { LongestWord = word, PointsForLongestWord = move.Score };
            stats = stats with
            {
                TotalTilesUsed = stats.TotalTilesUsed + move.PieceMoves.Count,
                BonusTilesUsed = stats.BonusTilesUsed + MoveUtils.CountBonusTiles(simulation, move),
            };
        }
        return stats;
    }
}
