using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>The best word of a game. Among equals it's the player's own.</summary>
public readonly record struct HighestScoringWordInfo(string Word, int Score, bool IsLocalPlayersWord)
{
    public static HighestScoringWordInfo Of(GameSimulation simulation)
    {
        var best = new HighestScoringWordInfo("", 0, false);
        foreach (var move in simulation.MoveHistories.Where(static move => move.Words.Count > 0))
        {
            var isOwn = move.PlayerIndex == simulation.LocalPlayerIndex;
            if (move.Score > best.Score || move.Score == best.Score && isOwn && !best.IsLocalPlayersWord)
                best = new(move.Words[0], move.Score, isOwn);
        }
        return best;
    }
}
