using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Board;

/// <summary>What the player did in a game. Of several longest words it's the first.</summary>
public readonly record struct GamePlayerStats(
    string LongestWord,
    int PointsForLongestWord,
    int TotalTilesUsed,
    int BonusTilesUsed
)
{
    public static GamePlayerStats Of(GameSimulation simulation)
    {
        var stats = new GamePlayerStats("", 0, 0, 0);
        foreach (
            var move in simulation.MoveHistories.Where(move =>
                move.PlayerIndex == simulation.LocalPlayerIndex && move is { MoveType: MoveType.Play, Score: > 0 }
            )
        )
        {
            var word = move.MainWordMade ?? "";
            stats = new(
                word.Length > stats.LongestWord.Length ? word : stats.LongestWord,
                word.Length > stats.LongestWord.Length ? move.Score : stats.PointsForLongestWord,
                stats.TotalTilesUsed + move.PieceMoves.Count,
                stats.BonusTilesUsed + MoveUtils.CountBonusTiles(simulation, move)
            );
        }
        return stats;
    }
}
