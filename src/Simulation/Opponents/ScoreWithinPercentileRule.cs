using Lexaloo.Simulation.Search;

namespace Lexaloo.Simulation.Opponents;

/// <summary>Keeps the moves whose score lies between two percentiles of the different scores.</summary>
public sealed class ScoreWithinPercentileRule(int bottomPercentile, int topPercentile) : IBotRule
{
    public void Apply(GBBotMoveSelector moveSelector, GameSimulation simulation)
    {
        var scores = moveSelector.Moves.Select(move => move.Score).Distinct().Order().ToList();
        if (scores.Count == 0)
            return;
        var lower = ScoreAt(bottomPercentile);
        var upper = ScoreAt(topPercentile);
        moveSelector.Moves.RemoveAll(move => move.Score < lower || move.Score > upper);

        int ScoreAt(int percentile) =>
            scores[(int)MathF.Floor(Math.Clamp(percentile, 0, 100) * (scores.Count - 1) / 100f)];
    }
}
