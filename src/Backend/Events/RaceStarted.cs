/*
 * Builds the wire message that answers a start request from the goal data of the race and the
 * products given for joining. The goal must carry a leaderboard, since its rankings are read
 * without a test for null, and the status sent is Active whatever the goal's own says.
 */
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>What a player is told who begins a race.</summary>
internal static class RaceStarted
{
    /// <param name="welcome">What he has got for joining.</param>
    public static ProtoDoziRodoStartResponse Describe(
        DoziRodoUserGoalData goal,
        IEnumerable<PackageProductResponse> welcome
    )
    {
        var answer = new ProtoDoziRodoStartResponse
        {
            Tier = goal.Tier,
            FinalTierWinsCompleted = goal.FinalTierWinsCompleted,
            FinalTierRepeatMaxWinCount = goal.FinalTierRepeatMaxWinCount,
            Leaderboard = new() { Status = ProtoDoziRodoRaceStatus.Active },
        };
        // Without a further reward the field stays unset, so a client can tell that the last tier
        // brings its usual prize again.
        if (goal.FinalTierRepeatWinRewards is { } further)
            answer.FinalTierRepeatWinRewards = new()
            {
                AvailableAfter = further.AvailableAfter,
                Thumbnail = further.Reward,
            };
        answer.OptInRewards.AddRange(
            welcome.Select(static line => new ProtoDoziRodoReward
            {
                ProductIdentifier = line.ProductIdentifier,
                Quantity = line.Quantity,
            })
        );
        // The rankings keep the order in which they came, so sorting them is up to whoever made
        // the goal.
        answer.Leaderboard.Rankings.AddRange(
            goal.Leaderboard!.Rankings.Select(static racer => new ProtoDoziRodoLeaderboardUser
            {
                Id = racer.Id.Value,
                Score = racer.Score,
            })
        );
        answer.RaceTiers.AddRange(
            goal.RaceTiers.Select(static tier => new ProtoDoziRodoTier
            {
                MoveThreshold = tier.MoveThreshold,
                Goal = tier.DashPointGoal,
                Rewards = new() { Thumbnail = tier.Reward },
            })
        );
        return answer;
    }
}
