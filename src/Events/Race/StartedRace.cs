using Lexaloo.Common.Enumerations;

namespace Lexaloo.Events;

/// <summary>Reads what the back end says when a race begins.</summary>
internal static class StartedRace
{
    public static DoziRodoUserGoalData ToGoal(this ProtoDoziRodoStartResponse answer) =>
        new()
        {
            Tier = answer.Tier,
            Leaderboard = ReadLeaderboard(answer),
            RaceTiers =
            [
                .. answer.RaceTiers.Select(static tier => new DoziRodoTiersData
                {
                    MoveThreshold = tier.MoveThreshold,
                    DashPointGoal = tier.Goal,
                    Reward = tier.Rewards?.Thumbnail ?? "",
                }),
            ],
            FinalTierWinsCompleted = answer.FinalTierWinsCompleted,
            FinalTierRepeatMaxWinCount = answer.FinalTierRepeatMaxWinCount,
            FinalTierRepeatWinRewards = answer.FinalTierRepeatWinRewards is { } further
                ? new() { AvailableAfter = further.AvailableAfter, Reward = further.Thumbnail }
                : null,
        };

    /// <summary>What the player has got for joining.</summary>
    public static List<PackageProductResponse> ReadWelcome(this ProtoDoziRodoStartResponse answer) =>
        [
            .. answer.OptInRewards.Select(static reward => new PackageProductResponse
            {
                ProductIdentifier = reward.ProductIdentifier,
                ProductType = CoinProductType.Coin.WrapStringEnum(),
                Quantity = reward.Quantity,
            }),
        ];

    /// <summary>The race's own number comes with the next look at it.</summary>
    private static DoziRodoLeaderboardData? ReadLeaderboard(ProtoDoziRodoStartResponse answer) =>
        answer.Leaderboard is { } leaderboard
        && Enum.TryParse<DoziRodoLeaderboardStatus>($"{leaderboard.Status}", ignoreCase: true, out var status)
        && Enum.IsDefined(status)
            ? new()
            {
                Tier = answer.Tier,
                Status = new(status),
                Rankings =
                [
                    .. leaderboard.Rankings.Select(static racer => new DoziRodoLeaderboardRankingData
                    {
                        Id = new HqxId(racer.Id),
                        Score = racer.Score,
                    }),
                ],
            }
            : null;
}
