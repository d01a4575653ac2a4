using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface ILeaderboardService
{
    /// <summary>The points of this week.</summary>
    Task<ServiceClientResult<LeaderboardFetchResponse>> Fetch(IReadOnlyList<HqxId> friendIds, LeaderboardMetric metric);

    /// <summary>Takes what the player's places on finished leaderboards have won.</summary>
    /// <param name="onlyNew">Whether what was taken before is a refusal; else it is told again.</param>
    Task<ServiceClientResult<LeaderboardRewardResponse>> ClaimRewards(LeaderboardType type, bool onlyNew = false);

    /// <summary>Takes the player off all leaderboards.</summary>
    Task<ServiceClientResult<EmptyResponse>> OptOut();
}
