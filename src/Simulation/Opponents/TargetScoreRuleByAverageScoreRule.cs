using Lexaloo.Simulation.Search;

namespace Lexaloo.Simulation.Opponents;

/// <summary>The better the player's average beside the best move, the nearer the target comes to that move.</summary>
public sealed class TargetScoreRuleByAverageScoreRule(
    float weight,
    float multiplier,
    IPlayerStatsManager? playerStatsManager
) : TargetScoreRule(weight, targetScore: 0)
{
    private const float MinimumAverageMoveScore = 5;

    protected override void Preprocess(GBBotMoveSelector moveSelector)
    {
        var moves = moveSelector.Moves;
        var average = Math.Max(playerStatsManager?.GetLoggedInUserAverageMoveScore() ?? 0, MinimumAverageMoveScore);
        var ratio = Math.Min(average / moves[0].Score, 1);
        var index = Math.Min((int)MathF.Floor((1 - ratio) * moves.Count), moves.Count - 1);
        TargetScore = (int)(multiplier * moves[index].Score);
    }
}
