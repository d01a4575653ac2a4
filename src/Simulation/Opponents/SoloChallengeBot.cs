using Lexaloo.Simulation.Search;

namespace Lexaloo.Simulation.Opponents;

/// <summary>The opponent of the solo challenge: plays within a range of scores that follows the player's strength.</summary>
public sealed class SoloChallengeBot(
    SoloChallengeBotConfig botConfig,
    IPlayerStatsManager playerStatsManager,
    ISoloChallengeManager soloChallengeManager
) : FeatureBot(botConfig.DictionarySubset, botConfig.ExpandingSubsets, botConfig.AllowSwap)
{
    public override void InitializeRules()
    {
        AddRule(new WordCountRule(botConfig.WordCountWeight));
        AddRule(new WordLengthRule(botConfig.WordLengthWeight));
        AddRule(new WordScoreRule(botConfig.WordScoreWeight));
    }

    public long GetAdjustedRangeMidpoint(GameSimulation simulation) =>
        botConfig.DifficultyAdjustment != 0
            ? botConfig.RangeMidpoint + botConfig.DifficultyAdjustment
            : botConfig.RangeMidpoint + GetAdjustmentForMoveScore() + GetAdjustmentForRetries(simulation);

    protected override PossibleMove? ChooseMove(GameSimulation simulation, List<PossibleMove> moves)
    {
        // No range at all leaves the choice to the weights.
        if (botConfig is { RangeMidpoint: 0, RangeWidth: 0 })
            return moves.MaxBy(move => move.Weight);
        var midpoint = GetAdjustedRangeMidpoint(simulation);
        var lower = midpoint - botConfig.RangeWidth / 2;
        var upper = midpoint + botConfig.RangeWidth / 2;
        return moves.Where(move => lower <= move.Score && move.Score <= upper).MaxBy(move => move.Weight)
            ?? moves.Find(move => move.Score <= upper);
    }

    private int GetAdjustmentForMoveScore()
    {
        var average = (int)(playerStatsManager.GetLoggedInUserAverageMoveScore() ?? 0);
        var adjustments = botConfig.DifficultyAdjustments?.ForMoveScores ?? [];
        return adjustments.LastOrDefault(pair => pair.Length >= 2 && average >= pair[0]) is [_, var change, ..]
            ? change
            : 0;
    }

    private int GetAdjustmentForRetries(GameSimulation simulation)
    {
        if (
            simulation.Game.GameData
                is not {
                    SoloChallengeExtraDataGameData.ChallengeSequenceId: { } sequenceId,
                    ChallengeId: { } challengeId,
                    GoalIndex: { } goalIndex
                }
            || botConfig.DifficultyAdjustments?.ForRetries is not { Attempts: { } attempts and not 0 } retries
        )
            return 0;
        var losses = soloChallengeManager.GetNumLossesInGoalBeforeFirstWin(sequenceId, challengeId, goalIndex);
        var adjustment = losses / attempts * (retries.Adjustment ?? 0);
        return retries.MaximumAdjustment is { } maximum && Math.Abs(adjustment) > Math.Abs(maximum)
            ? maximum
            : adjustment;
    }
}
