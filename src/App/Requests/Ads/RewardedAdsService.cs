/*
 * Posts the claim for a seen ad's reward. The impression and the surfacing point travel in the
 * query, not in a body, and the impression id is the hash too.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class RewardedAdsService(IQSRService service) : HqxClient(service), IRewardedAdsService
{
    public Task<ServiceClientResult<EmptyResponse>> GrantOptimisticRewardedAdRewards(
        string impressionId,
        WatchToEarnSurfacingPoint surfacingPoint
    ) =>
        Post<EmptyResponse>(
            "drav_optimistic_grant",
            query: [("impression_id", impressionId), ("surface_name", surfacingPoint)],
            hash: impressionId,
            with: Quietly
        );
}
