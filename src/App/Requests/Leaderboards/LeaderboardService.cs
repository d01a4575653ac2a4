/*
 * Reads this week's points, claims rewards and takes the player off the leaderboards, each with
 * one request whose answer is returned as it comes.
 */
using Brisko.Core.Net;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class LeaderboardService(IQSRService service) : HqxClient(service), ILeaderboardService
{
    public Task<ServiceClientResult<LeaderboardFetchResponse>> Fetch(
        IReadOnlyList<HqxId> friendIds,
        LeaderboardMetric metric
    )
    {
        // The ids are joined in the order given, and serve both the query and the hash. The same
        // friends in another order therefore make a different request.
        var (ids, name) = (string.Join(',', friendIds), metric.GetEnumStringValue());
        return Get<LeaderboardFetchResponse>(
            "leaderboard",
            [("ids", ids), ("board", $"global_leaderboard_this_week_{name}"), ("locale", "aggregated")],
            hash: $"{name}_{ids}"
        );
    }

    public Task<ServiceClientResult<LeaderboardRewardResponse>> ClaimRewards(LeaderboardType type, bool onlyNew) =>
        Post<LeaderboardRewardResponse>(
            "leaderboard/reward",
            new { type = type.GetEnumStringValue(), only_new = onlyNew },
            // The game looks by itself whether there is something new.
            with: onlyNew ? Quietly : null
        );

    /// <summary>
    /// Quietly matters because a Delete counts as a change, for which the player would otherwise be
    /// shown that he waits.
    /// </summary>
    public Task<ServiceClientResult<EmptyResponse>> OptOut() =>
        Send<EmptyResponse>(
            WebMethod.Delete,
            "leaderboard/remove_from_board",
            query: [("opt_user_out", "true")],
            with: Quietly
        );
}
