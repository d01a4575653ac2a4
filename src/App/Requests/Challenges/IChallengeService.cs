using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>The challenges of the player who asks, with how far he has got.</summary>
public interface IChallengeService
{
    Task<ServiceClientResult<ChallengesResponse>> OptIn(ChallengeType challengeType);

    Task<ServiceClientResult<ChallengesResponse>> OptOut(ChallengeType challengeType);

    Task<ServiceClientResult<ChallengesResponse>> FetchClassicChallenges(string fetchType, bool force);

    /// <param name="includeFutureChallenges">Those of the next days too.</param>
    Task<ServiceClientResult<ChallengesResponse>> FetchPersonalChallenges(
        bool includeFutureChallenges,
        string fetchType,
        bool force
    );

    Task<ServiceClientResult<ChallengesResponse>> FetchChallengeById(long challengeId, string fetchType, bool force);

    Task<ServiceClientResult<ChallengesResponse>> FetchChallengesByType(
        IReadOnlyList<ChallengeType> challengeTypes,
        string fetchType,
        bool force
    );

    /// <summary>Only those that haven't begun.</summary>
    Task<ServiceClientResult<ChallengesResponse>> FetchFutureChallenges(
        IReadOnlyList<ChallengeType> challengeTypes,
        int limit,
        IReadOnlyList<ChallengeType> includeChallengeConfigTypes,
        string fetchType,
        bool force
    );
}
