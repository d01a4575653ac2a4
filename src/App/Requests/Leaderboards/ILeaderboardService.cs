using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface ILeaderboardService
{
    /// <summary>The points of this week.</summary>
    Task<ServiceClientResult<LeaderboardFetchResponse>> Fetch(IReadOnlyList<HqxId> friendIds, LeaderboardMetric metric);

    /// <summary>Takes what the player's place on the last finished leaderboard has won.</summary>
    Task<ServiceClientResult<LeaderboardRewardResponse>> ClaimRewards(LeaderboardType type);

    /// <summary>Takes the player off all leaderboards.</summary>
    Task OptOut();
}
