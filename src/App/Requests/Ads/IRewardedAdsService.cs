using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface IRewardedAdsService
{
    /// <summary>Has the back end give at once what a seen ad has promised.</summary>
    Task<ServiceClientResult<EmptyResponse>> GrantOptimisticRewardedAdRewards(
        string impressionId,
        WatchToEarnSurfacingPoint surfacingPoint
    );
}
