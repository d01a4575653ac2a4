namespace Lexaloo.Solo;

/// <summary>A prize for a number of stars.</summary>
/// <param name="Id">The package.</param>
public sealed record SoloChallengeIntervalReward(
    int StarGoal,
    int PreviousStarGoal,
    float PreviousRewardPercent,
    float RewardPercent,
    string? Id,
    string? Type,
    Badge? Badge
)
{
    /// <param name="shareOf">What part of all stars a key stands for.</param>
    /// <param name="totalStars">Of the ladder or sequence.</param>
    public static List<SoloChallengeIntervalReward> ListOf(
        IReadOnlyDictionary<string, ChallengeIntervalReward>? rewards,
        Func<string, float> shareOf,
        int totalStars
    )
    {
        var list = new List<SoloChallengeIntervalReward>();
        var previous = 0f;
        foreach (
            var (share, reward) in (rewards ?? new Dictionary<string, ChallengeIntervalReward>())
                .Select(pair => (Share: shareOf(pair.Key), Reward: pair.Value))
                // Nobody can reach more than all, and nobody has to do anything for none.
                .Where(static pair => pair.Share is > 0 and <= 1)
                .OrderBy(static pair => pair.Share)
        )
        {
            list.Add(new(StarsAt(share), StarsAt(previous), previous, share, reward.Id, reward.Type, reward.Badge));
            previous = share;
        }
        return list;

        // A share of 7 / 45 has to be 7 of 45 again.
        int StarsAt(float part) => (int)(part * totalStars + 0.001f);
    }
}
