using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>What players have achieved in their games.</summary>
public interface IPellowService
{
    /// <returns>By user id.</returns>
    Task<ServiceClientResult<Dictionary<string, UserStatsDataResponse>>> FetchStats(IReadOnlyList<HqxId> userIds);

    /// <summary>Only in their games against each other.</summary>
    Task<ServiceClientResult<Dictionary<string, HeadToHeadStatsDataResponse>>> FetchHeadToHeadStats(
        HqxId userId,
        HqxId opponentUserId
    );
}
